/*
 * Runs the folder of backups against real files in a temporary folder that is made anew for each
 * test. `seal` creates a fresh library, optionally spoils it, and turns it into a backup; the
 * tests then unpack, list, remove or prune what lies there. Times are counted in days since 1970,
 * so an expected date or limit can be worked out from the day number.
 */
import { createHash } from 'node:crypto';
import { existsSync, mkdtempSync, readdirSync, readFileSync, rmSync, utimesSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { gzipSync } from 'node:zlib';
import SQLite from 'better-sqlite3';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { writeIn } from '../../../test/writeIn.ts';
import type { BackupReason } from '../../shared/backup/backups.ts';
import { MIGRATIONS } from '../library/migrations.ts';
import { openDatabase } from '../library/openDatabase.ts';
import { BackupFolder } from './BackupFolder.ts';
import { backupId } from './backupFiles.ts';

const DAY_MS = 24 * 60 * 60_000;
const KEEP = { daily: 2, manual: 2, 'before-import': 2, 'before-restore': 5 };
/**
 * It knows the same migrations that `openDatabase` applies, so a sealed library counts as newer
 * only when a test adds a version to its details.
 */
const backups = new BackupFolder({ migrations: MIGRATIONS.map(({ version }) => version), alive() {} });

let folder: string;
/**
 * The leading dot keeps the raw copy out of the list of backups.
 */
let library: string;

beforeEach(() => {
  folder = mkdtempSync(join(tmpdir(), 'orvella-backups-'));
  library = join(folder, '.library');
});
afterEach(() => rmSync(folder, { recursive: true }));

/** `spoil` changes the copy before it becomes a backup. */
async function seal(day: number, reason: BackupReason = 'manual', spoil = (_raw: string): void => {}) {
  // Opening creates the library and brings it up to date. This is done for each backup, since
  // sealing deletes the raw copy.
  openDatabase(library).db.close();
  spoil(library);
  const id = backupId(day * DAY_MS, day, reason);
  const createdAt = new Date(day * DAY_MS).toISOString();
  return backups.seal({ folder, raw: library, id, createdAt, reason, detail: null, appVersion: '1.2.0' });
}

test('a backup is a checked library with its details beside it', async () => {
  const { id, ...details } = await seal(1);
  expect(id).toBe('19700102-000000-000-001-manual');
  // The digest and the size belong to the compressed file, not to the library inside.
  const packed = readFileSync(join(folder, `${id}.db.gz`));
  const sha256 = createHash('sha256').update(packed).digest('hex');
  expect(details).toMatchObject({ sha256, sizeBytes: packed.length, library: { key: '', name: 'This computer' } });
  expect(JSON.parse(readFileSync(join(folder, `${id}.json`), 'utf8'))).toEqual({ id, ...details });
  expect(readdirSync(folder).sort()).toEqual([`${id}.db.gz`, `${id}.json`]);

  const target = join(folder, 'restored.db');
  expect(await backups.unpack(folder, id, target)).toEqual({ createdAt: details.createdAt, counts: details.counts });
  // The restored library already has its migrations, so opening it applies none.
  expect(openDatabase(target).migrations.applied).toEqual([]);
});

// The damage covers bytes 4096 to 12287. The SQLite header at the start stays whole.
test.each<[what: string, problem: string, spoil: (raw: string) => void]>([
  ['is no library', 'That file is not an Orvella library.', (raw) => new SQLite(raw).exec('DELETE FROM schema_migrations').close()],
  ['is damaged', 'The backup is damaged (', (raw) => writeFileSync(raw, readFileSync(raw).fill(7, 4096, 3 * 4096))],
])('no backup is made of a copy that %s', async (_what, problem, spoil) => {
  await expect(seal(1, 'manual', spoil)).rejects.toThrow(problem);
  // Neither the raw copy nor a half-written part may stay behind after a failure.
  expect(readdirSync(folder)).toEqual([]);
});

// The first two pass the list and fail while unpacking: a cut file breaks off, while the exchanged
// one unpacks well and is caught by its digest alone. The other four already carry a problem in
// the list, so nothing is unpacked.
test.each<[what: string, problem: string, spoil: (packed: string, details: string) => void]>([
  ['cut short', 'The backup file is damaged (', (packed) => writeFileSync(packed, readFileSync(packed).subarray(0, 5000))],
  ['exchanged', 'it is not the file that was written', (packed) => writeFileSync(packed, gzipSync('a library'))],
  ['gone', 'The backup file is missing', (packed) => rmSync(packed)],
  ['without details', 'Its details file is missing', (_, details) => rmSync(details)],
  ['with unreadable details', 'Its details file is unreadable', (_, details) => writeFileSync(details, '{')],
  [
    'of a newer version',
    'newer version of Orvella (1.2.0)',
    (_, details) => writeFileSync(details, readFileSync(details, 'utf8').replace('"migrations": [', '"migrations": ["9999_later",')),
  ],
])('a backup that is %s is not restored, and says why', async (_what, problem, spoil) => {
  const { id } = await seal(1);
  spoil(join(folder, `${id}.db.gz`), join(folder, `${id}.json`));
  const target = join(folder, 'restored.db');
  await expect(backups.unpack(folder, id, target)).rejects.toThrow(problem);
  expect(existsSync(target)).toBe(false);
  // A broken backup stays in the list, as only what is listed can be removed. Removing it also
  // works when one of its two files is gone.
  expect(await backups.list(folder)).toHaveLength(1);
  await backups.remove(folder, id);
  expect(readdirSync(folder)).toEqual([]);
});

test('nothing but a backup of the list can be deleted', async () => {
  const outside = writeIn(folder, 'mine.json', '{}');
  // `mine.json` has the right ending but no valid details and no packed file beside it, so it
  // never becomes an entry.
  for (const id of ['mine', '../mine', '']) await expect(backups.remove(folder, id)).rejects.toThrow('no longer there');
  expect(existsSync(outside)).toBe(true);
});

test('the oldest of each kind go, but never the one that was just made', async () => {
  for (const day of [10, 11, 12]) await seal(day);
  await seal(9, 'daily');
  // The clock stood at its beginning.
  const made = (await seal(1)).id;
  // The manual ones are of days 12, 11, 10 and 1. Two are kept, which leaves 10 and 1 to go, but
  // day 1 is `made` and stays. The daily one of day 9 is counted by itself. Day 1 is then the
  // oldest left, hence `neededSince`.
  const pruned = await backups.prune({ folder, rawFolder: folder, keep: KEEP, made, now: 12 * DAY_MS });
  expect(pruned).toEqual({ removed: [backupId(10 * DAY_MS, 10, 'manual')], neededSince: DAY_MS });
  expect((await backups.list(folder)).map(({ createdAt }) => createdAt.slice(0, 10))).toEqual([
    '1970-01-13',
    '1970-01-12',
    '1970-01-10',
    '1970-01-02',
  ]);
});

test('what was never finished goes after an hour, and nothing of anybody else', async () => {
  const id = backupId(0, 1, 'before-import');
  const old = [`.${id}.db.part`, `.${id}.db.part-wal`, `${id}.db.gz.part`, `.${id}.json.part`, '.partners.txt', 'film.mp4.part'];
  // Sets the file times to 1970. The sweep compares them with the real clock, so the `now` of 0
  // given to `prune` plays no part in it.
  for (const name of old) utimesSync(writeIn(folder, name), 0, 0);
  // Written just now, so it may still be in use and must stay.
  writeIn(folder, `.${backupId(0, 2, 'manual')}.db.part`);
  // A folder for raw copies that does not exist is passed over.
  await backups.prune({ folder, rawFolder: join(folder, 'none'), keep: KEEP, made: null, now: 0 });
  expect(readdirSync(folder).sort()).toEqual([`.${backupId(0, 2, 'manual')}.db.part`, '.partners.txt', 'film.mp4.part']);
});

test('media stay in the trash for backups that nobody can date, and for a folder that is not there', async () => {
  const prune = () => backups.prune({ folder, rawFolder: folder, keep: KEEP, made: null, now: 20 * DAY_MS });
  // Without backups the limit is now less the daily ones to keep: 20 - 2 = 18 days.
  expect((await prune()).neededSince).toBe(18 * DAY_MS);
  await seal(19);
  expect((await prune()).neededSince).toBe(19 * DAY_MS);
  await seal(3000);
  // Day 3000 lies ahead of day 20, so it counts as day 18, which is earlier than the 19 of the
  // other backup.
  expect((await prune()).neededSince).toBe(18 * DAY_MS);
  // `list` takes a missing folder for an empty one, but `prune` must fail: a drive that is away
  // may hold backups that still need the media.
  await expect(backups.prune({ folder: join(folder, 'drive'), rawFolder: folder, keep: KEEP, made: null, now: 0 })).rejects.toThrow(
    'ENOENT',
  );
});
