import { type BibleBook, BOOKS } from '../../shared/scripture/books.ts';
import { isWord, saysAt, type Tokens } from './tokens.ts';

/** Other names that preachers use, and what speech recognition makes of the names. */
const EXTRA_NAMES: Readonly<Record<string, readonly string[]>> = {
  PSA: ['psalm'],
  PRO: ['proverb'],
  REV: ['revelations', 'revelation'],
  SNG: ['song of songs', 'songs of solomon'],
  ACT: ['acts of the apostles'],
  PHP: ['phillipians', 'philipians', 'philippian', 'phillipian'],
  GAL: ['galations', 'galatian', 'galation'],
  EPH: ['ephesian'],
  COL: ['colossian'],
  '1CO': ['corinthian'],
  '2CO': ['corinthian'],
  '1TH': ['thessalonian'],
  '2TH': ['thessalonian'],
  ECC: ['ecclesiastics', 'ecclesiastic'],
  DEU: ['deutronomy', 'duteronomy', 'deuteronomies'],
  HAB: ['habakuk', 'habbakuk', 'habakkuks'],
  ZEC: ['zachariah', 'zecharia'],
  ZEP: ['zephania'],
  ISA: ['isiah', 'isaih'],
  MAT: ['mathew', 'matthews'],
  HAG: ['hagai'],
  MAL: ['malachai'],
  LAM: ['lamentation'],
  ROM: ['romance'],
};
/** Names that are ordinary words as well. */
const WORDLIKE_NAMES = ['romance'];
/** Letters a word needs before a name near to it counts. */
const FUZZY_MIN = 7;

const ORDINALS = new Map([
  ['first', 1],
  ['second', 2],
  ['third', 3],
  ['1st', 1],
  ['2nd', 2],
  ['3rd', 3],
]);
const ROMAN = new Map([
  ['I', 1],
  ['II', 2],
  ['III', 3],
]);

interface SpokenName {
  words: readonly string[];
  /** The book that the name means without a number: John. */
  plain: BibleBook | null;
  /** The books that it means after one: 1, 2 and 3 John. */
  numbered: Map<number, BibleBook>;
}

export interface BookMatch {
  /** The first of the candidates. */
  book: BibleBook;
  /** What the words may mean; "Corinthians" may be either letter. */
  candidates: readonly BibleBook[];
  /** The token at which the name, or its number, begins. */
  first: number;
  /** The token after it. */
  next: number;
  /** It was written like a name: with a capital or a number. */
  cap: boolean;
  /** The name of a numbered book without its number. */
  bare: boolean;
  /** The words may be ordinary ones. */
  wordlike: boolean;
}

/** By their first word, the longest first. */
const NAMES = spokenNames();
const FUZZY_NAMES = [...NAMES.values()].flat().filter(({ words: [word = '', ...more] }) => more.length === 0 && word.length >= FUZZY_MIN);

/** The book that is said from token `i` on. */
export function matchBook(tokens: Tokens, i: number, text: string): BookMatch | null {
  const token = tokens[i];
  if (!token || token.kind === 'punct') return null;

  const written = text.slice(token.start, token.end);
  const number = token.kind === 'num' ? token.value : (ORDINALS.get(token.w) ?? ROMAN.get(written));
  const after = number && number <= 3 ? matchName(tokens, i + 1) : null;
  const numbered = after?.name.numbered.get(number ?? 0);
  // "I John" is how a man of that name speaks of himself.
  if (after && numbered && !(written === 'I' && numbered.code === '1JN')) {
    return { book: numbered, candidates: [numbered], first: i, next: after.next, cap: true, bare: false, wordlike: isWordlike(after) };
  }

  if (token.kind === 'num') return null;
  const match = matchName(tokens, i);
  if (!match) return null;
  const candidates = candidatesOf(match.name);
  const [book] = candidates;
  if (!book) return null;
  return { book, candidates, first: i, next: match.next, cap: token.cap, bare: !match.name.plain, wordlike: isWordlike(match) };
}

/** In "Romans 8, 1 John 4:8" the 1 is no verse: it opens the next book. */
export function opensNumberedBook(tokens: Tokens, i: number): boolean {
  const token = tokens[i];
  if (token?.kind !== 'num' || token.value > 3) return false;
  const after = matchName(tokens, i + 1);
  return !!after?.name.numbered.has(token.value) && leadsToNumber(tokens, after.next);
}

