import { existsSync, mkdirSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { TRIAL } from '../../../test/LicensedService.ts';
import { openEbibleSite } from '../../../test/openEbibleSite.ts';
import { openLicensedService } from '../../../test/openLicensedService.ts';
import { smallBible } from '../../../test/smallBible.ts';
import { BOOTH, startProgram, studioPage } from '../../../test/startProgram.ts';
import { TestClock } from '../../../test/TestClock.ts';
import { TestDesktop } from '../../../test/TestDesktop.ts';
import { Log } from '../base/log.ts';
import { openInstalledBibles } from './bibles.ts';

test('a damaged file of installed Bibles is put aside, and others can be installed', () => {
  const folder = mkdtempSync(join(tmpdir(), 'orvella-'));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  const clock = new TestClock();
  const log = new Log({ folder, clock, console: { info() {}, error() {} } });
  const file = join(folder, 'bibles', 'installed.db');
  mkdirSync(join(folder, 'bibles'));
  writeFileSync(file, 'Not a database at all'.repeat(1000));
  writeFileSync(`${file}-wal`, 'left over');

  const installed = openInstalledBibles({ folder, clock, log });

  expect(installed.translations()).toEqual([]);
  expect(existsSync(`${file}.damaged`)).toBe(true);
  expect(readFileSync(log.file, 'utf8')).toContain('ERROR Installed Bibles unavailable');
  installed.install('im:a', smallBible('A', ['JHN 3:16 For God']), { origin: 'import', source: 'a', catalogueId: null, termsUrl: null });
  expect(installed.translations()).toHaveLength(1);
  installed.closeReader();
});

test('a passage whose translation was missing is in Preview once that is installed', async () => {
  const { desktop, folder } = await startProgram();
  const orv = studioPage(desktop);
  const { meta, verses } = smallBible('MB', ['JHN 3:16 For God so loved']);
  const file = join(folder, 'mine.json');
  writeFileSync(file, JSON.stringify({ format: 'orvella-bible', version: 1, translation: meta, verses }));
  const verse = { book: 'JHN', chapter: 3, verse: 16 };
  const passage = { translation: 'im:mb', secondTranslation: null, passage: { start: verse, end: verse } };
  await orv.show.preview({ draft: { type: 'scripture', ...passage, themeId: null, advanceEverySec: null } });
  const previewed = async () => (await orv.getShow()).preview?.item;

  expect(await previewed()).toMatchObject({ missing: true });
  await orv.bible.importFile(file);
  expect(await previewed()).toMatchObject({ missing: false, title: 'John 3:16' });
});

test('a free Bible is found in the list, installed and read; without the site the list is that of before', async () => {
  const site = await openEbibleSite();
  const { desktop } = await startProgram(undefined, undefined, site.environment);
  const orv = studioPage(desktop);
  const listed = async () => {
    const { entries, offline } = await orv.bible.catalogue();
    const status = entries.filter(({ id }) => id === 'eb:spaprueba').map((entry) => `${entry.status} ${entry.languageName}`);
    return [offline ? 'old' : 'new', ...status];
  };
  site.is('away');
  expect(await listed()).toEqual(['old']);
  site.is('there');
  expect(await listed()).toEqual(['new', 'available Spanish (español)']);

  await orv.bible.install('eb:spaprueba');
  expect(await orv.bible.search('eb:spaprueba', 'Juan 3:17')).toMatchObject({ hits: [{ text: 'Otra frase de prueba' }] });
  site.is('away');
  expect(await listed()).toEqual(['old', 'installed Spanish (español)']);
});

test('a licensed passage is shown with the key of the church, reported when it goes live, and shown again without the network', async () => {
  const service = await openLicensedService();
  const first = await startProgram(undefined, undefined, { ...service.environment });
  const orv = studioPage(first.desktop);
  await expect.poll(async () => (await orv.getState()).bibles.at(-1)).toMatchObject({ abbreviation: 'TRIAL', source: 'licensed' });
  expect((await orv.getState()).apiBible).toEqual({ configured: true, hosted: false });
  const verse = { book: 'JHN', chapter: 3, verse: 16 };
  const passage = { translation: `api:${TRIAL.id}`, secondTranslation: null, passage: { start: verse, end: { ...verse, verse: 17 } } };
  const draft = { type: 'scripture', ...passage, themeId: null, advanceEverySec: null } as const;
  const live = async () => (await orv.getShow()).live?.item;

  await orv.show.preview({ draft });
  await orv.bible.search(passage.translation, 'john 3:16');
  expect(service.reports).toEqual([]);
  await orv.show.goLive();
  expect(await live()).toMatchObject({ title: 'John 3:16–17', subtitle: 'TRIAL', slides: [{ text: '16 Words of 3:16, made up' }, {}] });
  await expect.poll(() => service.reports.length).toBe(1);

  await orv.show.clear();
  service.is('away');
  await first.quit();
  const second = await startProgram(undefined, first.folder, { ...service.environment });
  const later = studioPage(second.desktop);
  await later.show.goLive({ draft });
  expect((await later.getShow()).live?.item).toMatchObject({ title: 'John 3:16–17', subtitle: 'TRIAL' });
});

test('licensed Bibles of every language come into the library, also while the list of free ones is away', async () => {
  const { environment } = await openLicensedService();
  const { desktop } = await startProgram(undefined, undefined, environment);
  const orv = studioPage(desktop);
  const online = async () => {
    const { entries, offline } = await orv.bible.catalogue();
    return [offline, ...entries.flatMap(({ status, abbreviation }) => (status === 'online' ? abbreviation : []))];
  };
  await expect.poll(online).toEqual([true, 'TRIAL', 'PRUEBA']);
});

test('a key that is pasted or removed holds at once', async () => {
  const { environment } = await openLicensedService();
  const { API_BIBLE_KEY: key, ...addresses } = environment;
  const { desktop } = await startProgram(undefined, undefined, addresses);
  const orv = studioPage(desktop);
  const licensed = async () => (await orv.getState()).bibles.filter(({ source }) => source === 'licensed').length;
  const verse = { book: 'JHN', chapter: 3, verse: 16 };
  const passage = () => orv.bible.passage(`api:${TRIAL.id}`, { start: verse, end: verse });

  await expect(passage()).rejects.toThrow('Sign in to your church');
  await orv.keys.set('apiBible', key);
  expect((await passage()).verses).toHaveLength(1);
  await expect.poll(licensed).toBe(1);
  await orv.keys.remove('apiBible');
  await expect(passage()).rejects.toThrow('Sign in to your church');
  expect(await licensed()).toBe(0);
});

test('licensed Bibles are there as soon as the operator has opened his key ring', async () => {
  const { environment } = await openLicensedService();
  const { API_BIBLE_KEY: key, ...addresses } = environment;
  const first = await startProgram(undefined, undefined, { ...addresses });
  await studioPage(first.desktop).keys.set('apiBible', key);
  await first.quit();

  const desktop = new TestDesktop([BOOTH]);
  const ring = desktop.accountKey ?? new Uint8Array();
  desktop.accountKey = null;
  await startProgram(desktop, first.folder, { ...addresses });
  const orv = studioPage(desktop);
  const licensed = async () => (await orv.getState()).bibles.filter(({ source }) => source === 'licensed').length;
  expect(await licensed()).toBe(0);
  desktop.unlock(ring);
  await expect.poll(licensed).toBe(1);
  expect((await orv.getState()).apiBible).toEqual({ configured: true, hosted: false });
});
