import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { beforeEach, expect, onTestFinished, test } from 'vitest';
import { inThisThread } from '../../../test/inThisThread.ts';
import { smallBible } from '../../../test/smallBible.ts';
import { TestClock } from '../../../test/TestClock.ts';
import type { Translation } from '../../shared/scripture/bibles.ts';
import type { PassageRef } from '../../shared/scripture/passages.ts';
import { parseReference } from '../../shared/scripture/references.ts';
import { BibleLibrary } from './BibleLibrary.ts';
import { BibleSearcher } from './BibleSearcher.ts';
import { BibleService, type LicensedBibles } from './BibleService.ts';
import { InstalledBibles, type Origin } from './InstalledBibles.ts';
import { makeBundledBibles } from './makeBundledBibles.ts';

const ORIGIN: Origin = { origin: 'import', source: 'a.json', catalogueId: null, termsUrl: null };
/**
 * Matthew 17:21 is left out on purpose, so that a passage can have a gap. The highest chapters are
 * 17 in Matthew and 3 in John, whatever else is absent.
 */
const WORDS = ['MAT 17:20 If ye have faith', 'MAT 17:22 And while they abode', 'JHN 3:16 For God so loved'];

let installed: InstalledBibles;
let bibles: BibleService;
beforeEach(() => {
  const folder = mkdtempSync(join(tmpdir(), 'orvella-'));
  // WEB is written first but has the later file name. The tests expect KJV before WEB, so the
  // order has to come from the names and not from the writing.
  for (const [name, bible] of Object.entries({ '2.json': smallBible('WEB', WORDS), '1.json': smallBible('KJV', WORDS) })) {
    const { meta, verses } = bible;
    writeFileSync(join(folder, name), JSON.stringify({ format: 'orvella-bible', version: 1, translation: meta, verses }));
  }
  // Has to come before the next line, since a library fails to open when its database does not
  // exist.
  makeBundledBibles(folder);
  const bundled = new BibleLibrary(join(folder, 'bibles.db'));
  installed = new InstalledBibles({ file: join(folder, 'installed.db'), clock: new TestClock() });
  bibles = new BibleService({ bundled, installed, catalogue: null, searcher: inThisThread(new BibleSearcher()) });
  onTestFinished(() => {
    // Both databases are closed before their folder is deleted, as an open file can block that on
    // some systems.
    bundled.close();
    installed.closeReader();
    rmSync(folder, { recursive: true });
  });
});

function passage(typed: string): PassageRef {
  // Takes the first passage only. Text that is no reference stops the test here, with its own
  // words in the message, instead of failing later in the service.
  const [first] = parseReference(typed) ?? [];
  if (!first) throw new Error(`${typed} is no reference`);
  return first;
}

const NIV: Translation = {
  ...{ id: 'api:niv', abbreviation: 'NIV', name: 'New', language: 'en', license: '©', source: 'licensed', offline: false },
};
/**
 * Notes each request for a passage and each report of one shown in `asked`, in one common order,
 * so a test can tell which calls reached the licensed source and which did not.
 */
function licensed(asked: string[] = []): LicensedBibles {
  return {
    translations: () => new Map([[NIV.id, NIV]]),
    list: async () => {},
    // Answers with one verse, the start of whatever was asked, and with a fixed reference. The
    // tests therefore see "Romans 8:28" only if the service words the hits itself.
    passage: async (translation, { start }) => {
      asked.push(`passage ${start.book}`);
      return { translation, reference: 'John 3:16', verses: [{ ref: start, text: 'For God so loved' }] };
    },
    shown: async (_id, { start }) => void asked.push(`shown ${start.book}`),
    reported: async () => {},
  };
}

test('built-in texts come first and win over installed ones of the same name, licensed ones come last', async () => {
  // Has the id of a built-in text but other words. Both stay in the list, and the words of the
  // passage show which one was read.
  installed.install('KJV', smallBible('KJV', ['JHN 3:16 Another text']), ORIGIN);
  installed.install('im:yor', smallBible('YOR', ['JHN 3:16 Nítorí Ọlọ́run'], { bookNames: { JHN: 'Johanu' } }), ORIGIN);
  bibles.useLicensed(licensed());

  expect(bibles.translations().map(({ id }) => id)).toEqual(['KJV', 'WEB', 'KJV', 'im:yor', 'api:niv']);
  expect((await bibles.passage('KJV', passage('john 3:16'))).verses).toMatchObject([{ text: 'For God so loved' }]);
  // An id that no source knows still gets a label: api:gone is shown as what follows the prefix.
  expect(['im:yor', 'api:niv', 'api:gone'].map((id) => bibles.label(id))).toEqual(['YOR', 'NIV', 'gone']);
  expect([null, 'im:yor', 'api:niv'].map((id) => bibles.reference(passage('john 3:16'), id))).toEqual([
    'John 3:16',
    'Johanu 3:16',
    'John 3:16',
  ]);
});

test('a passage says which of its verses the translation lacks', async () => {
  // Three verses are asked for and two are there, so exactly 17:21 is reported.
  expect(await bibles.passage('KJV', passage('matt 17:20-22'))).toMatchObject({
    reference: 'Matthew 17:20–22',
    verses: [{}, {}],
    missing: [{ book: 'MAT', chapter: 17, verse: 21 }],
  });
  expect(await bibles.passage('KJV', passage('john 3:16'))).not.toHaveProperty('missing');
  // The text has nothing of Genesis, which has far more verses than this, so the list of missing
  // ones is cut off at 201 entries.
  expect((await bibles.passage('KJV', passage('gen 1-50'))).missing).toHaveLength(201);
});

