/*
 * Reads what a database file holds and refuses one that is damaged or is no library. The file is
 * opened, looked through and only then queried, so the facts come from a database that has passed
 * SQLite's own check. The list of tables, read once, guards the later queries, since asking a
 * missing table would throw.
 */
import SQLite, { type Database } from 'better-sqlite3';
import { failure, mainT } from '../../i18n/said.ts';
import { type BackupCounts, COUNT_KINDS, type SnapshotFacts } from '../../shared/backup/backups.ts';
import { reasonOf } from '../base/reasonOf.ts';

/** Reads a copy of a library through. Fails with what is wrong with it. Blocks for a second with a large one. */
export function checkSnapshot(file: string): SnapshotFacts {
  const db = open(file);
  try {
    lookThrough(db);
    const tables = new Set(db.prepare<[], string>("SELECT name FROM sqlite_schema WHERE type = 'table'").pluck().all());
    const migrations = tables.has('schema_migrations')
      ? db.prepare<[], string>('SELECT version FROM schema_migrations ORDER BY version').pluck().all()
      : [];
    const schemaVersion = migrations.at(-1);
    // A file without the migrations table and one whose table is empty both end here, as the last
    // of an empty list is undefined.
    if (schemaVersion === undefined) throw failure('backupMain.notLibrary');
    return {
      migrations,
      schemaVersion,
      counts: countRecords(db, tables),
      library: openLibraryOf(db, tables),
      databaseBytes: Number(db.pragma('page_count', { simple: true })) * Number(db.pragma('page_size', { simple: true })),
    };
  } finally {
    db.close();
  }
}

/** A table that an older library lacks holds none. */
export function countRecords(db: Database, tables: ReadonlySet<string> = new Set(COUNT_KINDS)): BackupCounts {
  // SQL cannot bind a table name as a parameter, so it becomes part of the text: kind must stay
  // one of the fixed names below.
  const count = (kind: string) => (tables.has(kind) ? (db.prepare<[], number>(`SELECT count(*) FROM ${kind}`).pluck().get() ?? 0) : 0);
  return { songs: count('songs'), presentations: count('presentations'), media: count('media'), services: count('services') };
}

function open(file: string): Database {
  try {
    // Without fileMustExist, a wrong path would create a new database there.
    return new SQLite(file, { fileMustExist: true });
  } catch (error) {
    throw failure('backupMain.cannotOpen', { reason: reasonOf(error) });
  }
}

function lookThrough(db: Database): void {
  let found: string[];
  try {
    // The copy must be whole without other files beside it.
    db.pragma('journal_mode = DELETE');
    found = db.prepare<[], string>('PRAGMA integrity_check(20)').pluck().all();
  } catch (error) {
    throw failure('backupMain.damaged', { reason: reasonOf(error) });
  }
  // A whole database answers with the single row ok. Otherwise the rows are findings: at most 20
  // are asked for, and the first three are told.
  if (found.length !== 1 || found[0] !== 'ok') throw failure('backupMain.damaged', { reason: found.slice(0, 3).join('; ') });
}

function openLibraryOf(db: Database, tables: ReadonlySet<string>): SnapshotFacts['library'] {
  const active = tables.has('cloud_state')
    ? db.prepare<[], SnapshotFacts['library']>('SELECT church AS key, name FROM cloud_state WHERE active = 1').get()
    : undefined;
  return active ?? { key: '', name: mainT()('names.thisComputer') };
}
