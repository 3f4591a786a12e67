/// <reference types="vite/types/importMeta.d.ts" />
import { basename } from 'node:path';
import type { Database } from 'better-sqlite3';

export interface Migration {
  /** Its file's name without the ending: `0001_initial`. */
  version: string;
  sql: string;
}

export interface MigrationResult {
  applied: string[];
  alreadyApplied: string[];
}

const scripts = import.meta.glob<string>('./migrations/*.sql', { query: '?raw', import: 'default', eager: true });

/** In order. A library of any age gets the ones that it lacks, so a script never changes once a release has it. */
export const MIGRATIONS: readonly Migration[] = Object.keys(scripts)
  .sort()
  .map((path) => ({ version: basename(path, '.sql'), sql: scripts[path] ?? '' }));

/** Each migration is applied whole or not at all. */
export function migrate(db: Database, migrations = MIGRATIONS): MigrationResult {
  db.exec(`CREATE TABLE IF NOT EXISTS schema_migrations (
    version TEXT PRIMARY KEY,
    applied_at TEXT NOT NULL DEFAULT (strftime('%Y-%m-%dT%H:%M:%fZ', 'now'))
  )`);
  const known = new Set(db.prepare<[], string>('SELECT version FROM schema_migrations').pluck().all());
  const result: MigrationResult = { applied: [], alreadyApplied: [] };
  const apply = db.transaction(({ version, sql }: Migration) => {
    db.exec(sql);
    db.prepare('INSERT INTO schema_migrations (version) VALUES (?)').run(version);
  });

  for (const migration of migrations) {
    if (known.has(migration.version)) {
      result.alreadyApplied.push(migration.version);
    } else {
      apply(migration);
      result.applied.push(migration.version);
    }
  }
  return result;
}
