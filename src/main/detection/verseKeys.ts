import { BOOKS, bookOf } from '../../shared/scripture/books.ts';
import type { VersePoint } from '../../shared/scripture/passages.ts';

/** A verse as one number of 24 bits: eight each for the place of its book, its chapter and itself. */
export const refKey = ({ book, chapter, verse }: VersePoint): number => (bookOf(book).ordinal << 16) | (chapter << 8) | verse;

export function verseRef(key: number): VersePoint {
  const book = BOOKS[(key >> 16) - 1];
  if (!book) throw new Error(`No verse has the key ${key}`);
  return { book: book.code, chapter: (key >> 8) & 255, verse: key & 255 };
}
