/*
 * Installs small Bibles into a real database file in a temporary folder and reads them back
 * through `reader()`. `install` and `remove` change the file, and the tests ask for the reader
 * anew after each change, so they also show that it follows what was written. Every test has its
 * own folder, and no database exists in it before the first install.
 */
import { existsSync, mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { beforeEach, expect, onTestFinished, test } from 'vitest';
import { smallBible } from '../../../test/smallBible.ts';
import { TestClock } from '../../../test/TestClock.ts';
import { parseReference } from '../../shared/scripture/references.ts';
import { InstalledBibles, type Origin } from './InstalledBibles.ts';

const ORIGIN: Origin = { origin: 'import', source: 'a.json', catalogueId: null, termsUrl: null };
/**
 * The verses share words on purpose: "for", "god" and the beginning "so" occur in John 3:16, John
 * 3:17 ("Son") and Romans 8:28, but only John 3:16 has them as one phrase.
 */
const KJV = smallBible('KJV', [
  'GEN 50:26 So Joseph died',
  'EXO 1:1 Now these are the names',
  'JHN 3:16 For God so loved the world',
  'JHN 3:17 For God sent not his Son',
  'JHN 15:12 That ye love one another, as I have loved you',
  'ROM 8:28 And we know that so for good, God worketh',
  'JUD 1:3 Beloved, when I gave all diligence',
]);
/**
 * Has its own name for John, which shows in the reference of a passage, while search hits keep the
 * English one.
 */
const YORUBA = smallBible('YOR', ['JHN 3:16 Nítorí Ọlọ́run fẹ́ aráyé', 'JHN 4:1 Nítorí náà'], { bookNames: { JHN: 'Johanu' } });

let file: string;
let installed: InstalledBibles;
beforeEach(() => {
  const folder = mkdtempSync(join(tmpdir(), 'orvella-'));
  file = join(folder, 'bibles', 'installed.db');
  installed = new InstalledBibles({ file, clock: new TestClock() });
  // The reader goes first, because some systems refuse to delete a database file that is still
  // open.
  onTestFinished(() => {
    installed.closeReader();
    rmSync(folder, { recursive: true });
  });
});

/** "kind: the references found" */
function found(id: string, typed: string, limit?: number): string {
  // Where nothing is installed there is no reader, which reads as "none: " and so differs from a
  // search without hits.
  const { kind, hits } = installed.reader()?.search(id, typed, limit) ?? { kind: 'none', hits: [] };
  return `${kind}: ${hits.map(({ reference }) => reference).join(', ')}`;
}

test('where nothing was ever installed, nothing is listed and no file is made', () => {
  expect([installed.list(), installed.translations(), installed.reader()]).toEqual([[], [], null]);
  expect(existsSync(file)).toBe(false);
});

// A reference that matches no verse, such as John 2 here, ends as a keyword search without hits,
// and so does text without any letters. Jude has one chapter, so "jude 3" means its third verse.
test.each([
  ['john 3:16', 'reference: John 3:16'],
  ['john 3; jude 3', 'reference: John 3:16, John 3:17, Jude 3'],
  ['john 2', 'keyword: '],
  ['for god so', 'keyword: John 3:16, John 3:17, Romans 8:28'],
  ['"for god so"', 'keyword: John 3:16'],
  ['LOVED one', 'keyword: John 15:12'],
  ['!?', 'keyword: '],
])('typing %s finds %s', (typed, hits) => {
  installed.install('KJV', KJV, ORIGIN);
  expect(found('KJV', typed)).toBe(hits);
});

test('a word is found with its accents and without them, in its own translation only', () => {
  installed.install('KJV', KJV, ORIGIN);
  installed.install('YOR', YORUBA, ORIGIN);
  // Typed with accents, without them, with the accents as separate characters, and as the
  // capitalised beginning of the word.
  for (const typed of ['Ọlọ́run', 'olorun', 'Ọlọ́run'.normalize('NFD'), 'OLORU']) expect(found('YOR', typed)).toBe('keyword: John 3:16');
  expect(found('KJV', 'olorun')).toBe('keyword: ');
});

test('a text is gone when it is removed, and can be installed again', () => {
  installed.install('KJV', KJV, ORIGIN);
  installed.install('YOR', YORUBA, ORIGIN);
  expect(() => installed.install('YOR', YORUBA, ORIGIN)).toThrow('exists:YOR');

  installed.remove('KJV');
  expect(installed.translations().map(({ id }) => id)).toEqual(['YOR']);
  // YOR is still installed, so there is a reader and the call really throws; with no text left,
  // `?.` would skip it.
  expect(() => installed.reader()?.search('KJV', 'god')).toThrow('The translation "KJV" is not on this computer.');

  // The first four verses end with John 3:17. Romans 8:28 also has "God", so it would turn up here
  // if the removal had left anything of the first install in the index.
  installed.install('KJV', { ...KJV, verses: KJV.verses.slice(0, 4) }, ORIGIN);
  expect(found('KJV', 'god')).toBe('keyword: John 3:16, John 3:17');
  // John 4:1 comes before 3:16, so keyword hits do not follow the order of the canon.
  expect(found('YOR', 'nitori')).toBe('keyword: John 4:1, John 3:16');

  for (const id of ['KJV', 'YOR']) installed.remove(id);
  expect([installed.list(), installed.reader()]).toEqual([[], null]);
});

test('a text that cannot be stored whole is not stored at all', () => {
  installed.install('YOR', YORUBA, ORIGIN);
  // The same verse twice makes the install fail after another text is already stored, which must
  // stay as it was.
  const broken = smallBible('KJV', ['JHN 3:16 For God', 'JHN 3:16 For God']);
  expect(() => installed.install('KJV', broken, ORIGIN)).toThrow();
  expect(installed.list()).toHaveLength(1);
  expect(found('YOR', 'for')).toBe('keyword: ');
});

test('the thirtieth text is searched like the first', () => {
  // Text number n holds only John 3:n, so the verse of a hit tells which text it came from.
  for (let n = 1; n <= 30; n++) installed.install(`T${n}`, smallBible(`T${n}`, [`JHN 3:${n} For God`]), ORIGIN);
  expect([found('T1', 'god'), found('T30', 'god')]).toEqual(['keyword: John 3:1', 'keyword: John 3:30']);
  installed.remove('T30');
  installed.install('T30', smallBible('T30', ['JHN 3:30 He must increase']), ORIGIN);
  expect([found('T30', 'god'), found('T30', 'he')]).toEqual(['keyword: ', 'keyword: John 3:30']);
});

test('passages are read in the order of the canon, in the words of their translation', () => {
  installed.install('KJV', KJV, ORIGIN);
  installed.install('YOR', YORUBA, ORIGIN);
  const bible = installed.reader();
  const [john] = parseReference('john 3:16-4:1') ?? [];
  if (!bible || !john) throw new Error('There is nothing to read');

  // Runs from Genesis 50:1 to John 3:16, so John 3:17 is out. By the alphabet EXO would come
  // before GEN; the expected order is that of the canon.
  const over = { start: { book: 'GEN', chapter: 50, verse: 1 }, end: { book: 'JHN', chapter: 3, verse: 16 } };
  expect(bible.passage('KJV', over).verses.map(({ ref }) => ref.book)).toEqual(['GEN', 'EXO', 'JHN']);
  expect(bible.passage('YOR', john)).toMatchObject({ reference: 'Johanu 3:16–4:1', verses: [{}, {}] });
  // There is a row for each verse that either text has, with null where one lacks it: 3:17 is only
  // in KJV, 4:1 only in YOR.
  expect(bible.sideBySide('KJV', 'YOR', john)).toEqual({
    reference: 'John 3:16–4:1',
    translations: ['KJV', 'YOR'],
    rows: [
      { ref: john.start, texts: ['For God so loved the world', 'Nítorí Ọlọ́run fẹ́ aráyé'] },
      { ref: { book: 'JHN', chapter: 3, verse: 17 }, texts: ['For God sent not his Son', null] },
      { ref: john.end, texts: [null, 'Nítorí náà'] },
    ],
  });
});
