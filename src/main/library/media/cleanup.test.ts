/*
 * Runs the clean-up on a real temporary folder and an in-memory database, and checks what it
 * offers and what it takes away. The first test gives media files to ten kinds of use and leaves
 * one without, so that only that one may be offered. The second lets the library change between
 * the scan and the removal. Both work through the same repositories and needs object, made afresh
 * before each test.
 */
import { existsSync, mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Database } from 'better-sqlite3';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { TestClock } from '../../../../test/TestClock.ts';
import { writeIn } from '../../../../test/writeIn.ts';
import { cleanItem } from '../../../shared/library/cleanItem.ts';
import { cleanPresentation } from '../../../shared/library/presentations.ts';
import { DEFAULT_THEME_DEF } from '../../../shared/library/themes.ts';
import { MediaTrash } from '../../backup/MediaTrash.ts';
import { openDatabase } from '../openDatabase.ts';
import { PresentationsRepo } from '../records/PresentationsRepo.ts';
import { ServicesRepo } from '../records/ServicesRepo.ts';
import { ThemesRepo } from '../records/ThemesRepo.ts';
import { type CleanupNeeds, removeCleanup, scanCleanup } from './cleanup.ts';
import { MediaRepo } from './MediaRepo.ts';
import { mediaUsage } from './mediaUsage.ts';
import { usedMediaIds } from './usedMediaIds.ts';

let library: string;
let db: Database;
let media: MediaRepo;
let presentations: PresentationsRepo;
let trash: MediaTrash;
let needs: CleanupNeeds;
beforeEach(() => {
  library = mkdtempSync(join(tmpdir(), 'orvella-library-'));
  db = openDatabase(':memory:').db;
  presentations = new PresentationsRepo(db);
  const folder = join(library, 'media');
  media = new MediaRepo({ db, folder, clock: new TestClock(), onFilesMoved() {} });
  trash = new MediaTrash({ folder: join(library, 'media-trash'), mediaFolder: folder, now: () => 0 });
  needs = {
    media,
    usedIds: () => usedMediaIds(db, presentations),
    // The file on the disk is kept.png; the capitals show that paths are compared without regard
    // to case.
    keptPaths: () => [join(folder, 'kept.PNG')],
    discard: (path) => trash.discard(path),
  };
});
afterEach(() => rmSync(library, { recursive: true }));

const write = (place: string, content?: string) => writeIn(library, place, content);

/**
 * Both steps are needed: after copyIn alone the file is in the folder, but no row describes it
 * yet.
 */
async function bring(name: string, content?: string): Promise<string> {
  const row = await media.copyIn(write(`outside/${name}`, content));
  media.insert(row);
  return row.id;
}

test('the clean-up offers nothing that the library still shows', async () => {
  const use: Record<string, (id: string) => unknown> = {
    item: (refId) => ({ type: 'media', refId }),
    countdownPicture: (id) => ({ type: 'countdown', countdown: { announcements: [id] } }),
    countdownMusic: (id) => ({ type: 'countdown', countdown: { music: [id] } }),
  };
  const services = new ServicesRepo(db);
  services.put({ id: 'sunday', title: 'Sunday', scheduledFor: null });
  const ids = new Map<string, string>();
  for (const name of [...Object.keys(use), 'theme', 'graphic', 'element', 'film', 'logo', 'channel', 'schedule', 'unused']) {
    ids.set(name, await bring(`${name}.png`, name));
  }
  const id = (name: string) => ids.get(name) ?? '';
  services.setItems(
    'sunday',
    Object.entries(use).map(([name, draft]) => ({ ...cleanItem(draft(id(name))), id: name })),
  );
  const themes = new ThemesRepo(db);
  const def = {
    ...DEFAULT_THEME_DEF,
    background: { kind: 'video', mediaId: id('theme'), loop: true },
    graphic: { mediaId: id('graphic') },
  } as const;
  themes.put({ id: 't', name: 'T', isDefault: false, def });
  const slides = [{ elements: [{ type: 'image', mediaId: id('element') }], videoMediaId: id('film') }];
  presentations.put({ ...cleanPresentation({ title: 'P', slides }, () => 's'), id: 'p', source: 'editor' });
  // usedMediaIds walks these three values with json_tree, so even the single logo id has to be
  // stored as JSON, quotes included.
  const set = db.prepare('INSERT INTO settings (key, value) VALUES (?, ?)');
  set.run('production.logoMediaId', JSON.stringify(id('logo')));
  set.run('channels.list', JSON.stringify([{ items: [{ type: 'media', refId: id('channel') }] }]));
  set.run('automation.schedules', JSON.stringify([{ drafts: [{ countdown: { music: [id('schedule')] } }] }]));

  expect((await scanCleanup(needs)).unused.map(({ fileName }) => fileName)).toEqual(['unused.png']);
  // Three items of one service, then theme and graphic, then element and film. The channel and
  // schedule files are in use too, yet no figure here covers them, so these figures alone cannot
  // tell what may be removed.
  expect(mediaUsage([...ids.values()], { services, themes, presentations, logoMediaId: id('logo') })).toEqual({
    items: 3,
    services: ['Sunday'],
    themes: 2,
    presentations: 2,
    logo: true,
  });
});

test('the clean-up removes only what still belongs to nothing, and into the trash', async () => {
  const unused = await bring('unused.png', '12345');
  media.saveProbe(unused, { width: 1, height: 1, durationMs: null, thumbnail: new Uint8Array(1) });
  write(`media/thumbnails/${unused}.wave.json`, '12');
  const orphan = write('media/sub/orphan.png', '123');
  const adopted = write('media/adopted.png');
  // Neither is offered: the first is a kept path, the second ends in .part.
  for (const place of ['kept.png', 'film.mp4.part']) write(`media/${place}`);
  // Not inserted, so only media.arriving speaks for this file.
  const arriving = await media.copyIn(write('outside/arriving.png'));

  const scan = await scanCleanup(needs);
  expect(scan.orphans).toEqual([
    { path: adopted, fileName: 'adopted.png', sizeBytes: 17 },
    { path: orphan, fileName: join('sub', 'orphan.png'), sizeBytes: 3 },
  ]);
  expect(scan.unused.map(({ id }) => id)).toEqual([unused]);

  // The adopted file gets a row after the scan, so it is no orphan any more. Its id is not among
  // those chosen below, so it does not go as an unused item either.
  media.insert({ ...arriving, id: 'adopted', path: adopted });
  // Only the first is still an orphan when removeCleanup scans again. The last lies outside the
  // media folder, where no scan looks, so choosing it has no effect.
  const chosen = [orphan, adopted, arriving.path, join(library, 'outside/arriving.png')];
  // The orphan has 3 bytes and the item 5; thumbnail and waveform are not counted, and the unknown
  // id is passed over.
  expect(await removeCleanup(needs, chosen, [unused, 'unknown'])).toEqual({ removed: 2, bytes: 8 });
  expect(media.get(unused)).toBeNull();
  expect(existsSync(adopted) && existsSync(arriving.path)).toBe(true);
  // Here they do count: 3 and 5, plus 1 for the thumbnail and 2 for the waveform, make 11.
  expect(await trash.usage()).toEqual({ files: 4, bytes: 11 });
});
