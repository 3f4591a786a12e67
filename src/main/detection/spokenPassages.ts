import { type BibleBook, bookOf, defaultVerseCount } from '../../shared/scripture/books.ts';
import type { PassageRef, VersePoint } from '../../shared/scripture/passages.ts';
import { range } from '../../shared/scripture/references.ts';
import type { BookMatch } from './spokenBooks.ts';
import { type NumberForm, type NumberReading, RANGE_WORDS, readNumbers, readRange } from './spokenNumbers.ts';
import { isMark, isWord, type SpokenToken, saysAt, type Tokens } from './tokens.ts';

const words = (text: string) => new Set(text.split(' '));

/** Books whose names are common words as well, and books that are named like persons. */
const COMMON_WORDS = words('NUM JDG ACT JOB MRK LAM REV SNG');
const PERSON_NAMES = words('JHN MRK LUK MAT JAS JUD JOB RUT DAN JOL AMO TIT JON MIC EZR EST HOS');
/** What may stand before "John 3" when the book is meant. */
const CUES = 'to turn open read reading in from of at see says said text book gospel scripture passage'.split(' ');
/** After these the number was no verse: "John 3 times". */
const UNIT_WORDS = words(
  'times time years year days day weeks week months month hours hour minutes minute seconds second people person percent dollars ' +
    'dollar pounds naira cents kids children men women members o oclock am pm of thousand million hundred things thing ways more or ' +
    'miles mile points point pages page books songs services nights night',
);

const CONFIDENCE: Readonly<Record<NumberForm, number>> = {
  colon: 0.98,
  'verse-word': 0.97,
  spaced: 0.95,
  hyphen: 0.88,
  split: 0.88,
  comma: 0.85,
  chapter: 0.8,
};
const WITH_CHAPTER_WORD = 0.85;
/** Digits that ran together and can be cut in more than one place. */
const AMBIGUOUS = 0.75;
/** At most, for a numbered book without its number. */
const BARE = 0.7;
const RELATIVE = { step: 0.85, verse: 0.9, chapter: 0.85 };
export const CORRECTED = 0.95;

const phrases = (...texts: string[]) => texts.map((text) => text.split(' '));
const ONWARD = phrases('next verse', 'following verse', 'verse after that', 'verse after this', 'forward a verse', 'forward one verse');
const BACK = phrases(
  'previous verse',
  'preceding verse',
  'verse before that',
  'verse before this',
  'back a verse',
  'back one verse',
  'back up a verse',
);

/** A passage as it was said, from the token `first` to the one before `next`. */
export interface SpokenPassage {
  ref: PassageRef;
  shape: 'verse' | 'chapter';
  /** 0 to 1. */
  confidence: number;
  /** It was said in relation to an earlier one. */
  relative: boolean;
  first: number;
  next: number;
}

export interface PendingCorrection extends Pick<SpokenPassage, 'ref' | 'shape' | 'relative'> {
  /** Where the corrected reference stands among the results; null when it was said in earlier speech. */
  index: number | null;
  /** Only numbers that end the phrase are a correction. */
  strict: boolean;
}

/** The passage that numbers after the name of a book mean. */
export function namedReference(tokens: Tokens, match: BookMatch): SpokenPassage | null {
  const before = tokens[match.first - 1];
  for (const book of match.candidates) {
    const reading = readNumbers(tokens, match.next, book);
    if (!reading) return null;
    const { form, verse, chapterWord, next } = reading;
    const clear = form === 'colon' || form === 'verse-word';
    if (isMark(tokens[next], '%', '$') || (!clear && isUnit(tokens[next]))) return null;
    const likeName = match.cap || !before || isMark(before, '.', '!', '?');
    if ((match.wordlike || COMMON_WORDS.has(book.code)) && !likeName && !clear) return null;
    if (verse === null && (match.bare || (PERSON_NAMES.has(book.code) && !chapterWord && !isWord(before, ...CUES)))) return null;

    const ref = passage(book, reading);
    if (ref) {
      const shape = verse === null ? 'chapter' : 'verse';
      return { ref, shape, confidence: confidenceOf(reading, match.bare), relative: false, first: match.first, next };
    }
  }
  return null;
}

function confidenceOf({ form, chapterWord, ambiguous }: NumberReading, bare: boolean): number {
  let confidence = CONFIDENCE[form];
  if (form === 'chapter' && chapterWord) confidence = WITH_CHAPTER_WORD;
  if (ambiguous) confidence = AMBIGUOUS;
  return bare ? Math.min(confidence, BARE) : confidence;
}

