/** A word, a number or a mark of a transcript, with its offsets there, `end` exclusive. */
export type SpokenToken = { start: number; end: number } & (
  | {
      kind: 'num';
      value: number;
      /** As written, with leading zeros; null when the number was said in words. */
      digits: string | null;
    }
  | {
      kind: 'word';
      /** In lower case. */
      w: string;
      /** It was written with a capital. */
      cap: boolean;
    }
  | {
      kind: 'punct';
      /** One character; every dash is "-". */
      p: string;
    }
);
export type Tokens = readonly SpokenToken[];

const TO_NINETEEN =
  'one two three four five six seven eight nine ten eleven twelve thirteen fourteen fifteen sixteen seventeen eighteen nineteen';
const TENS = 'twenty thirty forty fifty sixty seventy eighty ninety';
const NUMBER_WORDS = new Map([
  ...TO_NINETEEN.split(' ').map((word, index) => [word, index + 1] as const),
  ...TENS.split(' ').map((word, index) => [word, 10 * (index + 2)] as const),
]);

/** "16th", "316", "let's", or one mark. */
const TOKEN = /(\d+(?:st|nd|rd|th)\b)|(\d+)|([a-z]+(?:['’][a-z]+)*)|\S/gi;
const DASH = /[\u2010-\u2015]/;

/** The words, numbers and marks of a transcript; "one hundred and nineteen" is one number. */
export function tokenize(text: string): SpokenToken[] {
  return joinNumberWords(Array.from(text.matchAll(TOKEN), readToken));
}

export const saysNumbers = (text: string): boolean => tokenize(text).some(({ kind }) => kind === 'num');

export const isWord = (token: SpokenToken | undefined, ...words: string[]): boolean => token?.kind === 'word' && words.includes(token.w);
export const isMark = (token: SpokenToken | undefined, ...marks: string[]): boolean => token?.kind === 'punct' && marks.includes(token.p);
export const isTight = (before: SpokenToken | undefined, after: SpokenToken | undefined): boolean =>
  !!before && before.end === after?.start;

/** The words stand here one after the other. Tokenizing has made a number of "one". */
export const saysAt = (tokens: Tokens, i: number, words: readonly string[]): boolean =>
  words.every((word, index) => {
    const token = tokens[i + index];
    return isWord(token, word) || (word === 'one' && token?.kind === 'num' && token.value === 1 && token.digits === null);
  });

function readToken({ 0: written, 1: ordinal, 2: digits, 3: word, index: start }: RegExpExecArray): SpokenToken {
  const span = { start, end: start + written.length };
  if (digits) return { kind: 'num', value: Number(digits), digits, ...span };
  if (ordinal || word) return { kind: 'word', w: written.toLowerCase(), cap: /^[A-Z]/.test(written), ...span };
  return { kind: 'punct', p: DASH.test(written) ? '-' : written, ...span };
}

function joinNumberWords(tokens: Tokens): SpokenToken[] {
  const joined: SpokenToken[] = [];
  for (let i = 0; i < tokens.length; ) {
    const said = numberInWords(tokens, i);
    const next = said?.next ?? i + 1;
    const [first, last] = [tokens[i], tokens[next - 1]];
    if (first && last) joined.push(said ? { kind: 'num', value: said.value, digits: null, start: first.start, end: last.end } : first);
    i = next;
  }
  return joined;
}

interface SaidNumber {
  value: number;
  /** The token after it. */
  next: number;
}

function numberInWords(tokens: Tokens, i: number): SaidNumber | null {
  let said = belowHundred(tokens, i);
  if (!said) return null;
  if (said.value < 10 && isWord(tokens[said.next], 'hundred')) {
    const after = said.next + 1;
    const rest = belowHundred(tokens, isWord(tokens[after], 'and') ? after + 1 : after);
    said = { value: said.value * 100 + (rest?.value ?? 0), next: rest?.next ?? after };
  }
  return isWord(tokens[said.next], 'thousand', 'million') ? { value: said.value * 1000, next: said.next + 1 } : said;
}

function belowHundred(tokens: Tokens, i: number): SaidNumber | null {
  const value = wordValue(tokens[i]);
  if (value >= 20) {
    const hyphen = isMark(tokens[i + 1], '-') && isTight(tokens[i], tokens[i + 1]) && isTight(tokens[i + 1], tokens[i + 2]);
    const unitAt = hyphen ? i + 2 : i + 1;
    const unit = wordValue(tokens[unitAt]);
    if (unit > 0 && unit < 10) return { value: value + unit, next: unitAt + 1 };
  }
  return value > 0 ? { value, next: i + 1 } : null;
}

/** 0 for any other word. */
const wordValue = (token: SpokenToken | undefined): number => (token?.kind === 'word' && NUMBER_WORDS.get(token.w)) || 0;
