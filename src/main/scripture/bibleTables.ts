import type { Database } from 'better-sqlite3';
import { BOOKS } from '../../shared/scripture/books.ts';
import { type VersePoint, verseOrder } from '../../shared/scripture/passages.ts';
import type { ParsedBible, ParsedVerse } from './files/parsedBible.ts';

// The index holds no text of its own. Its prefixes make the first three letters of a word as quick to find as a whole one.
const TABLES = `
  CREATE TABLE IF NOT EXISTS meta (key TEXT PRIMARY KEY, value TEXT NOT NULL);
  CREATE TABLE IF NOT EXISTS translations (
    id TEXT PRIMARY KEY,
    ordinal INTEGER NOT NULL UNIQUE,
    abbreviation TEXT NOT NULL,
    name TEXT NOT NULL,
    language TEXT NOT NULL,
    license TEXT NOT NULL,
    verse_count INTEGER NOT NULL,
    book_names TEXT
  );
  CREATE TABLE IF NOT EXISTS books (
    code TEXT PRIMARY KEY,
    ordinal INTEGER NOT NULL UNIQUE,
    testament TEXT NOT NULL,
    chapters INTEGER NOT NULL
  );
  CREATE TABLE IF NOT EXISTS verses (
    translation TEXT NOT NULL,
    book TEXT NOT NULL,
    chapter INTEGER NOT NULL,
    verse INTEGER NOT NULL,
    text TEXT NOT NULL,
    PRIMARY KEY (translation, book, chapter, verse)
  ) WITHOUT ROWID;
  CREATE VIRTUAL TABLE IF NOT EXISTS verses_fts USING fts5 (
    text, content = '', tokenize = 'unicode61 remove_diacritics 2', prefix = '1 2 3'
  );
  CREATE TABLE IF NOT EXISTS installed (id TEXT PRIMARY KEY, info TEXT NOT NULL);
`;

/** Built-in and installed texts lie in databases of the same form. */
export function createTables(db: Database): void {
  db.exec(TABLES);
  const add = db.prepare('INSERT OR IGNORE INTO books (code, ordinal, testament, chapters) VALUES (?, ?, ?, ?)');
  for (const { code, ordinal, testament, chapters } of BOOKS) add.run(code, ordinal, testament, chapters);
}

/**
 * The row of a verse in the search index; `ordinal` is that of the translation. It is a bigint because SQLite would take a number
 * beyond 32 bits for a fraction, and the index would choose a row of its own.
 */
const ftsRowid = (ordinal: number, verse: VersePoint): bigint => firstRowid(ordinal) + BigInt(verseOrder(verse));

/** All rows of a translation lie between its first one and that of the next ordinal. */
export const firstRowid = (ordinal: number): bigint => BigInt(ordinal) * 100_000_000n;

export function versePoint(rowid: number): VersePoint {
  const book = BOOKS[(Math.floor(rowid / 1_000_000) % 100) - 1];
  if (!book) throw new Error(`Row ${rowid} of the search index is in no book`);
  return { book: book.code, chapter: Math.floor(rowid / 1000) % 1000, verse: rowid % 1000 };
}

/** To be called in a transaction. */
export function addTranslation(db: Database, id: string, { meta, verses, bookNames }: ParsedBible): void {
  const ordinal = db.prepare<[], number>('SELECT coalesce(max(ordinal), 0) + 1 FROM translations').pluck().get() ?? 1;
  const ownNames = Object.keys(bookNames).length > 0 ? JSON.stringify(bookNames) : null;
  db.prepare(`
    INSERT INTO translations (id, ordinal, abbreviation, name, language, license, verse_count, book_names) VALUES (?, ?, ?, ?, ?, ?, ?, ?)
  `).run(id, ordinal, meta.abbreviation, meta.name, meta.language, meta.license, verses.length, ownNames);

  const addVerse = db.prepare('INSERT INTO verses (translation, book, chapter, verse, text) VALUES (?, ?, ?, ?, ?)');
  const addToIndex = db.prepare('INSERT INTO verses_fts (rowid, text) VALUES (?, ?)');
  for (const verse of verses) {
    addVerse.run(id, verse.book, verse.chapter, verse.verse, verse.text);
    addToIndex.run(ftsRowid(ordinal, verse), verse.text);
  }
}

/** To be called in a transaction. */
export function removeTranslation(db: Database, id: string): void {
  const ordinal = db.prepare<[string], number>('SELECT ordinal FROM translations WHERE id = ?').pluck().get(id);
  if (ordinal === undefined) throw new Error(`missing:${id}`);
  const verses = db.prepare<[string], ParsedVerse>('SELECT book, chapter, verse, text FROM verses WHERE translation = ?');
  // The index forgets a verse only when it is given the words that it was made of.
  const removeFromIndex = db.prepare("INSERT INTO verses_fts (verses_fts, rowid, text) VALUES ('delete', ?, ?)");
  for (const verse of verses.all(id)) removeFromIndex.run(ftsRowid(ordinal, verse), verse.text);
  db.prepare('DELETE FROM verses WHERE translation = ?').run(id);
  db.prepare('DELETE FROM translations WHERE id = ?').run(id);
}
