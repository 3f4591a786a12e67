import { execFileSync } from 'node:child_process';
import { readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { gunzipSync } from 'node:zlib';
import { expect, test, vi } from 'vitest';
import { later } from '../../../test/later.ts';
import { startProgram, studioPage, usedFolder } from '../../../test/startProgram.ts';
import { writeIn } from '../../../test/writeIn.ts';
import { openDatabase } from '../library/openDatabase.ts';

const DAY_MS = 24 * 60 * 60_000;

/** The program as it starts on that day. */
async function openOn(day: number, folder = usedFolder()) {
  const environment = { ORVELLA_USER_DATA: folder, ORVELLA_TEST_BACKUP_CLOCK_MS: String(day * DAY_MS) };
  const program = await startProgram(undefined, folder, environment);
  const orv = studioPage(program.desktop);
  return { ...program, orv, status: async () => (await orv.getState()).backups };
}

const patiently = (look: () => unknown) => vi.waitFor(look, 15_000);

test('each day that the program is open leaves a whole library, and the oldest go', async () => {
  const folder = usedFolder();
  for (const day of [1, 2, 3]) {
    const { clock, orv, quit, status } = await openOn(day, folder);
    await orv.settings.set('backup.keepDaily', 2);
    clock.pass(15_000);
    await patiently(async () =>
      expect(await status()).toMatchObject({ running: null, lastAt: new Date(day * DAY_MS + 15_000).toISOString() }),
    );
    await quit();
  }
  const backups = join(folder, 'backups');
  const packed = readdirSync(backups).filter((name) => name.endsWith('.gz'));
  expect(packed.map((name) => name.slice(0, 8))).toEqual(['19700103', '19700104']);
  for (const name of packed) {
    writeFileSync(join(folder, name), gunzipSync(readFileSync(join(backups, name))));
    const { db, migrations } = openDatabase(join(folder, name));
    expect(migrations.applied).toEqual([]);
    db.close();
  }
});

test('whatever writes much at once has its backup, in the folder that the operator chose', async () => {
  const { desktop, folder, orv, status } = await openOn(1);
  const chosen = join(folder, 'drive');
  desktop.answers.paths = [[chosen]];
  expect(await orv.backups.chooseFolder()).toBe(chosen);
  await orv.backups.openFolder();
  expect(desktop.opened).toEqual([chosen]);

  await orv.songs.import([writeIn(folder, 'Joy.txt', 'Verse 1\nJoy to the world')]);
  const [picture] = await orv.media.import([writeIn(folder, 'lake.png')]);
  await orv.cleanup.remove([], [picture?.id ?? '']);
  await orv.ai.notesToSlides('Hope\n\nHe lives');
  await orv.presentations.importPptx([join(folder, 'Lent.ppt')]).catch(() => {});
  await orv.backups.backUp();
  const { backups, current, trash } = await orv.backups.list();
  expect(backups.map(({ detail, counts }) => [detail, counts.songs, counts.media])).toEqual([
    [null, 1, 0],
    ['importing PowerPoint', 1, 0],
    ['slides from sermon notes', 1, 0],
    ['cleaning up media', 1, 1],
    ['importing media', 1, 0],
    ['importing songs', 0, 0],
  ]);
  expect([current.songs, trash.files]).toEqual([1, 1]);
  await orv.settings.set('backup.keepImports', 1);
  await patiently(async () => expect((await orv.backups.list()).backups).toHaveLength(2));
  expect(readdirSync(join(folder, 'backups'))).toEqual([]);

  await expect(orv.settings.set('backup.folder', join(folder, 'library'))).rejects.toThrow('outside the library folder');
  await orv.settings.set('backup.folder', null);
  expect((await status()).folder).toBe(join(folder, 'backups'));
});

test.skipIf(process.platform === 'win32')('a drive that does not answer is given up, and used again when it does', async () => {
  const { clock, folder, orv } = await openOn(1);
  const drive = join(folder, 'drive');
  await orv.settings.set('backup.folder', drive);
  // Whoever opens it for reading waits until somebody writes.
  const pipe = join(drive, 'a.json');
  execFileSync('mkfifo', [pipe]);
  const listings = [1, 2].map(() => orv.backups.list().catch(({ message }) => message));
  await new Promise<void>(later);
  // Nobody waits once more for each who asked before him.
  clock.pass(30_000);
  const silent = 'The folder for backups does not answer.';
  expect(await Promise.all(listings)).toEqual([silent, silent]);
  rmSync(pipe);
  expect((await orv.backups.list()).backups).toEqual([]);
});
