import { existsSync, mkdirSync } from 'node:fs';
import { dirname } from 'node:path';
import SQLite, { type Database } from 'better-sqlite3';
import type { Translation } from '../../shared/scripture/bibles.ts';
import type { Clock } from '../base/clock.ts';
import { BibleLibrary } from './BibleLibrary.ts';
import { addTranslation, createTables, removeTranslation } from './bibleTables.ts';
import type { BibleMeta, ParsedBible } from './files/parsedBible.ts';

/** How a text came to this computer. */
export interface Origin {
  origin: 'download' | 'import';
  /** The name of the site, or of the file with what it says of itself. */
  source: string;
  /** In the open catalogue; null for a file. */
  catalogueId: string | null;
  termsUrl: string | null;
}

export interface InstallRecord extends Omit<BibleMeta, 'source'>, Origin {
  id: string;
  /** ISO 8601. */
  installedAt: string;
  verseCount: number;
  bookCount: number;
}

export interface InstalledBiblesNeeds {
  /** The database; made by the first install. */
  file: string;
  clock: Clock;
}

/**
 * The texts that the operator has downloaded or imported. They are read on the main loop, where only the state of the last
 * `closeReader` is known, and written in a worker.
 */
export class InstalledBibles {
  readonly #needs: InstalledBiblesNeeds;
  #seen: { records: InstallRecord[]; reader: BibleLibrary | null } | null = null;

  constructor(needs: InstalledBiblesNeeds) {
    this.#needs = needs;
  }

  list(): readonly InstallRecord[] {
    return this.#look().records;
  }

  /** In the order in which they were installed. */
  translations(): Translation[] {
    const records = new Map(this.list().map((record) => [record.id, record]));
    return (this.reader()?.translations() ?? []).map((translation) => {
      const { source = '', edition = null } = records.get(translation.id) ?? {};
      return { ...translation, origin: source, edition };
    });
  }

  /** Null while nothing is installed. */
  reader(): BibleLibrary | null {
    return this.#look().reader;
  }

  /** After a worker has installed or removed a text, and at the end. What is asked next is read anew. */
  closeReader(): void {
    this.#seen?.reader?.close();
    this.#seen = null;
  }

  /** All or nothing; takes seconds. */
  install(id: string, bible: ParsedBible, origin: Origin): InstallRecord {
    const { abbreviation, name, language, license, edition } = bible.meta;
    const record: InstallRecord = {
      ...{ id, abbreviation, name, language, license, edition, ...origin },
      installedAt: new Date(this.#needs.clock.now()).toISOString(),
      verseCount: bible.verses.length,
      bookCount: new Set(bible.verses.map(({ book }) => book)).size,
    };
    this.#write((db) => {
      if (db.prepare('SELECT 1 FROM translations WHERE id = ?').get(id)) throw new Error(`exists:${id}`);
      addTranslation(db, id, bible);
      db.prepare('INSERT INTO installed (id, info) VALUES (?, ?)').run(id, JSON.stringify(record));
    });
    return record;
  }

  /** All or nothing; takes a second. */
  remove(id: string): void {
    this.#write((db) => {
      removeTranslation(db, id);
      db.prepare('DELETE FROM installed WHERE id = ?').run(id);
    });
  }

  #look() {
    this.#seen ??= existsSync(this.#needs.file) ? read(this.#needs.file) : { records: [], reader: null };
    return this.#seen;
  }

  #write(change: (db: Database) => void): void {
    this.closeReader();
    mkdirSync(dirname(this.#needs.file), { recursive: true });
    const db = new SQLite(this.#needs.file);
    try {
      // Passages are read and searched meanwhile.
      db.pragma('journal_mode = WAL');
      createTables(db);
      db.transaction(change).immediate(db);
      db.pragma('wal_checkpoint(TRUNCATE)');
    } finally {
      db.close();
    }
  }
}

function read(file: string) {
  const db = new SQLite(file, { readonly: true });
  try {
    const infos = db.prepare<[], string>('SELECT info FROM installed ORDER BY id').pluck().all();
    const records = infos.map((info): InstallRecord => JSON.parse(info));
    return { records, reader: records.length > 0 ? new BibleLibrary(file, 'installed') : null };
  } finally {
    db.close();
  }
}
