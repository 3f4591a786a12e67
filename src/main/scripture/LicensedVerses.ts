import type { Database } from 'better-sqlite3';
import type { VersePoint } from '../../shared/scripture/passages.ts';

/** A Bible that the service has listed. */
export interface ListedBible {
  id: string;
  abbreviation: string;
  name: string;
  language: string;
}

interface KnownBible extends ListedBible {
  /** To be shown with its text; null until that has come. */
  copyright: string | null;
}

export interface KeptVerse {
  /** Empty when the Bible has no such verse. */
  text: string;
  /** Names the verse to its licensors when it is shown. */
  token: string | null;
  /** ISO 8601. */
  fetchedAt: string;
}

type Place = [bible: string, book: string, chapter: number, verse: number];

const statements = (db: Database) => ({
  verse: db.prepare<Place, KeptVerse>(`
    SELECT text, fums_token AS token, fetched_at AS fetchedAt FROM api_bible_verses
    WHERE bible_id = ? AND book = ? AND chapter = ? AND verse = ?
  `),
  putVerse: db.prepare<[...Place, text: string, token: string | null, fetchedAt: string]>(`
    INSERT INTO api_bible_verses (bible_id, book, chapter, verse, text, fums_token, fetched_at) VALUES (?, ?, ?, ?, ?, ?, ?)
    ON CONFLICT DO UPDATE SET text = excluded.text, fums_token = excluded.fums_token, fetched_at = excluded.fetched_at
  `),
  bibles: db.prepare<[], KnownBible>('SELECT id, abbreviation, name, language, copyright FROM api_bible_bibles ORDER BY name'),
  putBible: db.prepare<[ListedBible & { fetchedAt: string }]>(`
    INSERT INTO api_bible_bibles (id, abbreviation, name, language, fetched_at) VALUES (@id, @abbreviation, @name, @language, @fetchedAt)
    ON CONFLICT DO UPDATE SET abbreviation = excluded.abbreviation, name = excluded.name, language = excluded.language,
      fetched_at = excluded.fetched_at
  `),
  putCopyright: db.prepare<[copyright: string, bible: string]>('UPDATE api_bible_bibles SET copyright = ? WHERE id = ?'),
});

/** What came from the service for licensed Bibles, as the library keeps it: it can be shown without the network. */
export class LicensedVerses {
  readonly #db: Database;
  readonly #sql: ReturnType<typeof statements>;
  /** By id, in the order of their names. Thousands may be known, and are asked for at every change of the Bibles. */
  #bibles: ReadonlyMap<string, KnownBible>;

  constructor(db: Database) {
    this.#db = db;
    this.#sql = statements(db);
    this.#bibles = this.#readBibles();
  }

  bibles(): Iterable<KnownBible> {
    return this.#bibles.values();
  }

  bible(id: string): KnownBible | null {
    return this.#bibles.get(id) ?? null;
  }

  verse(bible: string, { book, chapter, verse }: VersePoint): KeptVerse | null {
    return this.#sql.verse.get(bible, book, chapter, verse) ?? null;
  }

  /** False when all of them were known like this. */
  putBibles(listed: readonly ListedBible[], fetchedAt: string): boolean {
    const changed = listed.filter((bible) => !isSame(bible, this.#bibles.get(bible.id)));
    if (changed.length === 0) return false;
    this.#db.transaction(() => {
      for (const bible of changed) this.#sql.putBible.run({ ...bible, fetchedAt });
    })();
    this.#bibles = this.#readBibles();
    return true;
  }

  /** False when it was known. */
  putCopyright(bible: string, copyright: string): boolean {
    if (this.bible(bible)?.copyright === copyright) return false;
    this.#sql.putCopyright.run(copyright, bible);
    this.#bibles = this.#readBibles();
    return true;
  }

  putVerses(bible: string, verses: readonly (VersePoint & KeptVerse)[]): void {
    this.#db.transaction(() => {
      for (const { book, chapter, verse, text, token, fetchedAt } of verses) {
        this.#sql.putVerse.run(bible, book, chapter, verse, text, token, fetchedAt);
      }
    })();
  }

  #readBibles(): ReadonlyMap<string, KnownBible> {
    return new Map(this.#sql.bibles.all().map((bible) => [bible.id, bible]));
  }
}

const isSame = (bible: ListedBible, known: ListedBible | undefined) =>
  known?.abbreviation === bible.abbreviation && known.name === bible.name && known.language === bible.language;