interface NameMatch {
  name: SpokenName;
  /** The token after it. */
  next: number;
  /** It was only near to what was heard. */
  fuzzy: boolean;
}

const candidatesOf = ({ plain, numbered }: SpokenName) => (plain ? [plain] : [...numbered.values()]);
const isWordlike = ({ name, fuzzy }: NameMatch) => fuzzy || WORDLIKE_NAMES.includes(name.words.join(' '));

function matchName(tokens: Tokens, i: number): NameMatch | null {
  const token = tokens[i];
  if (token?.kind !== 'word') return null;
  const name = NAMES.get(token.w)?.find(({ words }) => saysAt(tokens, i, words));
  if (name) return { name, next: i + name.words.length, fuzzy: false };
  const near = token.w.length >= FUZZY_MIN && leadsToNumber(tokens, i + 1) ? nearName(token.w) : null;
  return near && { name: near, next: i + 1, fuzzy: true };
}

const leadsToNumber = (tokens: Tokens, i: number): boolean =>
  tokens[i]?.kind === 'num' || isWord(tokens[i], 'chapter') || (isWord(tokens[i], 'for') && tokens[i + 1]?.kind === 'num');

/** Null when names of different books are equally near. */
function nearName(word: string): SpokenName | null {
  const reach = word.length >= 10 ? 2 : 1;
  let best: SpokenName | null = null;
  let distance = reach + 1;
  let tied = false;
  for (const name of FUZZY_NAMES) {
    const [known = ''] = name.words;
    if (Math.abs(known.length - word.length) > reach) continue;
    const edits = editDistance(word, known, reach);
    if (edits < distance) {
      best = name;
      distance = edits;
      tied = false;
    } else if (best && edits === distance && candidatesOf(name)[0] !== candidatesOf(best)[0]) {
      tied = true;
    }
  }
  return tied ? null : best;
}

/** Letters added, left out, changed, or swapped with their neighbour; `cap + 1` as soon as it is clear that there are more than `cap`. */
function editDistance(a: string, b: string, cap: number): number {
  const at = (row: readonly number[], j: number) => row[j] ?? Number.POSITIVE_INFINITY;
  let beforeLast: number[] = [];
  let last = Array.from({ length: b.length + 1 }, (_, j) => j);
  for (let i = 1; i <= a.length; i++) {
    const row = [i];
    let least = i;
    // Further from the diagonal there are more than `cap` letters added or left out.
    for (let j = Math.max(1, i - cap); j <= Math.min(b.length, i + cap); j++) {
      const changed = at(last, j - 1) + (a[i - 1] === b[j - 1] ? 0 : 1);
      const swapped = a[i - 1] === b[j - 2] && a[i - 2] === b[j - 1] ? at(beforeLast, j - 2) + 1 : changed;
      const edits = Math.min(changed, swapped, at(last, j) + 1, at(row, j - 1) + 1);
      row[j] = edits;
      least = Math.min(least, edits);
    }
    if (least > cap) return cap + 1;
    beforeLast = last;
    last = row;
  }
  return Math.min(at(last, b.length), cap + 1);
}

function spokenNames(): Map<string, SpokenName[]> {
  const names = new Map<string, SpokenName>();
  for (const book of BOOKS) {
    const [, number, own = ''] = /^(\d )?(.+)$/.exec(book.name.toLowerCase()) ?? [];
    for (const spoken of [own, ...(EXTRA_NAMES[book.code] ?? [])]) {
      const name = names.get(spoken) ?? { words: spoken.split(' '), plain: null, numbered: new Map() };
      names.set(spoken, name);
      if (number) name.numbered.set(Number(number), book);
      else name.plain = book;
    }
  }

  const byFirstWord = new Map<string, SpokenName[]>();
  for (const name of names.values()) {
    const [first = ''] = name.words;
    byFirstWord.set(
      first,
      [...(byFirstWord.get(first) ?? []), name].sort((a, b) => b.words.length - a.words.length),
    );
  }
  return byFirstWord;
}
