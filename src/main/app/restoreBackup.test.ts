/*
 * Takes whole programs through restores, one start after another on the same data folder, each on
 * a later day or after damage. A restore is asked for in one start and takes effect in the next,
 * so every test quits before it looks at the result. The first test restores a backup and then
 * undoes that with the safety backup. The second spoils the newest backup and the library itself
 * and follows the questions asked at the start.
 */
import { readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { expect, test, vi } from 'vitest';
import { BOOTH, emptyFolder, startProgram, studioPage, usedFolder } from '../../../test/startProgram.ts';
import { TestDesktop } from '../../../test/TestDesktop.ts';
import type { SongDraft } from '../../shared/library/songs.ts';

const PICTURE = fileURLToPath(new URL('../../../test/fixtures/lake.jpg', import.meta.url));
const DAY_MS = 24 * 60 * 60_000;

/**
 * The backup clock counts from 1970, so day 1 is January 2, 1970, the Friday that the questions
 * about the damaged library name.
 */
const onDay = (day: number, folder: string) => ({ ORVELLA_USER_DATA: folder, ORVELLA_TEST_BACKUP_CLOCK_MS: String(day * DAY_MS) });

/** The program as it starts on that day. */
async function startOn(day: number, folder: string) {
  const program = await startProgram(undefined, folder, onDay(day, folder));
  return { ...program, orv: studioPage(program.desktop) };
}

type Started = Awaited<ReturnType<typeof startOn>>;

async function restore({ orv, clock, desktop, quit }: Started, id: string): Promise<void> {
  await orv.backups.restore(id);
  // The call has returned by now, and the restart follows 400 ms later on the test clock. The
  // library is swapped only when the next program starts on the folder.
  clock.pass(400);
  expect(desktop.startsAgain).toBe(true);
  await quit();
}

/** What the operator is told of it. */
async function reportIn({ orv }: Started) {
  // The report comes only after the studio was shown and the media were looked for, so it is
  // awaited for up to ten seconds.
  await vi.waitFor(async () => expect((await orv.getState()).backups.restored).not.toBe(null), 10_000);
  return (await orv.getState()).backups.restored;
}

const song = (title: string): SongDraft => ({
  title,
  author: null,
  copyright: null,
  ccliNumber: null,
  themeId: null,
  sections: [{ label: 'Verse', type: 'verse', text: title }],
  arrangement: [],
});

const titles = async ({ orv }: Started) => (await orv.songs.list('')).map(({ title }) => title);

test('a restore brings back songs and a picture that was cleaned up, keeps the PIN, and can be undone', { timeout: 60_000 }, async () => {
  const folder = usedFolder();
  const first = await startOn(1, folder);
  const kept = await first.orv.songs.save(song('Kept'));
  const [picture] = await first.orv.media.import([PICTURE]);
  const { id } = await first.orv.backups.backUp();
  // From here on things change that the backup does not know of. The restore must reverse them all
  // except the PIN, which stays with the computer.
  await first.orv.songs.remove(kept);
  await first.orv.songs.save(song('Imported by mistake'));
  await first.orv.cleanup.remove([], [picture?.id ?? '']);
  await first.orv.settings.set('remote.pin', '471100');
  await restore(first, id);

  const second = await startOn(2, folder);
  const report = await reportIn(second);
  // The picture had been cleaned up after the backup, so it counts as the one file brought back.
  expect(report).toMatchObject({ backupId: id, counts: { songs: 1, media: 1 }, recovered: 1, missingMedia: { count: 0 }, error: null });
  expect(await titles(second)).toEqual(['Kept']);
  expect(await second.orv.media.list('')).toMatchObject([{ fileName: 'lake.jpg', missing: false }]);
  expect((await second.orv.getState()).settings['remote.pin']).toBe('471100');
  await second.quit();

  const third = await startOn(3, folder);
  // The report belongs to the start that finished the restore. The next one finds neither a report
  // nor leftover files in the library folder.
  expect((await third.orv.getState()).backups.restored).toBe(null);
  expect(readdirSync(join(folder, 'library')).filter((name) => /restore|replaced/.test(name))).toEqual([]);
  // The safety backup was taken just before the first restore, so it holds the song imported by
  // mistake and not the removed one. Restoring it is the undo.
  await restore(third, report?.safetyId ?? '');

  const fourth = await startOn(4, folder);
  expect(await reportIn(fourth)).toMatchObject({ recovered: 0, error: null });
  expect(await titles(fourth)).toEqual(['Imported by mistake']);
});

test('a library overwritten with rubbish gives way to the newest backup that is sound, also from a chosen folder', {
  timeout: 60_000,
}, async () => {
  const folder = usedFolder();
  const chosen = emptyFolder();
  const first = await startOn(1, folder);
  await first.orv.backups.backUp();
  // The first backup lacks this song and the two later ones have it, so the titles at the end tell
  // which backup was used.
  await first.orv.songs.save(song('Saved'));
  await first.orv.settings.set('backup.folder', chosen);
  first.clock.pass(1000);
  await first.orv.backups.backUp();
  first.clock.pass(1000);
  const { id } = await first.orv.backups.backUp();
  writeFileSync(join(chosen, `${id}.db.gz`), 'rubbish');
  await expect(first.orv.backups.restore(id)).rejects.toThrow('That backup cannot be restored.');
  // A refused restore must not leave the backups marked as busy.
  expect((await first.orv.getState()).backups.running).toBe(null);
  await first.quit();
  const rubbish = Buffer.alloc(50_000, 'rubbish');
  const library = join(folder, 'library/orvella.db');
  writeFileSync(library, rubbish);

  const desktop = new TestDesktop([BOOTH]);
  // The question comes twice, and 0 is restore and restart both times. The first offer is the
  // newest backup, which is spoiled, so the second offers the one before it.
  desktop.answers.buttons.push(0, 0);
  const { quit } = await startProgram(desktop, folder, onDay(2, folder));
  const buttons = ['Restore and restart', 'Quit Orvella'];
  expect(desktop.asked).toMatchObject([
    { message: 'Orvella could not start', detail: expect.stringMatching(/is damaged.*the backup of Friday, January 2, 1970/s), buttons },
    {
      message: 'Orvella could not start',
      detail: expect.stringMatching(/cannot be restored.*the backup of Friday, January 2, 1970/s),
      buttons,
    },
  ]);
  expect(desktop.startsAgain).toBe(true);
  await quit();

  const second = await startOn(2, folder);
  expect(await titles(second)).toEqual(['Saved']);
  // There is no safety backup this time: the library was rubbish, and its bytes are kept in the
  // .damaged file instead.
  expect(await reportIn(second)).toMatchObject({ safetyId: null, error: null });
  expect((await second.orv.getState()).backups.folder).toBe(chosen);
  expect(readFileSync(`${library}.damaged`)).toEqual(rubbish);
});
