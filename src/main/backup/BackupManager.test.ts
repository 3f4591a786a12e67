/*
 * Runs `BackupManager` against a real database and real folders below a temporary one, with the
 * backup jobs done in this thread, and judges it by the backups that are listed afterwards. Before
 * each test `open` builds a new `program`, whose parts let a test write songs, hold up the jobs or
 * shift the date. Timers and ages follow `clock`, which the tests move by hand, so limits can be
 * tried to the millisecond.
 */
import { mkdtempSync, readdirSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { inThisThread } from '../../../test/inThisThread.ts';
import { TestClock } from '../../../test/TestClock.ts';
import { writeIn } from '../../../test/writeIn.ts';
import { Ending } from '../base/Ending.ts';
import { MIGRATIONS } from '../library/migrations.ts';
import { openDatabase } from '../library/openDatabase.ts';
import { SettingsRepo } from '../library/records/SettingsRepo.ts';
import { BackupFolder } from './BackupFolder.ts';
import { BackupJobs } from './BackupJobs.ts';
import { BackupManager } from './BackupManager.ts';
import { MediaTrash } from './MediaTrash.ts';

const DAY_MS = 24 * 60 * 60_000;

let folder: string;
let program: ReturnType<typeof open>;

beforeEach(() => {
  folder = mkdtempSync(join(tmpdir(), 'orvella-backups-'));
  program = open();
});
afterEach(() => {
  // The database lies inside the folder, and some systems refuse to delete a file that is still
  // open.
  program.db.close();
  rmSync(folder, { recursive: true });
});

function open() {
  const clock = new TestClock();
  /** How wrong the computer's date is. */
  const date = { aheadMs: 0 };
  const { db } = openDatabase(join(folder, 'library/orvella.db'));
  const settings = new SettingsRepo({ db, secret: () => null, keepSecret() {} });
  const warnings: string[] = [];
  const log = {
    info() {},
    warn: (line: string) => void warnings.push(line),
    error: (line: string) => void warnings.push(line),
    // Nobody waits for this work, so a test that depends on it has to watch for its effects, as
    // `checks` does below.
    inBackground: (_: string, work: Promise<unknown>) => void work,
  };
  const place = (name: string) => join(folder, name);
  const files = new BackupFolder({ migrations: MIGRATIONS.map(({ version }) => version), alive() {} });
  /** Called before each job, which waits for it. */
  const drive = { answers: async () => {} };
  const asked = inThisThread(files);
  const jobs = new BackupJobs(
    {
      ...asked,
      ask: async (method, ...args) => {
        await drive.answers();
        return asked.ask(method, ...args);
      },
    },
    clock,
  );
  const ending = new Ending({ clock, log });
  const trash = new MediaTrash({ folder: place('library/media-trash'), mediaFolder: place('library/media'), now: () => clock.now() });
  const backups = new BackupManager({
    db,
    settings,
    defaultFolder: place('backups'),
    libraryFolder: place('library'),
    appVersion: '1.0.0',
    jobs,
    trials: jobs,
    trash,
    clock,
    // Only the dates of backups shift with `aheadMs`. The timers stay on `clock`, so a wrong date
    // does not change when a check comes.
    now: () => clock.now() + date.aheadMs,
    ending,
    log,
    onChange() {},
  });
  const addSong = (id: string) => db.prepare("INSERT INTO songs (id, title) VALUES (?, 'Grace')").run(id);
  // One line for each backup, such as `importing songs: 0`: what it was made for, or its reason
  // where no detail was given, and how many songs it holds.
  const listed = async () => (await backups.list()).map(({ reason, detail, counts }) => `${detail ?? reason}: ${counts.songs}`);
  return { addSong, backups, clock, date, db, drive, ending, listed, place, settings, trash, warnings };
}

test('imports in a row share a backup until something is written', async () => {
  const { addSong, backups, clock, listed } = program;
  // Both ask before a copy exists. The copies are taken in turn, so the second asks again once the
  // first is there, finds it fresh and makes none.
  await Promise.all([backups.beforeImport('importing songs'), backups.beforeImport('importing media')]);
  await backups.beforeImport('importing media');
  expect(await listed()).toEqual(['importing songs: 0']);
  addSong('1');
  await backups.beforeImport('importing media');
  // Nothing is written here, but a copy counts as fresh only while it is younger than five
  // minutes. At exactly 300,000 ms it no longer does, so a third backup follows.
  clock.pass(5 * 60_000);
  await backups.beforeImport('cleaning up media');
  expect(await listed()).toEqual(['cleaning up media: 1', 'importing media: 1', 'importing songs: 0']);
});

test('what is written in the same turn is not in the copy', async () => {
  const { addSong, backups, ending, listed } = program;
  addSong('1');
  // Not awaited, as it returns nothing to wait for: the copy is taken before it returns, and only
  // the sealing goes on. Song 2 therefore comes too late, and the backup counts 1.
  backups.beforeBulk('the first sync with Grace Church');
  addSong('2');
  // Quitting waits for it.
  await ending.end();
  expect(await listed()).toEqual(['the first sync with Grace Church: 1']);
});

// The table is built before `beforeEach` has run, so the cases read `program` inside functions.
test.each<[what: string, lose: () => unknown]>([
  ['was deleted', async () => program.backups.remove((await program.backups.list())[0]?.id ?? '')],
  ['lies in another folder', () => program.settings.set('backup.folder', program.place('drive'))],
])('the next import gets its own backup when the last one %s', async (_what, lose) => {
  const { addSong, backups, listed } = program;
  addSong('1');
  // Its own setting is a change of the library as well.
  await backups.beforeImport('importing songs');
  await lose();
  await backups.beforeImport('importing media');
  expect(await listed()).toEqual(['importing media: 1']);
});

test.each([
  ['its copy cannot be written', 'backups'],
  ['the chosen folder takes none', 'drive'],
])('an import goes on without a backup when %s, and the next one tries again', async (_what, place) => {
  const { backups, listed, settings, warnings } = program;
  settings.set('backup.folder', program.place('drive'));
  // A file where a folder is expected makes `mkdir` fail with EEXIST. In `backups` that stops the
  // copy itself; in `drive` the copy succeeds and the sealing fails, after which the copy must not
  // count as fresh.
  const inTheWay = writeIn(folder, place);
  await backups.beforeImport('importing songs');
  expect(backups.status().lastError).toMatch(/^Backing up before importing songs: EEXIST/);
  expect(warnings).toHaveLength(1);
  rmSync(inTheWay);
  await backups.beforeImport('importing media');
  expect([backups.status().lastError, await listed()]).toEqual([null, ['importing media: 0']]);
  // Nothing is left of the first.
  expect(readdirSync(program.place('backups'))).toEqual([]);
});

test('a folder that does not answer holds up an import for ten seconds', async () => {
  const { backups, clock, drive, listed } = program;
  let answer = () => {};
  let imported = false;
  let waiting = Promise.resolve();
  // Goes on once the first job, the sealing, is asked for. By then the copy is taken; the ten
  // seconds do not begin before that, so the clock must not be moved earlier.
  await new Promise<void>((asked) => {
    drive.answers = () => {
      asked();
      return new Promise((resolve) => {
        answer = resolve;
      });
    };
    waiting = backups.beforeImport('importing media').then(() => {
      imported = true;
    });
  });
  clock.pass(9999);
  // Lets promise callbacks that are due run first. Without this `imported` could be false merely
  // because its callback had no turn yet.
  await new Promise(setImmediate);
  expect([imported, backups.status().running]).toEqual([false, 'backup']);
  clock.pass(1);
  await waiting;
  // Later jobs, such as the listing, must not be held up as well. Then the held one is let go, and
  // its backup still arrives although the import has long gone on.
  drive.answers = async () => {};
  answer();
  expect(await listed()).toEqual(['importing media: 0']);
});

test('there is one backup a day, whatever the clock said once', async () => {
  const { backups, clock, date, listed, settings } = program;
  const checks = async (ms: number) => {
    clock.sleep(ms);
    // The check asks for the list first.
    await listed();
    // At least one turn passes before the status is read, since the backup begins only after the
    // check has its list.
    do await new Promise(setImmediate);
    while (backups.status().running !== null);
  };
  backups.start();
  date.aheadMs = 2000 * DAY_MS;
  await checks(15_000);
  expect(await listed()).toHaveLength(1);
  // The first backup now lies 2000 days ahead. Its age is negative and does not count, so the next
  // check makes a second one.
  date.aheadMs = 0;
  await checks(DAY_MS / 2);
  // The second backup is 6 hours old here, so none is added. A day later it is 30 hours old, and
  // the third is made.
  await checks(DAY_MS / 4);
  expect(await listed()).toHaveLength(2);
  await checks(DAY_MS);
  expect(await listed()).toEqual(['daily: 0', 'daily: 0', 'daily: 0']);
  settings.set('backup.daily', false);
  await checks(2 * DAY_MS);
  expect(await listed()).toHaveLength(3);
  backups.stop();
});

test('while a restore is made ready nothing is backed up or deleted, and all goes on when it fails', async () => {
  const { addSong, backups, listed, settings } = program;
  await backups.backUp('manual');
  await backups.backUp('manual');
  settings.set('backup.keepManual', 1);
  const restoring = backups.prepareRestore(async () => {
    await expect(backups.backUp('manual')).rejects.toThrow('A restore is under way.');
    // The refused call must leave the first restore under way, or the calls below would make
    // backups and delete some.
    await expect(backups.prepareRestore(async () => {})).rejects.toThrow('A restore is already under way.');
    // Makes the last copy outdated, so that only the restore can be what keeps the next two calls
    // from making a backup. It is also the 1 in `before restoring: 1`.
    addSong('1');
    await backups.beforeImport('importing songs');
    backups.beforeBulk('Restore mine');
    await backups.backUpBeforeRestore('before restoring');
    await backups.prune();
    // Carries the status out in the message: the `restore` expected below shows both what was
    // running and that the error of the preparation is passed on.
    throw new Error(backups.status().running ?? 'nothing');
  });
  await expect(restoring).rejects.toThrow('restore');
  expect(await listed()).toEqual(['before restoring: 1', 'manual: 0', 'manual: 0']);
  // With the restore given up, `backup.keepManual` applies again and one of the two manual backups
  // goes.
  await backups.prune();
  expect(await listed()).toEqual(['before restoring: 1', 'manual: 0']);
  expect(backups.status().running).toBe(null);
});

test('backups lie outside the library, in a folder that can be written', async () => {
  const { backups, place } = program;
  expect(await backups.cleanFolder('')).toBe(null);
  // Null stands for the default folder, which is recognised here in other letter case and with a
  // slash at the end.
  expect(await backups.cleanFolder(place('BACKUPS/'))).toBe(null);
  expect(await backups.cleanFolder(place('usb/../drive/new'))).toBe(place('drive/new'));
  // Trying the folder has created it, and the trial leaves no file behind.
  expect(readdirSync(place('drive/new'))).toEqual([]);
  await expect(backups.cleanFolder('backups')).rejects.toThrow('Choose a folder for backups');
  await expect(backups.cleanFolder(place('Library'))).rejects.toThrow('outside the library folder');
  await expect(backups.cleanFolder(place('library/media/x'))).rejects.toThrow('outside the library folder');
  const file = writeIn(folder, 'file');
  await expect(backups.cleanFolder(file)).rejects.toThrow(`Orvella cannot write to ${file}. Choose another folder.`);
});
