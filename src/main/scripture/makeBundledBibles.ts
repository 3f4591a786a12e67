import { readdirSync, readFileSync, renameSync, rmSync, utimesSync } from 'node:fs';
import { join } from 'node:path';
import { brotliDecompressSync } from 'node:zlib';
import SQLite from 'better-sqlite3';
import { addTranslation, createTables } from './bibleTables.ts';
import { parseBible } from './files/parseBible.ts';

/**
 * Makes `bibles.db` from the texts that lie beside it, in the order of their file names. They have the program's own format, plain
 * (`.json`) or packed (`.json.br`), and are known by their abbreviations.
 */
export function makeBundledBibles(folder: string): void {
  const file = join(folder, 'bibles.db');
  const unfinished = `${file}.${process.pid}`;
  const names = readdirSync(folder).filter((name) => /\.json(\.br)?$/.test(name));
  const db = new SQLite(unfinished);
  try {
    // Nobody reads it before it is whole.
    db.pragma('journal_mode = OFF');
    db.pragma('synchronous = OFF');
    createTables(db);
    for (const name of names.sort()) {
      const bytes = readFileSync(join(folder, name));
      const bible = parseBible(name, (name.endsWith('.br') ? brotliDecompressSync(bytes) : bytes).toString());
      db.transaction(addTranslation)(db, bible.meta.abbreviation, bible);
    }
    db.exec("INSERT INTO verses_fts (verses_fts) VALUES ('optimize'); VACUUM");
    db.close();
    renameSync(unfinished, file);
  } finally {
    db.close();
    rmSync(unfinished, { force: true });
  }
  // Not older than the folder, which tells the build that no text has come or gone since.
  const now = new Date();
  utimesSync(file, now, now);
}
