/*
 * Opens one SQLite file read-only and answers questions about the texts in it: passages, chapters,
 * coverage and searches. The list of translations is read once on opening, so an instance
 * describes the file as it was then; its owner asks whether it is still current and opens a new
 * one if not. Typed text is first tried as a reference and only then as words. Both ways end in
 * the same verse rows, which are turned into the shared shapes at the very end.
 */
import { existsSync } from 'node:fs';
import SQLite, { type Database } from 'better-sqlite3';
import { failure } from '../../i18n/said.ts';
import type { Passage, ScriptureHit, ScriptureSearch, Translation, Verse } from '../../shared/scripture/bibles.ts';
import { BOOKS, bookOf, type OwnNames } from '../../shared/scripture/books.ts';
import { type ParallelVerse, parallelVerses } from '../../shared/scripture/parallelVerses.ts';
import type { PassageRef, VerseCounter, VersePoint } from '../../shared/scripture/passages.ts';
import { formatReference, parseReference } from '../../shared/scripture/references.ts';
import { firstRowid, versePoint } from './bibleTables.ts';
import { keywordQuery } from './keywordQuery.ts';

const MAX_HITS = 50;

interface TranslationRow extends Pick<Translation, 'id' | 'abbreviation' | 'name' | 'language' | 'license'> {
  /**
   * Gives the translation its own range of rowids in the full-text table, which is how a search is
   * kept to one translation.
   */
  ordinal: number;
  /** JSON. */
  book_names: string | null;
}

interface VerseRow extends VersePoint {
  text: string;
}

/** A passage verse by verse in two translations. */
export interface SideBySide {
  /** In the words of the first translation. */
  reference: string;
  translations: [string, string];
  rows: ParallelVerse[];
}

/**
 * The first three parameters of several statements below, in the order in which their question
 * marks stand.
 */
type Place = [translation: string, book: string, chapter: number];

/**
 * Prepared once for each connection; this throws if a table or column is missing. The two `max`
 * queries return a row even when nothing matches, with null as its value, and `pluck` hands over
 * that bare value.
 */
const statements = (db: Database) => ({
  translations: db.prepare<[], TranslationRow>(
    'SELECT id, ordinal, abbreviation, name, language, license, book_names FROM translations ORDER BY ordinal',
  ),
  lastChapter: db
    .prepare<[translation: string, book: string], number | null>('SELECT max(chapter) FROM verses WHERE translation = ? AND book = ?')
    .pluck(),
  lastVerse: db.prepare<Place, number | null>('SELECT max(verse) FROM verses WHERE translation = ? AND book = ? AND chapter = ?').pluck(),
  chapter: db.prepare<Place, VerseRow>(
    'SELECT book, chapter, verse, text FROM verses WHERE translation = ? AND book = ? AND chapter = ? ORDER BY verse',
  ),
  verses: db.prepare<[...Place, lastChapter: number, from: number, to: number], VerseRow>(`
    SELECT book, chapter, verse, text FROM verses
    WHERE translation = ? AND book = ? AND chapter BETWEEN ? AND ? AND chapter * 1000 + verse BETWEEN ? AND ?
    ORDER BY chapter, verse
  `),
  verse: db.prepare<[...Place, verse: number], VerseRow>(
    'SELECT book, chapter, verse, text FROM verses WHERE translation = ? AND book = ? AND chapter = ? AND verse = ?',
  ),
  search: db
    .prepare<[query: string, from: bigint, to: bigint, limit: number], number>(
      'SELECT rowid FROM verses_fts WHERE verses_fts MATCH ? AND rowid BETWEEN ? AND ? ORDER BY rank, rowid LIMIT ?',
    )
    .pluck(),
});

/** Reads one database of Bible texts. Whatever it is asked about a translation that is not there fails, but for the book names. */
export class BibleLibrary {
  readonly file: string;
  readonly #db: Database;
  readonly #sql: ReturnType<typeof statements>;
  readonly #source: 'bundled' | 'installed';
  /**
   * Compared only with later values from this same connection, since SQLite's data_version means
   * nothing across connections.
   */
  readonly #version: unknown;
  /** In the order in which they were added. */
  readonly #translations: ReadonlyMap<string, TranslationRow>;
  /**
   * Filled on first use, so that the JSON of a translation is parsed once.
   */
  readonly #bookNames = new Map<string, OwnNames>();

  constructor(file: string, source: 'bundled' | 'installed' = 'bundled') {
    if (!existsSync(file)) throw failure('bibleMain.databaseMissing', { file });
    this.file = file;
    this.#source = source;
    this.#db = new SQLite(file, { readonly: true, fileMustExist: true });
    // If anything fails from here on, nobody gets an instance to close, so the connection has to
    // be closed here.
    try {
      // Read before the translations: a change that lands between the two makes this instance out
      // of date at once instead of going unnoticed.
      this.#version = this.#versionNow();
      this.#sql = statements(this.#db);
      this.#translations = new Map(this.#sql.translations.all().map((row) => [row.id, row]));
    } catch (error) {
      this.#db.close();
      throw error;
    }
  }

  /** False once a text has been installed or removed: what is known here of the translations is then out of date. */
  isCurrent(): boolean {
    return this.#versionNow() === this.#version;
  }

  translations(): Translation[] {
    return Array.from(this.#translations.values(), ({ id, abbreviation, name, language, license }) => {
      return { id, abbreviation, name, language, license, source: this.#source, offline: true };
    });
  }

