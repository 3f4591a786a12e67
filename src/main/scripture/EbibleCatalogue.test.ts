/*
 * Runs `EbibleCatalogue` against a temporary folder, a clock moved by hand and a fetch that
 * answers from `answer`, so nothing goes over the network. Each call of `open` makes a new
 * catalogue over the same file, which therefore knows only what an earlier one kept on disk. Tests
 * change `answer` or pass time between loads and read the outcome through `ids`, or through
 * `entries` for what the library lists.
 */
import { mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { beforeEach, expect, onTestFinished, test } from 'vitest';
import { ebibleList, ebibleRow } from '../../../test/ebibleList.ts';
import { TestClock } from '../../../test/TestClock.ts';
import type { Translation } from '../../shared/scripture/bibles.ts';
import { EbibleCatalogue } from './EbibleCatalogue.ts';

const HOUR_MS = 60 * 60 * 1000;
const LIST = ebibleList([ebibleRow('spaPdT')]);

let folder: string;
let clock: TestClock;
/** What the site answers, each time; null is a site that cannot be reached. */
let answer: string | null;
/**
 * One signal for each request, so its length counts the requests and its items show whether one
 * was given up.
 */
let asked: AbortSignal[];

beforeEach(() => {
  folder = mkdtempSync(join(tmpdir(), 'orvella-'));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  clock = new TestClock();
  // Freshness compares this clock with the modification time of the list file, which the file
  // system takes from real time. If the two were days apart, a list kept a moment ago would count
  // as stale.
  clock.pass(Date.now());
  answer = LIST;
  asked = [];
});

/** As after a start of the program. */
const open = (fetchText?: (signal: AbortSignal) => Promise<string>) =>
  new EbibleCatalogue({
    ...{ site: 'https://ebible.test/Scriptures/', file: join(folder, 'bibles/list.csv'), clock, log: { warn() {} } },
    // A wrong address throws inside the catalogue's own `try`, so it surfaces as an offline answer
    // and not as this failed expectation.
    fetchText: async (url, signal) => {
      expect(url).toBe('https://ebible.test/Scriptures/translations.csv');
      asked.push(signal);
      if (fetchText) return fetchText(signal);
      if (answer === null) throw new Error('No connection');
      return answer;
    },
  });

/**
 * Without any rows the result is the bare word, "old" or "new", with no space after it.
 */
const ids = async (catalogue: EbibleCatalogue) => {
  const { rows, offline } = await catalogue.load();
  return [offline ? 'old' : 'new', ...rows.map(({ id }) => id)].join(' ');
};

test('the list is read once a day, and the one from before stays when the site is away', async () => {
  const catalogue = open();
  // The second call comes while the first is pending and shares its promise. Later the same
  // catalogue finds its file fresh, and a new one reads its rows from that file, so four loads
  // make one request.
  expect(await Promise.all([ids(catalogue), ids(catalogue)])).toEqual(['new spaPdT', 'new spaPdT']);
  expect([await ids(catalogue), await ids(open())]).toEqual(['new spaPdT', 'new spaPdT']);
  expect(asked).toHaveLength(1);

  clock.pass(25 * HOUR_MS);
  answer = null;
  // The first catalogue still has its rows in memory, the new one takes them from the file; both
  // are past the 24 hours and fail to fetch.
  expect([await ids(catalogue), await ids(open())]).toEqual(['old spaPdT', 'old spaPdT']);
  answer = ebibleList([ebibleRow('fraLSG')]);
  // A fetched list replaces the rows as a whole, so an id that it lacks is no longer found.
  expect([await ids(catalogue), catalogue.row('spaPdT')]).toEqual(['new fraLSG', null]);
});

// Whether a page cannot be parsed or gives no rows, the fetch ends before the file is written.
test.each([
  ['a page of the network that wants a login', '<html>Welcome, guest</html>'],
  ['a list without its columns', 'translationId,title\nspaPdT,Biblia\n'],
  ['an empty list', ebibleList([])],
])('%s does not replace the list', async (_title, page) => {
  await open().load();
  clock.pass(25 * HOUR_MS);
  answer = page;
  expect(await ids(open())).toBe('old spaPdT');
  expect(readFileSync(join(folder, 'bibles/list.csv'), 'utf8')).toBe(LIST);
});

test('without any list the library opens all the same, and a damaged one is read anew', async () => {
  answer = null;
  expect(await ids(open())).toBe('old');
  answer = LIST;
  await open().load();
  // The damaged file is only just written, but its age counts only once rows were read from it, so
  // the site is asked.
  writeFileSync(join(folder, 'bibles/list.csv'), 'damaged');
  expect(await ids(open())).toBe('new spaPdT');
});

test('a site that says nothing is given up after 15 seconds', async () => {
  const catalogue = open((signal) => new Promise((_, fail) => signal.addEventListener('abort', () => fail(signal.reason))));
  const loading = ids(catalogue);
  // The stored list is looked for before the request starts. Time passed earlier would not count
  // towards the limit of 15,000 ms, which 14,999 and 1 then reach exactly.
  await expect.poll(() => asked.length).toBe(1);
  clock.pass(14_999);
  expect(asked[0]?.aborted).toBe(false);
  clock.pass(1);
  expect(await loading).toBe('old');
});

const translation = (id: string, source: Translation['source'], abbreviation = id): Translation => ({
  ...{ id, abbreviation, name: `The ${abbreviation}`, language: 'en', license: 'Free', source, offline: source !== 'licensed' },
});

async function entries(usable: Translation[], downloaded: string[] = []) {
  const catalogue = open();
  await catalogue.load();
  return catalogue.entries(usable, new Set(downloaded));
}

test('each text stands in the library once, with the way in which it can be had', async () => {
  // Left out of the result are `closed`, `away`, `capitals` with its first flag spelled TRUE, and
  // `gospel` with 999 verses, while `portions` with 500 + 500 stays. `eng-kjv` gives way to the
  // built-in KJV, and `engwmb` appears only as the installed text.
  answer = ebibleList([
    ...['eng-kjv', 'eng-asv', 'fraLSG', 'engwmb', 'capitals'].map((id) => ebibleRow(id)),
    ebibleRow('closed', { redistributable: false }),
    ebibleRow('away', { downloadable: false }),
    ebibleRow('gospel', { nt: 999 }),
    ebibleRow('portions', { ot: 500, nt: 500 }),
  ]).replace(/(?<=,capitals,.*)True/, 'TRUE');
  const usable = [
    translation('KJV', 'bundled'),
    translation('eb:engwmb', 'installed', 'WMB'),
    translation('im:esv', 'installed', 'esv'),
    translation('api:78a9', 'licensed', 'NIV'),
  ];
  const listed = (await entries(usable, ['engwmb'])).map(({ id, abbreviation, status, source, removable }) =>
    [id, abbreviation, status, source, removable && 'removable'].filter(Boolean).join(' '),
  );
  // Usable texts come first in the order given, then those to download, then those that need a
  // publisher's licence.
  expect(listed).toEqual([
    'KJV KJV installed bundled',
    'eb:engwmb WMB installed ebible removable',
    'im:esv esv installed import removable',
    'api:78a9 NIV online licensed',
    // Its text is not among the built-in ones, and the preacher calls it LSG.
    'eb:eng-asv ASV available ebible',
    'eb:fraLSG LSG available ebible',
    'eb:portions PORTIONS available ebible',
    ...['NKJV', 'NLT', 'NASB', 'CSB', 'AMP', 'MSG', 'RVR60'].map((name) => `lic:${name} ${name} licence publisher`),
  ]);
});

test('a text to download tells its language, its terms and what it holds', async () => {
  // The quotes and the comma in the title must survive the CSV format of the list.
  const own = { languageCode: 'spa', languageName: 'español', languageNameInEnglish: 'Spanish', title: 'La "Santa" Biblia, 1865' };
  answer = ebibleList([ebibleRow('spavbl', { ...own, copyright: '', description: 'Versión libre', ot: 23145 })]);
  const [entry] = await entries([]);
  expect(entry).toEqual({
    ...{ id: 'eb:spavbl', abbreviation: 'SPAVBL', name: 'La "Santa" Biblia, 1865', language: 'spa', languageName: 'Spanish (español)' },
    ...{ license: 'eBible.org: redistributable', status: 'available', source: 'ebible', edition: 'Versión libre', removable: false },
    ...{ coverage: { ot: 23145, nt: 7957 }, termsUrl: 'https://ebible.test/find/details.php?id=spavbl' },
  });
});