test('only the books and chapters that a translation has are offered', () => {
  expect(bibles.books('KJV').map(({ code, chapters }) => `${code} ${chapters}`)).toEqual(['MAT 17', 'JHN 3']);
  // Without a translation, and for a licensed one, there is no local coverage to go by, so all 66
  // books are offered.
  expect([bibles.books(), bibles.books('api:niv')].map((books) => books.length)).toEqual([66, 66]);
});

test('all translations are searched together, each in its own book names', async () => {
  installed.install('im:yor', smallBible('YOR', ['JHN 3:16 For Ọlọ́run so'], { bookNames: { JHN: 'Johanu' } }), ORIGIN);
  // Both words have to occur, so only John 3:16 matches. The verses of Matthew have neither of
  // them.
  const { kind, hits } = await bibles.searchAll('for so');
  expect([kind, ...hits.map(({ abbreviation, reference }) => `${abbreviation} ${reference}`)]).toEqual([
    'keyword',
    'KJV John 3:16',
    'WEB John 3:16',
    'YOR Johanu 3:16',
  ]);

  // By now the searcher has this database open from the search above. The new text is found only
  // if that reader is recognised as out of date and replaced.
  installed.install('im:two', smallBible('TWO', ['JHN 3:16 For God']), ORIGIN);
  expect((await bibles.search('im:two', 'god')).hits).toHaveLength(1);
  expect(await bibles.search('gone', 'for')).toEqual({ translation: 'gone', kind: 'keyword', hits: [] });
  expect(await bibles.searchAll(' ')).toEqual({ kind: 'keyword', hits: [] });
});

test('a reference in the words of a translation is found in it, and in all when they are searched together', async () => {
  installed.install('im:rv', smallBible('RV', ['JHN 3:16 Porque de tal manera'], { bookNames: { JHN: 'Juan' } }), ORIGIN);
  const john = passage('john 3:16');
  expect(await bibles.search('im:rv', 'Juan 3:16')).toMatchObject({ kind: 'reference', hits: [{ ref: john.start }], passages: [john] });
  // The same words are a reference in one translation and nothing in the other, because KJV has no
  // book names of its own.
  expect([bibles.parse('juan 3:16', 'im:rv'), bibles.parse('juan 3:16', 'KJV')]).toEqual([[john], null]);
  // When all are searched, a name known to one translation counts for every one, so KJV and WEB
  // answer to "Juan" too.
  expect((await bibles.searchAll('Juan 3:16')).hits.map(({ abbreviation }) => abbreviation)).toEqual(['KJV', 'WEB', 'RV']);
});

test('a search of many translations ends when there is enough to look through', async () => {
  const words = Array.from({ length: 60 }, (_, n) => `PSA 119:${n + 1} For ever`);
  // The limit of 70 is above the 60 verses of each text, so each one searched adds all 60. KJV and
  // WEB have no verse with "ever" and add none.
  for (let n = 1; n <= 5; n++) installed.install(`T${n}`, smallBible(`T${n}`, words), ORIGIN);
  const { hits } = await bibles.searchAll('for ever', 70);
  // Four times 60 is 240. After three texts, with 180 hits, the search still went on; after the
  // fourth it stopped, and T5 was not asked.
  expect([hits.length, hits.at(-1)?.translation]).toEqual([240, 'T4']);
});

test('a licensed text is searched by reference only, and a passage is reported when it goes live', async () => {
  const asked: string[] = [];
  bibles.useLicensed(licensed(asked));
  expect((await bibles.search('api:niv', 'for god')).hits).toEqual([]);
  // Words alone must not cause a request to the licensed source.
  expect(asked).toEqual([]);

  expect((await bibles.search('api:niv', 'john 3:16; rom 8:28')).hits.map(({ reference }) => reference)).toEqual([
    'John 3:16',
    'Romans 8:28',
  ]);
  expect(await bibles.chapter('api:niv', 'JHN', 3)).toHaveLength(1);
  bibles.shown('api:niv', passage('john 3:16'));
  bibles.shown('KJV', passage('john 3:16'));
  // Two passages in one reference make two requests, and a chapter is fetched as a passage as
  // well. Showing the KJV verse left no entry.
  expect(asked).toEqual(['passage JHN', 'passage ROM', 'passage JHN', 'shown JHN']);
});

test('a translation that cannot be shown says why', async () => {
  // Turns the refusal into its message. If the passage were found after all, the result would be
  // no text and the check would fail.
  const refusal = (id: string) => bibles.passage(id, passage('john 3:16')).catch((error: Error) => error.message);
  expect(await refusal('gone')).toContain('The translation "gone" is not on this computer.');
  expect(await refusal('api:niv')).toContain('This is a licensed translation');
  // With no licensed source, the second argument names the message that says why, and it replaces
  // the general one from the line before.
  bibles.useLicensed(null, 'bibleMain.hostedSignedOut');
  expect(await refusal('api:niv')).toContain('Sign in to your church');

  // KJV is unknown here just as "gone" was, but without a bundled database the message speaks of
  // the installation instead of the translation.
  const withoutBuiltIn = new BibleService({ bundled: null, installed, catalogue: null, searcher: inThisThread(new BibleSearcher()) });
  await expect(withoutBuiltIn.chapter('KJV', 'JHN', 3)).rejects.toThrow('The bundled Bibles are missing from this installation');
});