  has(id: string): boolean {
    return this.#translations.has(id);
  }

  /** The books that it holds, each with the highest chapter that it holds of it. */
  coverage(id: string): Map<string, number> {
    this.#known(id);
    // A book without verses has null as its last chapter, which becomes 0 and is filtered out
    // below. The result keeps the order of `BOOKS`.
    const chapters = BOOKS.map(({ code }): [string, number] => [code, this.#sql.lastChapter.get(id, code) ?? 0]);
    return new Map(chapters.filter(([, last]) => last > 0));
  }

  /** Counts up to the last verse that the translation has of a chapter. */
  verseCounter(id: string): VerseCounter {
    // Checked once here, so an unknown translation fails at once and not at the first count. The
    // counter itself gives null for a chapter without verses.
    this.#known(id);
    return (book, chapter) => this.#sql.lastVerse.get(id, book, chapter) ?? null;
  }

  /** The translation's own names by book code; empty when it has none. */
  bookNames(id: string): OwnNames {
    const known = this.#bookNames.get(id);
    if (known) return known;
    // An unknown translation and one without names both end up as an empty object.
    const names: Record<string, string> = JSON.parse(this.#translations.get(id)?.book_names ?? '{}');
    this.#bookNames.set(id, names);
    return names;
  }

  passage(id: string, passage: PassageRef): Passage {
    // Making the counter also checks the id, so an unknown translation fails here, before any
    // verse is read.
    const reference = formatReference(passage, this.verseCounter(id), this.bookNames(id));
    return { translation: id, reference, verses: this.#verses(id, passage) };
  }

  chapter(id: string, book: string, chapter: number): Verse[] {
    // Without this check an unknown translation would look like an empty chapter.
    this.#known(id);
    return this.#sql.chapter.all(id, book, chapter).map(toVerse);
  }

  sideBySide(left: string, right: string, passage: PassageRef): SideBySide {
    const [first, second] = [this.passage(left, passage), this.passage(right, passage)];
    return { reference: first.reference, translations: [left, right], rows: parallelVerses([first.verses, second.verses]) };
  }

  /** A reference, also in `ownNames`, gives its verses, anything else the verses with these words, the best first. */
  search(id: string, typed: string, limit = MAX_HITS, ownNames = this.bookNames(id)): ScriptureSearch {
    const { ordinal } = this.#known(id);
    const passages = parseReference(typed, this.verseCounter(id), ownNames);
    if (passages) {
      // The passages are read in full and cut to the limit afterwards, so a long reference costs
      // more than its hits show.
      const verses = passages.flatMap((passage) => this.#verses(id, passage));
      return { kind: 'reference', hits: verses.slice(0, limit).map(toHit), passages };
    }
    const query = keywordQuery(typed);
    // BETWEEN includes both ends, so the range stops one before the first rowid of the next
    // ordinal. The rowids are bigints, hence 1n. Without a query nothing is asked of the database.
    const rows = query ? this.#sql.search.all(query, firstRowid(ordinal), firstRowid(ordinal + 1) - 1n, limit) : [];
    // The rowid alone tells book, chapter and verse. Looking the verses up one by one keeps the
    // order of rank, and a rowid without a verse simply drops out.
    const verses = rows.map(versePoint).flatMap(({ book, chapter, verse }) => this.#sql.verse.all(id, book, chapter, verse));
    return { kind: 'keyword', hits: verses.map(toVerse).map(toHit) };
  }

  close(): void {
    this.#db.close();
  }

  #versionNow(): unknown {
    return this.#db.pragma('data_version', { simple: true });
  }

  #known(id: string): TranslationRow {
    const translation = this.#translations.get(id);
    if (!translation) throw failure('bibleMain.noSuchTranslation', { id });
    return translation;
  }

  #verses(id: string, { start, end }: PassageRef): Verse[] {
    const [first, last] = [bookOf(start.book), bookOf(end.book)];
    // Ordinals count from 1 and the end of a slice is left out: books 40 to 43 are slice(39, 43),
    // four books.
    return BOOKS.slice(first.ordinal - 1, last.ordinal).flatMap((book) => {
      // Compared by identity, so `bookOf` has to return the very entries of `BOOKS`. Only the
      // first book starts late and only the last ends early; those between are read whole.
      const from = book === first ? start : { chapter: 1, verse: 1 };
      const to = book === last ? end : { chapter: book.chapters, verse: 999 };
      // For 16:28 to 17:2 the chapters are 16 to 17 and the places 16028 to 17002. That leaves out
      // 16:5 (16005) and 17:9 (17009), which the chapters alone would let in.
      const rows = this.#sql.verses.all(id, book.code, from.chapter, to.chapter, place(from), place(to));
      return rows.map(toVerse);
    });
  }
}

/**
 * Sorts as chapter and verse do as long as no verse number reaches 1000.
 */
const place = ({ chapter, verse }: Pick<VersePoint, 'chapter' | 'verse'>) => chapter * 1000 + verse;
const toVerse = ({ book, chapter, verse, text }: VerseRow): Verse => ({ ref: { book, chapter, verse }, text });
/**
 * Formatted as a passage of one verse and without a translation's own names, so the book has its
 * default name here.
 */
const toHit = ({ ref, text }: Verse): ScriptureHit => ({ ref, reference: formatReference({ start: ref, end: ref }), text });
