/*
 * Runs the search for restored media on a real temporary folder, with the rows in a database in
 * memory. Each file is copied in first, then its row is written with the path that the backup is
 * to know, so that row and disk can disagree. Fourteen media cover three outcomes: found in this
 * folder, brought back from the trash, and missing.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { TestClock } from '../../../test/TestClock.ts';
import { writeIn } from '../../../test/writeIn.ts';
import { MediaRepo } from '../library/media/MediaRepo.ts';
import { openDatabase } from '../library/openDatabase.ts';
import { findRestoredMedia } from './findRestoredMedia.ts';
import { MediaTrash } from './MediaTrash.ts';

test('media of another computer’s backup are found here, and only what is nowhere counts as missing', async () => {
  const library = mkdtempSync(join(tmpdir(), 'orvella-restored-'));
  onTestFinished(() => rmSync(library, { recursive: true }));
  const folder = join(library, 'media');
  const clock = new TestClock();
  const media = new MediaRepo({ db: openDatabase(':memory:').db, folder, clock, onFilesMoved() {} });
  const trash = new MediaTrash({ folder: join(library, 'media-trash'), mediaFolder: folder, now: () => 0 });
  const add = async (name: string, path: (stored: string) => string) => {
    const row = await media.copyIn(writeIn(library, `outside/${name}`));
    // The path within the media folder, from which the caller makes the one that the row gets.
    const stored = row.path.slice(folder.length + 1);
    media.insert({ ...row, path: path(stored), thumbnail_path: path(`thumbnails/${stored}.png`) });
    return { id: row.id, path: row.path, thumbnail: writeIn(folder, `thumbnails/${stored}.png`) };
  };
  // No such path begins with the folder of this test, so the search keeps only the last part of it
  // and looks for that name here.
  const elsewhere = (stored: string) => `C:\\Users\\Anna\\Orvella\\library\\media\\${stored.replace('/', '\\')}`;
  const moved = await add('lake.jpg', elsewhere);
  const thrownAway = await add('dawn.jpg', elsewhere);
  await trash.discard(thrownAway.path);
  // The thumbnail comes back from the trash too, yet recovered stays 1 below: only the media file
  // itself is counted.
  await trash.discard(thrownAway.thumbnail);
  // Two more than the ten names that the report gives, so the count and the examples must differ.
  for (let number = 1; number <= 12; number++) {
    const { path, thumbnail } = await add(`gone ${number}.jpg`, (stored) => join(folder, stored));
    rmSync(path);
    rmSync(thumbnail);
  }

  const found = await findRestoredMedia({ media, trash });

  expect(found).toMatchObject({ recovered: 1, missingMedia: { count: 12 } });
  expect(found.missingMedia.examples).toHaveLength(10);
  for (const { id, path, thumbnail } of [moved, thrownAway]) {
    expect(media.row(id)).toMatchObject({ path, thumbnail_path: thumbnail });
    expect(media.get(id)?.missing).toBe(false);
  }
});
