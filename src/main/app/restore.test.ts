/*
 * Checks that a start with a waiting backup ends in one whole state or the other, whichever change
 * of files it was cut off at. A folder with a library and a staged backup is built once and copied
 * for each round. In each round a first start is killed after a given number of changes, and a
 * second start must reach the expected outcome. The rounds end with the first start that ran
 * through unharmed.
 */
import fs, { copyFileSync, cpSync, mkdirSync, writeFileSync } from 'node:fs';
import { syncBuiltinESMExports } from 'node:module';
import { join } from 'node:path';
import type { Database } from 'better-sqlite3';
import { expect, test } from 'vitest';
import { emptyFolder } from '../../../test/startProgram.ts';
import { TestClock } from '../../../test/TestClock.ts';
import { Log } from '../base/log.ts';
import { openDatabase } from '../library/openDatabase.ts';
import { openOrRestore } from './restore.ts';

const MARKER = { backupId: 'b', createdAt: '2026-06-14T09:30:00.000Z', safetyId: 's', counts: {} };

function say(db: Database, key: 'remote.pin' | 'appearance.language', value: string): void {
  // Values are stored as JSON, and start reads them back with ->> '$', which takes the quotes off
  // again.
  db.prepare('INSERT OR REPLACE INTO settings (key, value) VALUES (?, ?)').run(key, JSON.stringify(value));
}

/** A data folder in which the backup of yesterday waits for its start. What the library got last stands in its log alone. */
function stagedFolder(breakBackup = (_db: Database): void => {}): string {
  const folder = emptyFolder();
  const library = join(folder, 'library');
  mkdirSync(library);

  const now = openDatabase(join(folder, 'now.db')).db;
  say(now, 'remote.pin', 'first');
  // Moves "first" into the database file and empties the log, so the two writes below stand in the
  // log alone. A restore that lost the log would show the PIN "first" instead of "now".
  now.pragma('wal_checkpoint(TRUNCATE)');
  say(now, 'remote.pin', 'now');
  say(now, 'appearance.language', 'now');
  // Copied while the database is still open, because closing its last connection would write the
  // log into the file and remove it.
  for (const end of ['', '-wal']) copyFileSync(join(folder, `now.db${end}`), join(library, `orvella.db${end}`));
  now.close();

  const staged = openDatabase(join(library, 'restore-staged.db')).db;
  say(staged, 'remote.pin', 'yesterday');
  say(staged, 'appearance.language', 'yesterday');
  breakBackup(staged);
  // Leaving WAL mode brings everything into the one file, so the staged backup needs no log beside
  // it.
  staged.pragma('journal_mode = DELETE');
  staged.close();
  writeFileSync(join(library, 'restore.json'), JSON.stringify(MARKER));
  return folder;
}

function start(folder: string) {
  const log = new Log({ folder, clock: new TestClock(), console: { info() {}, error() {} } });
  const { db, restore } = openOrRestore({ folder, log });
  const setting = (key: string) => db.prepare<[string], string>("SELECT value ->> '$' FROM settings WHERE key = ?").pluck().get(key);
  // The problem is undefined when no restore was pending and null when one went well. The tests
  // expect null, so the second start must still know of the restore.
  const found = { language: setting('appearance.language'), pin: setting('remote.pin'), problem: restore?.problem };
  expect(db.pragma('integrity_check', { simple: true })).toBe('ok');
  db.close();
  return found;
}

/** As if the power went after so many changes of files: none of those that follow happens. False when there were fewer. */
function killedAfter(changes: number, run: () => void): boolean {
  const real = { renameSync: fs.renameSync, rmSync: fs.rmSync, writeFileSync: fs.writeFileSync };
  let left = changes;
  const untilKilled =
    <Args extends unknown[]>(change: (...args: Args) => void) =>
    (...args: Args) => {
      // With 2 changes allowed, left goes to 1 and 0 and both calls pass; the third throws. It
      // stays below zero, so changes tried while handling the error are refused too.
      if (--left < 0) throw new Error('killed');
      change(...args);
    };
  Object.assign(fs, {
    renameSync: untilKilled(real.renameSync),
    rmSync: untilKilled(real.rmSync),
    writeFileSync: untilKilled(real.writeFileSync),
  });
  // Modules that import these functions by name see the replaced ones only after this call, and
  // the real ones again only after the second call below.
  syncBuiltinESMExports();
  try {
    run();
  } catch {
    // What a killed program does after its end does not happen.
  } finally {
    Object.assign(fs, real);
    syncBuiltinESMExports();
  }
  return left < 0;
}

/** It adds a column that is there already. */
const failInMigration = (db: Database) => db.exec("DELETE FROM schema_migrations WHERE version LIKE '0010%'");

// The language travels with the backup, while the PIN belongs to this computer. A restore that
// worked therefore shows "yesterday" and "now", one that was undone shows "now" twice.
test.each([
  ['has the backup, with this computer’s own settings', undefined, { language: 'yesterday', pin: 'now', problem: null }],
  [
    'has the library as it was when the backup cannot be opened',
    failInMigration,
    { language: 'now', pin: 'now', problem: expect.any(String) },
  ],
])('a restore that is interrupted at any moment %s', { timeout: 30_000 }, (_case, breakBackup, outcome) => {
  const staged = stagedFolder(breakBackup);
  let moments = 0;
  for (;;) {
    const folder = emptyFolder();
    cpSync(staged, folder, { recursive: true });
    const killed = killedAfter(moments, () => start(folder));
    // The number of moments stands on both sides only so that a failure tells where the start was
    // cut off.
    expect({ moments, ...start(folder) }).toEqual({ moments, ...outcome });
    if (!killed) break;
    moments++;
  }
  // Were the replaced functions not reached, the first round would end the loop at 0 and the test
  // would prove nothing.
  expect(moments).toBeGreaterThan(5);
});

test('details that cannot be read leave the library as it was', () => {
  const folder = stagedFolder();
  writeFileSync(join(folder, 'library/restore.json'), '{');
  expect(start(folder)).toEqual({ language: 'now', pin: 'now', problem: expect.any(String) });
});