/** "Next verse", "verse 18", "chapter 4 verse 2", read on from the last reference. */
export function relativeReference(tokens: Tokens, i: number, last: PassageRef): SpokenPassage | null {
  const book = bookOf(last.end.book);
  const heard = (ref: PassageRef | null, confidence: number, next: number): SpokenPassage | null =>
    ref && { ref, shape: 'verse', confidence, relative: true, first: i, next };

  const said = (phrase: readonly string[]) => saysAt(tokens, i, phrase);
  const [onward, back] = [ONWARD.find(said), BACK.find(said)];
  const phrase = onward ?? back;
  if (phrase) {
    const point = onward ? step(last.end, 1) : step(last.start, -1);
    return heard(point && { start: point, end: point }, RELATIVE.step, i + phrase.length);
  }

  if (isWord(tokens[i], 'verse', 'verses')) {
    const verse = verseIn(tokens, i + 1, last.end);
    return verse && heard(verse.ref, RELATIVE.verse, verse.next);
  }
  const reading = isWord(tokens[i], 'chapter') ? readNumbers(tokens, i, book) : null;
  return reading?.form === 'verse-word' ? heard(passage(book, reading), RELATIVE.chapter, reading.next) : null;
}

/** The numbers at `i` as the correction of an earlier reference: "John 3:16, sorry, 17". */
export function correctedNumbers(tokens: Tokens, i: number, pending: PendingCorrection): SpokenPassage | null {
  const token = tokens[i];
  if (token?.kind !== 'num') return null;
  const { start } = pending.ref;
  const book = bookOf(start.book);
  const full = readNumbers(tokens, i, book);

  let shape = pending.shape;
  let read: { ref: PassageRef | null; next: number } | null;
  if (full && full.verse !== null && full.form !== 'split') {
    shape = 'verse';
    read = { ref: passage(book, full), next: full.next };
  } else if (shape === 'chapter') {
    read = { ref: passage(book, { chapter: token.value, verse: null, endChapter: null, endVerse: null }), next: i + 1 };
  } else {
    read = verseIn(tokens, i, start);
  }

  const after = tokens[read?.next ?? i];
  if (!read?.ref || isUnit(after) || (pending.strict && !endsPhrase(after))) return null;
  return { ref: read.ref, shape, confidence: CORRECTED, relative: pending.relative, first: i, next: read.next };
}

/** Null unless every verse that was said exists. */
function passage(book: BibleBook, { chapter, verse, endChapter, endVerse }: SaidPlace): PassageRef | null {
  const lastChapter = endChapter ?? chapter;
  const count = defaultVerseCount(book.code, lastChapter) ?? 0;
  const lastVerse = verse === null ? count : (endVerse ?? verse);
  return lastVerse <= count ? range(book, [chapter, verse ?? 1], [lastChapter, lastVerse], defaultVerseCount) : null;
}

/** The verse after or before a position, in the next chapter too; null beyond the book. */
function step({ book, chapter, verse }: VersePoint, by: 1 | -1): VersePoint | null {
  const count = defaultVerseCount(book, chapter) ?? 0;
  if (verse + by >= 1 && verse + by <= count) return { book, chapter, verse: verse + by };
  const beyond = defaultVerseCount(book, chapter + by);
  return beyond ? { book, chapter: chapter + by, verse: by === 1 ? 1 : beyond } : null;
}

type SaidPlace = Pick<NumberReading, 'chapter' | 'verse' | 'endChapter' | 'endVerse'>;

/** The verse said at `i`, with the range after it, in a chapter that is known. */
function verseIn(tokens: Tokens, i: number, { book, chapter }: VersePoint): { ref: PassageRef | null; next: number } | null {
  const token = tokens[i];
  if (token?.kind !== 'num') return null;
  const end = readRange(tokens, i + 1, token.value);
  const said = { chapter, verse: token.value, endChapter: end?.chapter ?? null, endVerse: end?.verse ?? null };
  return { ref: passage(bookOf(book), said), next: end?.next ?? i + 1 };
}

const isUnit = (token: SpokenToken | undefined) => token?.kind === 'word' && UNIT_WORDS.has(token.w.replace(/['’]/g, ''));

const endsPhrase = (token: SpokenToken | undefined) => token?.kind !== 'word' || isWord(token, 'verse', 'verses', ...RANGE_WORDS);
