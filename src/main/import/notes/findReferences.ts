import { BOOKS, findBook } from '../../../shared/scripture/books.ts';
import type { PassageRef } from '../../../shared/scripture/passages.ts';
import { parseReference } from '../../../shared/scripture/references.ts';

/** A Bible passage that a line names. */
export interface FoundReference {
  ref: PassageRef;
  /** As it is written there. */
  text: string;
}

/** Books whose names are common words too, or short for something else: without a verse they name no passage. */
const AMBIGUOUS_BOOKS: ReadonlySet<string> = new Set('numbers number job mark acts act am is song so ex lev ruth jude amos hab'.split(' '));

const withoutNumber = (name: string): string => name.toLowerCase().replace(/^\d /, '');
const FULL_BOOK_NAMES: ReadonlySet<string> = new Set([...BOOKS.map(({ name }) => withoutNumber(name)), 'psalm']);

/** "Romans 8:28, 1 Peter 5:7": what follows here is not a verse but the number of a book. */
const NO_BOOK = String.raw`(?!\s*[A-Z][a-z]+\.?\s+\d)`;
const VERSE = String.raw`\d{1,3}`;
const VERSES = String.raw`\s*:\s*${VERSE}(?:\s*[-\u2010-\u2015]\s*${VERSE}${NO_BOOK}(?::${VERSE})?)?(?:\s*,\s*${VERSE}(?![\d:])${NO_BOOK})*`;
/** The number of a book, its name, a chapter, and perhaps verses: "1 John 4:7-8, 11" or "Song of Solomon 2". */
const REFERENCE = new RegExp(
  String.raw`(?<![\p{L}\d_:])(?:([123]|I{1,3})\s*)?([A-Z][a-z]+(?:\s+of\s+[A-Z][a-z]+)?)\.?\s+${VERSE}(${VERSES})?(?![\p{L}\d_]|:\d)`,
  'gu',
);

/** The passages that a line names, in order. */
export function findReferences(line: string): FoundReference[] {
  const found: FoundReference[] = [];
  REFERENCE.lastIndex = 0;
  for (let match = REFERENCE.exec(line); match; match = REFERENCE.exec(line)) {
    const [text, number = '', book = '', verses = ''] = match;
    const passages = namesPassage(number, book, verses !== '') ? parseReference(text) : null;
    for (const ref of passages ?? []) found.push({ ref, text });
    // "Gospel of John 3:16": a reference may begin inside what is none.
    if (!passages) REFERENCE.lastIndex = match.index + text.search(/\s/) + 1;
  }
  return found;
}

function namesPassage(number: string, book: string, hasVerses: boolean): boolean {
  if (!findBook(number + book)) return false;
  const written = book.toLowerCase();
  // A time of day looks like a verse of a short name: "At 10:30".
  return hasVerses ? book.length > 2 || number !== '' : FULL_BOOK_NAMES.has(written) && !AMBIGUOUS_BOOKS.has(written);
}

/** A number, a name in any letters, and the figure after it. */
const BOOK_AND_CHAPTER = /(?<![\p{L}\d_])(?:([1-3])\s*|(i{1,3})\s+)?([a-z]{3,}(?:\s+of\s+[a-z]+)?)\.?\s+(?=\d)/giu;
const FULL_NAME = new RegExp(
  String.raw`(?<![\p{L}\d_])(?:${[...FULL_BOOK_NAMES]
    .filter((name) => name.length >= 4)
    .map((name) => `${withoutS(name)}s?`)
    .join('|')})(?![\p{L}\d_])`,
  'gu',
);

/** The codes of all books that the notes speak of, in whatever way. */
export function mentionedBooks(notes: string): Set<string> {
  const inReferences = notes.split('\n').flatMap((line) => findReferences(line).map(({ ref }) => ref.start.book));
  const withChapters = Array.from(notes.matchAll(BOOK_AND_CHAPTER), ([, digit, roman, name = '']) =>
    AMBIGUOUS_BOOKS.has(name.toLowerCase()) ? null : findBook((digit ?? roman ?? '') + name),
  );
  const names = new Set(Array.from(notes.toLowerCase().matchAll(FULL_NAME), ([name]) => withoutS(name)));
  const byName = BOOKS.filter(({ name }) => names.has(withoutS(withoutNumber(name))));
  return new Set([...inReferences, ...[...withChapters, ...byName].flatMap((book) => book?.code ?? [])]);
}

function withoutS(name: string): string {
  return name.replace(/s$/, '');
}
