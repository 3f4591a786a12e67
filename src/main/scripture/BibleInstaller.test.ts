/*
 * Runs the installer with its real writer, database reader and catalogue, but with a fixed list
 * and an in-memory site in place of the network. Every test starts with a new temporary folder, in
 * which the writer and the reader share one database file. A test calls the installer, then looks
 * at the result from outside: the promise it got, the tasks that were reported, and what the
 * reader finds in the database. Failing cases also check that no text stayed behind.
 */
import { mkdtempSync, rmSync, truncateSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { beforeEach, expect, onTestFinished, test } from 'vitest';
import { ebibleList, ebibleRow } from '../../../test/ebibleList.ts';
import { inThisThread } from '../../../test/inThisThread.ts';
import { TestClock } from '../../../test/TestClock.ts';
import { zip } from '../../../test/zip.ts';
import { failure } from '../../i18n/said.ts';
import type { BibleTask, Translation } from '../../shared/scripture/bibles.ts';
import { BibleInstaller } from './BibleInstaller.ts';
import { BibleWriter } from './BibleWriter.ts';
import { EbibleCatalogue } from './EbibleCatalogue.ts';
import { InstalledBibles } from './InstalledBibles.ts';

/**
 * Stands for the texts that come with the app. It is listed as a translation but not as an
 * installed one, so it can cause a clash and cannot be removed.
 */
const BUILT_IN: Translation = {
  ...{ id: 'KJV', abbreviation: 'KJV', name: 'King James Version', language: 'en', license: 'Free', source: 'bundled', offline: true },
};
const LIST = ebibleList([
  ebibleRow('yorBMY', { languageCode: 'yor', title: 'Bíbélì Mímọ́', copyright: '© Biblica' }),
  ...['eng-kjv', 'eng-asv'].map((id) => ebibleRow(id)),
  ebibleRow('closed', { redistributable: false }),
]);
const VPL = '<vpl><v b="JHN" c="3" v="16">Nítorí Ọlọ́run fẹ́ aráyé</v></vpl>';

let folder: string;
let installed: InstalledBibles;
let installer: BibleInstaller;
/** What the site has, by the end of the address. */
let site: Record<string, Buffer>;
/** The stages of the tasks as the studio saw them. */
let seen: string[];

beforeEach(() => {
  // Nothing is shared between tests, since the folder, and with it the database and the
  // catalogue's list, is new for each one.
  folder = mkdtempSync(join(tmpdir(), 'orvella-'));
  const clock = new TestClock();
  const file = join(folder, 'installed.db');
  installed = new InstalledBibles({ file, clock });
  seen = [];
  // The download below looks here at the moment it is called, so a test may delete, replace or
  // damage an archive after the installer has been built.
  site = {
    'yorBMY_vpl.zip': zip({ 'readme.txt': 'Hello', 'yorBMY_vpl.xml': VPL }),
    'yorBMY_usfx.zip': zip({ 'BookNames.xml': '<book code="JHN" short="Johanu"/>' }),
  };
  installer = new BibleInstaller({
    file,
    catalogue: new EbibleCatalogue({
      ...{ site: 'https://ebible.test/Scriptures/', file: join(folder, 'list.csv'), clock, log: console },
      fetchText: async () => LIST,
    }),
    // Put together again on each call. The installer looks for a text here straight after writing
    // it, and a list made once would not hold it.
    translations: () => [BUILT_IN, ...installed.translations()],
    installed: () => installed.list(),
    startWriter: () => inThisThread(new BibleWriter(clock)),
    download: async (url, onProgress) => {
      // Only the last part of the address counts: one that ends in /yorBMY_vpl.zip finds the key
      // yorBMY_vpl.zip.
      const archive = site[url.split('/').at(-1) ?? ''];
      if (!archive) throw failure('bibleMain.downloadOffline', { host: new URL(url).host });
      onProgress?.(0.5);
      return archive;
    },
    onTextsChanged: () => installed.closeReader(),
    // One entry per change, holding all tasks of that moment. With no task left the joined text is
    // empty, which is how the end of a download shows in `seen`.
    onTasksChanged: () => seen.push(installer.tasksNow().map(inWords).join()),
  });
  onTestFinished(() => {
    // The reader goes first, because some systems refuse to delete a file that is still open.
    installed.closeReader();
    rmSync(folder, { recursive: true });
  });
});

const inWords = ({ label, stage, progress, error }: BibleTask) => `${label} ${stage} ${progress}${error ? `: ${error}` : ''}`;

function bibleFile(name: string, abbreviation: string, text = 'For God'): string {
  const translation = { abbreviation, name: 'My Bible', language: 'en', license: 'Free', source: 'The author' };
  const path = join(folder, name);
  writeFileSync(
    path,
    JSON.stringify({ format: 'orvella-bible', version: 1, translation, verses: [{ book: 'JHN', chapter: 3, verse: 16, text }] }),
  );
  return path;
}

test('a double click imports once, and the text can be read at once', async () => {
  const path = bibleFile('mine.json', 'My  Bible');
  // The second call comes before the first has settled and has the same path, so both get one
  // promise. That is why the results are compared by identity.
  const [first, second] = await Promise.all([installer.importFile(path), installer.importFile(path)]);

  expect(first).toBe(second);
  // The two spaces count as one: the abbreviation becomes "My Bible", and the id is that in lower
  // case with a hyphen for the space.
  expect(first.translation).toMatchObject({ id: 'im:my-bible', abbreviation: 'My Bible', origin: 'The author (mine.json)' });
  expect(installed.reader()?.chapter('im:my-bible', 'JHN', 3)).toHaveLength(1);
});

test('of two files of one translation at the same time one is refused', async () => {
  // Two paths are two imports, so they are not joined. They write one after the other, and
  // whichever comes second finds MB already among the translations.
  const imports = await Promise.allSettled(['a.json', 'b.json'].map((name) => installer.importFile(bibleFile(name, 'MB'))));
  const refusals = imports.flatMap((one) => (one.status === 'rejected' ? String(one.reason) : []));
  expect(refusals).toEqual([expect.stringContaining('A translation called MB is already here (My Bible).')]);
  expect(installed.list()).toHaveLength(1);
});

// The files are given as functions because the folder exists only once the setup has run, which is
// after this table is built.
test.each([
  ['is called like a built-in one', () => bibleFile('a.json', 'kjv'), 'A translation called kjv is already here (King James Version).'],
  ['has no words', () => bibleFile('a.json', 'MB', ' '), 'a.json has no verses this app can read.'],
  ['is gone', () => join(folder, 'a.json'), 'a.json could not be opened.'],
  ['is a folder', () => folder, 'could not be opened.'],
  ['is larger than any Bible', () => hugeFile(), 'huge.xml is too large for a Bible file.'],
])('a file that %s leaves nothing behind', async (_title, path, problem) => {
  await expect(installer.importFile(path())).rejects.toThrow(problem);
  expect(installed.list()).toEqual([]);
});

function hugeFile(): string {
  const path = join(folder, 'huge.xml');
  writeFileSync(path, '');
  // Stretches the empty file to 83,886,081 bytes without writing them, one more than the
  // 83,886,080 that an import may have. The size is checked before anything is read.
  truncateSync(path, 80 * 1024 * 1024 + 1);
  return path;
}

test('a download shows how far it is, and a second click joins it', async () => {
  const [first, second] = await Promise.all([installer.install('eb:yorBMY'), installer.install('eb:yorBMY')]);

  expect(first).toBe(second);
  expect(first).toMatchObject({ id: 'eb:yorBMY', abbreviation: 'YORBMY', license: '© Biblica', origin: 'eBible.org' });
  expect(installed.reader()?.bookNames('eb:yorBMY')).toEqual({ JHN: 'Johanu' });
  const label = 'YORBMY · Bíbélì Mímọ́';
  // The first entry is the task being listed, the second the one report of the download, and the
  // last the empty list. Fetching the book names adds no entry, since it is given no progress
  // callback.
  expect(seen).toEqual([`${label} download 0`, `${label} download 0.5`, `${label} install 1`, '']);
  expect(installed.list()).toMatchObject([
    { catalogueId: 'yorBMY', termsUrl: 'https://ebible.test/find/details.php?id=yorBMY', verseCount: 1 },
  ]);
});

test.each([
  ['cannot be reached', () => delete site['yorBMY_vpl.zip'], 'Could not reach ebible.test.'],
  [
    'holds no Bible',
    () => Object.assign(site, { 'yorBMY_vpl.zip': zip({ 'a.txt': '' }) }),
    'The download was not a Bible this app can read.',
  ],
  [
    'holds no verse',
    () => Object.assign(site, { 'yorBMY_vpl.zip': zip({ 'a_vpl.xml': '<vpl></vpl>' }) }),
    'Bíbélì Mímọ́ has no verses this app can read.',
  ],
  ['is damaged', () => site['yorBMY_vpl.zip']?.write('x', 90), 'The download was not a Bible this app can read.'],
])('a download that %s stays listed until it has worked', async (_title, spoil, problem) => {
  // Made before the damage is done and with an archive of its own: one case writes into the old
  // buffer, and a copy that shared it would be damaged too.
  const whole = { ...site, 'yorBMY_vpl.zip': zip({ 'a_vpl.xml': VPL }) };
  // From here on the book names cannot be fetched. The retry below works all the same, since a
  // text is installed without them.
  delete site['yorBMY_usfx.zip'];
  spoil();
  await expect(installer.install('eb:yorBMY')).rejects.toThrow(problem);
  expect(installer.tasksNow()).toMatchObject([{ stage: 'failed', error: expect.stringContaining(problem) }]);
  expect(installed.list()).toEqual([]);

  site = whole;
  // The new attempt takes the place of the failed task, as both have the same id, and success then
  // removes it from the list.
  await installer.install('eb:yorBMY');
  expect(installer.tasksNow()).toEqual([]);
});

// The first has another prefix, the second may not be passed on, the third is not in the list and
// the fourth is built in. The last passes all these checks and fails only because the site has no
// archive for it.
test.each([
  ['lic:NIV', 'This translation cannot be downloaded'],
  ['eb:closed', 'This translation cannot be downloaded'],
  ['eb:unknown', 'This translation cannot be downloaded'],
  ['eb:eng-kjv', 'This text is already built in, as KJV.'],
  // Its text is not among the built-in ones of this computer.
  ['eb:eng-asv', 'Could not reach ebible.test.'],
])('%s is refused: %s', async (id, problem) => {
  await expect(installer.install(id)).rejects.toThrow(problem);
});

test('only what was installed can be removed', async () => {
  const { translation } = await installer.importFile(bibleFile('a.json', 'MB'));
  await expect(installer.remove('KJV')).rejects.toThrow('Only translations downloaded or imported');
  // The record is looked up before the text is deleted, so it still tells what was there.
  expect(await installer.remove(translation.id)).toMatchObject({ abbreviation: 'MB', bookCount: 1 });
  expect(installed.list()).toEqual([]);
});
