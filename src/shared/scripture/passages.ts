import { cleanNumber, cleanText, partOf } from '../library/cleaning.ts';
import { BOOKS, bookOf, defaultVerseCount } from './books.ts';

export interface VersePoint {
  /** The code of the book. */
  book: string;
  /** From 1. */
  chapter: number;
  /** From 1. */
  verse: number;
}

/** From the first verse to the last, both included. */
export interface PassageRef {
  start: VersePoint;
  end: VersePoint;
}

/** Grows from each verse of the Bible to the next. */
export const verseOrder = ({ book, chapter, verse }: VersePoint): number => (bookOf(book).ordinal * 1000 + chapter) * 1000 + verse;

/** How many verses a chapter has; null when there is no such chapter. Translations differ here, so each can have its own. */
export type VerseCounter = (book: string, chapter: number) => number | null;

export function* eachVerse({ start, end }: PassageRef, counter: VerseCounter = defaultVerseCount): Generator<VersePoint, void> {
  const [first, last] = [bookOf(start.book), bookOf(end.book)];
  for (const book of BOOKS.slice(first.ordinal - 1, last.ordinal)) {
    const lastChapter = book === last ? end.chapter : book.chapters;
    for (let chapter = book === first ? start.chapter : 1; chapter <= lastChapter; chapter++) {
      const count = counter(book.code, chapter) ?? 0;
      const lastVerse = book === last && chapter === end.chapter ? Math.min(end.verse, count) : count;
      let verse = book === first && chapter === start.chapter ? start.verse : 1;
      for (; verse <= lastVerse; verse++) yield { book: book.code, chapter, verse };
    }
  }
}

/** Passages that go on where the one before them ends are one: "28, 29" is the same as "28-29". */
export function joinPassages(passages: readonly PassageRef[]): PassageRef[] {
  const joined: PassageRef[] = [];
  for (const passage of passages) {
    const before = joined.at(-1);
    if (before && before.end.book === passage.start.book && follows(before.end, passage.start)) {
      joined[joined.length - 1] = { start: before.start, end: passage.end };
    } else joined.push(passage);
  }
  return joined;
}

const follows = (verse: VersePoint, next: VersePoint): boolean => [...eachVerse({ start: verse, end: next })].length === 2;

export function cleanPassage(value: unknown): PassageRef {
  const given = partOf(value);
  return { start: cleanVerse(given.start), end: cleanVerse(given.end) };
}

function cleanVerse(value: unknown): VersePoint {
  const given = partOf(value);
  const book = cleanText(given.book, 3).toUpperCase();
  if (!/^[1-4A-Z][A-Z0-9]{2}$/.test(book)) throw new Error('Unknown Bible book');
  return { book, chapter: cleanNumber(given.chapter, 1, 150, 1), verse: cleanNumber(given.verse, 1, 200, 1) };
}
