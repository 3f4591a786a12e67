/*
 * Tests MediaRepo with real files in a temporary library and a database in memory. Most tests
 * bring a file in through `bring`, then look at the item, the row or the disk. Time comes from a
 * TestClock, so the age of a file and the second for which a folder's names are kept pass only
 * when a test says so.
 */
import { mkdirSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { basename, join } from 'node:path';
import type { Database } from 'better-sqlite3';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { TestClock } from '../../../../test/TestClock.ts';
import { writeIn } from '../../../../test/writeIn.ts';
import { cleanMediaSettings } from '../../../shared/library/media.ts';
import { openDatabase } from '../openDatabase.ts';
import { MediaRepo } from './MediaRepo.ts';

let library: string;
let db: Database;
let clock: TestClock;
let media: MediaRepo;
const onFilesMoved = vi.fn();
beforeEach(() => {
  library = mkdtempSync(join(tmpdir(), 'orvella-library-'));
  db = openDatabase(':memory:').db;
  clock = new TestClock();
  // The media folder is not there yet; the first file that is brought makes it.
  media = new MediaRepo({ db, folder: join(library, 'media'), clock, onFilesMoved });
});
afterEach(() => rmSync(library, { recursive: true }));

const write = (place: string, content?: string) => writeIn(library, place, content);

/**
 * The two halves of an import: copyIn puts the file in place and answers a row, and only insert
 * makes the library know it.
 */
async function bring(name: string, content?: string): Promise<string> {
  const row = await media.copyIn(write(`outside/${name}`, content));
  media.insert(row);
  return row.id;
}

test('a file that is brought twice is two files of the library', async () => {
  const [first, second] = [await bring('Song.MP3', 'la'), await bring('Song.MP3', 'la')];
  expect(media.get(first)).toMatchObject({
    kind: 'audio',
    fileName: 'Song.MP3',
    sizeBytes: 2,
    url: `orv-media://lib/${first}/Song.MP3`,
    thumbUrl: null,
    settings: { playMode: 'once' },
    missing: false,
  });
  // Each copy has a path of its own, made from its fresh id.
  expect(readFileSync(media.pathOf(second) ?? '', 'utf8')).toBe('la');
  // Only sounds start out as `once`; pictures and films loop.
  expect(media.get(await bring('a.png'))?.settings.playMode).toBe('loop');
});

test('what is no media file is refused', async () => {
  // Refused by its name alone, before the disk is asked.
  await expect(media.copyIn(write('notes.txt'))).rejects.toThrow('notes.txt is not an image, video or audio file');
  // The name passes as a picture, so it is the look at the disk that refuses the folder.
  mkdirSync(join(library, 'folder.png'));
  await expect(media.copyIn(join(library, 'folder.png'))).rejects.toThrow('folder.png is not a file');
  await expect(media.copyIn(join(library, 'gone.png'))).rejects.toThrow('gone.png is not a file');
});

test('a long name in any script finds room on the disk and is shown whole', async () => {
  // 200 Thai characters of three bytes each in UTF-8, 604 bytes with the ending: more than the 255
  // that many file systems allow for a name.
  const name = `${'การนมัสการ'.repeat(20)}.mp4`;
  const row = await media.writeIn(name, new Uint8Array(3));
  media.insert(row);
  expect(media.get(row.id)).toMatchObject({ fileName: name, sizeBytes: 3, missing: false });
  // On the disk stand the id, 36 characters long, then the name and its ending.
  expect(basename(row.path)).toMatch(/^[\w-]{36}-การนมัสการ.*\.mp4$/);
});

test('no id or name from outside leads out of the media folder', () => {
  expect(media.pathFor('a-1', '..\\..\\x/../start.sh')).toBe(join(media.folder, 'a-1-start.sh'));
  const probe = { width: 1, height: 1, durationMs: null, thumbnail: new Uint8Array(1) };
  // The last one is 65 characters, too long for an id.
  for (const id of ['../a', '', 'a/b', 'a'.repeat(65)]) {
    expect(() => media.pathFor(id, 'a.png')).toThrow('Not the id');
    // The path is built before the row is looked up, so a bad id throws here, while a well-formed
    // one without a row would answer false.
    expect(() => media.saveProbe(id, probe)).toThrow('Not the id');
  }
});

test('files are found by their names, the newest first', async () => {
  for (const name of ['Été.png', 'Rain 50%.mp4', 'rain.png', 'Sun_rise.png']) {
    await bring(name);
    // Gives each file its own created_at, by which the list is sorted.
    clock.pass(1000);
  }
  const names = (...query: Parameters<MediaRepo['list']>) => media.list(...query).map(({ fileName }) => fileName);
  expect(names()).toEqual(['Sun_rise.png', 'rain.png', 'Rain 50%.mp4', 'Été.png']);
  expect(names('été')).toEqual(['Été.png']);
  // Two names hold "rain" in some case; the kind leaves out the film.
  expect(names('RAIN', 'image')).toEqual(['rain.png']);
  expect(names('50%')).toEqual(['Rain 50%.mp4']);
  expect(names('sun_r')).toEqual(['Sun_rise.png']);
  expect(names('', null, 1)).toEqual(['Sun_rise.png']);
});

test('a file that vanished is missing within a second, and one that was fetched is there at once', async () => {
  const id = await bring('a.png');
  const path = media.pathOf(id) ?? '';
  expect(media.get(id)?.missing).toBe(false);
  rmSync(path);
  // A full second is enough: the next look starts reading the folder again, but still answers from
  // the old names.
  clock.pass(1000);
  // The drive may be slow: what is known is answered at once.
  expect(media.get(id)?.missing).toBe(false);
  // The reading goes on aside and reports once it finds the names changed.
  await vi.waitFor(() => expect(onFilesMoved).toHaveBeenCalledTimes(1));
  media.downloading.add(id);
  expect(media.get(id)).toMatchObject({ missing: true, downloading: true });
  writeFileSync(path, 'fetched');
  // Looks at this one file at once, so no further second has to pass.
  media.setSha256(id, 'abc');
  expect(media.get(id)?.missing).toBe(false);
});

test('what is measured is kept until it is measured anew', async () => {
  const id = await bring('a.png');
  media.saveProbe(id, { width: 640, height: 480, durationMs: null, thumbnail: new Uint8Array([1, 2]) });
  // Without a new picture the old thumbnail stays, while the new width and height replace the old.
  media.saveProbe(id, { width: 1920, height: 1080, durationMs: null, thumbnail: null });
  expect(media.get(id)).toMatchObject({ width: 1920, height: 1080, thumbUrl: `orv-media://thumb/${id}/thumb.png` });
  expect(readFileSync(media.thumbnailOf(id) ?? '')).toHaveLength(2);
});

test('a film that only another computer can decode keeps what that one measured, and is judged anew after a start', async () => {
  const id = await bring('phone.mov');
  const noPicture = { width: null, height: null, durationMs: null, thumbnail: null };
  // Stands for what the other computer measured; a width means that the film can be shown.
  media.saveProbe(id, { ...noPicture, width: 1920, height: 1080, durationMs: 2000 });
  // The first finding turns the film from showable to not, which is a change; the second finds it
  // so already. Neither wipes the stored sizes, as null leaves a column alone.
  expect([media.saveProbe(id, noPicture), media.saveProbe(id, noPicture)]).toEqual([true, false]);
  expect(media.get(id)).toMatchObject({ width: 1920, height: 1080, durationMs: 2000, unshowable: true });
  // A second repo on the same database stands for a start: what could not be shown is kept in
  // memory only.
  expect(new MediaRepo({ db, folder: media.folder, clock, onFilesMoved }).get(id)?.unshowable).toBe(false);
});

test("the church's library changes what a file is called, not where it is", async () => {
  const id = await bring('a.png');
  const before = media.row(id);
  if (!before) throw new Error('No row');
  // Path, age and thumbnail differ here too, but for an id that exists the upsert leaves these
  // three columns as they are.
  media.upsert({ ...before, file_name: 'b.png', path: '/elsewhere', created_at: '', thumbnail_path: null, settings: '{"volume":0.5}' });
  expect(media.row(id)).toEqual({ ...before, file_name: 'b.png', settings: '{"volume":0.5}' });
  media.setSettings(id, cleanMediaSettings({ volume: 0.2 }));
  media.rename(id, 'c.png');
  expect(media.get(id)).toMatchObject({ fileName: 'c.png', settings: { volume: 0.2 } });
});
