import { mkdirSync } from 'node:fs';
import { dirname } from 'node:path';
import SQLite, { type Database } from 'better-sqlite3';
import { type MigrationResult, migrate } from './migrations.ts';
import { addPlainName } from './records/nameFilter.ts';

/** Makes the file where there is none, and brings an older one up to date. The connection is shared by all repositories. */
export function openDatabase(file: string): { db: Database; migrations: MigrationResult } {
  mkdirSync(dirname(file), { recursive: true });
  const db = new SQLite(file);
  try {
    db.pragma('journal_mode = WAL');
    db.pragma('foreign_keys = ON');
    db.pragma('busy_timeout = 5000');
    // What the operator was told is saved survives a power cut.
    db.pragma('synchronous = FULL');
    addPlainName(db);
    return { db, migrations: migrate(db) };
  } catch (error) {
    db.close();
    throw error;
  }
}
