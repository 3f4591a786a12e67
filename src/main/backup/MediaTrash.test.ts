/*
 * Moves real files through `MediaTrash` in a temporary library and looks at what then lies in the
 * folders of the days. `now` is a plain variable that the trash reads at each removal, so a test
 * changes the day by assigning to it.
 */
import { existsSync, mkdtempSync, readdirSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { writeIn } from '../../../test/writeIn.ts';
import { MediaTrash } from './MediaTrash.ts';

/**
 * Months count from 0, so `noon(9)` is 9 March 2025 in local time, kept under `2025-03-09`.
 */
const noon = (day: number) => new Date(2025, 2, day, 12).getTime();
/** A memory disk is another volume than the folder for temporary files. */
const OTHER_VOLUME = '/dev/shm';

let library: string;
let now: number;
let trash: MediaTrash;

beforeEach(() => {
  library = mkdtempSync(join(tmpdir(), 'orvella-trash-'));
  now = noon(9);
  trash = new MediaTrash({ folder: join(library, 'media-trash'), mediaFolder: join(library, 'media'), now: () => now });
});
afterEach(() => rmSync(library, { recursive: true }));

const write = (place: string, content?: string) => writeIn(library, place, content);

test('removed files keep their place, and none takes that of another', async () => {
  await trash.discard(write('media/a/b.png', 'first'));
  await trash.discard(write('media/a/b.png', 'second'));
  // Lies outside the media folder, so only its name is kept. A leading dot starts no extension,
  // which is why the second becomes `.hidden (2)`.
  await trash.discard(write('elsewhere/.hidden'));
  await trash.discard(write('elsewhere/.hidden'));
  // Begins with two dots but does not lead out of the media folder, as `../` would.
  await trash.discard(write('media/..trailer.mp4'));
  expect(readdirSync(join(library, 'media-trash/2025-03-09'), { recursive: true })).toEqual(
    expect.arrayContaining(['..trailer.mp4', '.hidden (2)', 'a/b (2).png', 'a/b.png']),
  );
  expect(await trash.usage()).toEqual({
    files: 5,
    bytes: 'firstsecond'.length + 2 * 'elsewhere/.hidden'.length + 'media/..trailer.mp4'.length,
  });
});

test('a restore brings back the file as it was removed last', async () => {
  await trash.discard(write('media/b.png', 'old'));
  now = noon(10);
  await trash.discard(write('media/b.png', 'new'));
  const path = join(library, 'media/b.png');

  expect(await trash.recover(path)).toBe(true);
  expect(readFileSync(path, 'utf8')).toBe('new');
  // The file is in its place already, so nothing is moved and the older one of 9 March stays in
  // the trash.
  expect(await trash.recover(path)).toBe(true);
  expect(await trash.recover(join(library, 'media/c.png'))).toBe(false);
  expect(existsSync(join(library, 'media-trash/2025-03-09/b.png'))).toBe(true);
});

test('a day goes once no backup is older, and only days go', async () => {
  expect(await trash.usage()).toEqual({ files: 0, bytes: 0 });
  await trash.discard(write('media/a.png'));
  now = noon(10);
  await trash.discard(write('media/b.png'));
  // Without the padded zeros this is no folder of a day, so neither `prune` nor `empty` touches
  // it.
  write('media-trash/2025-3-9/c.png');
  write('media-trash/notes/d.png');

  // 9 March ends at midnight, where 10 March begins. One millisecond earlier the day is kept; at
  // midnight itself it goes.
  expect(await trash.prune(new Date(2025, 2, 10).getTime() - 1)).toBe(0);
  expect(await trash.prune(new Date(2025, 2, 10).getTime())).toBe(1);
  expect(readdirSync(join(library, 'media-trash')).sort()).toEqual(['2025-03-10', '2025-3-9', 'notes']);
  await trash.empty();
  expect(readdirSync(join(library, 'media-trash')).sort()).toEqual(['2025-3-9', 'notes']);
});

// Renaming fails between volumes, so this takes the way by copy and delete. It needs a second
// volume and is skipped where there is none.
test.skipIf(!existsSync(OTHER_VOLUME))('a file moves to a trash on another volume', async () => {
  const folder = mkdtempSync(join(OTHER_VOLUME, 'orvella-trash-'));
  try {
    const path = write('media/a.png', 'picture');
    const far = new MediaTrash({ folder, mediaFolder: join(library, 'media'), now: () => now });
    await far.discard(path);
    expect(existsSync(path)).toBe(false);
    expect(readFileSync(join(folder, '2025-03-09/a.png'), 'utf8')).toBe('picture');
  } finally {
    rmSync(folder, { recursive: true });
  }
});
