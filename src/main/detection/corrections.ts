import { isMark, isWord, saysAt, type Tokens, tokenize } from './tokens.ts';

const LOOSE_CUES = [
  'sorry',
  'i mean',
  'i meant',
  'i beg your pardon',
  'pardon',
  'correction',
  'make that',
  'scratch that',
  'let me correct that',
  'my mistake',
  'oops',
];
/** Words that say much else besides: they count only right after a reference and before numbers that end the phrase. */
const STRICT_CUES = ['rather', 'no'];
const CORRECTIONS = [
  ...LOOSE_CUES.map((cue) => ({ words: cue.split(' '), strict: false })),
  ...STRICT_CUES.map((cue) => ({ words: cue.split(' '), strict: true })),
];
const PAUSES = [',', '.', ';', ':', '!', '?', '…', '-'];
const FILLERS = ['oh', 'uh', 'um', 'ah', 'eh', 'er', 'erm', 'oops'];

/** The speaker takes back what he said last. */
export const startsWithCorrection = (text: string): boolean => pastCorrection(tokenize(text), 0) !== null;

/** The token after the correction cues, and the pauses around them, that stand at `i`. Null without a cue. */
export function pastCorrection(tokens: Tokens, i: number): { next: number; strict: boolean } | null {
  let strict: boolean | null = null;
  let next = pastPauses(tokens, i);
  for (let cue = cueAt(tokens, next); cue; cue = cueAt(tokens, next)) {
    strict = cue.strict && strict !== false;
    next = pastPauses(tokens, next + cue.words.length);
  }
  return strict === null ? null : { next, strict };
}

/** The correction cue that ends right before the token `i`, marks aside. */
export function cueBefore(tokens: Tokens, i: number): { start: number; strict: boolean } | null {
  let end = i;
  while (tokens[end - 1]?.kind === 'punct') end--;
  const cue = CORRECTIONS.find(({ words }) => saysAt(tokens, end - words.length, words));
  return cue ? { start: end - cue.words.length, strict: cue.strict } : null;
}

const cueAt = (tokens: Tokens, i: number) => CORRECTIONS.find(({ words }) => saysAt(tokens, i, words));

function pastPauses(tokens: Tokens, i: number): number {
  let next = i;
  while (isMark(tokens[next], ...PAUSES) || isWord(tokens[next], ...FILLERS)) next++;
  return next;
}
