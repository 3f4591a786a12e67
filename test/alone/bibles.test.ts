/*
 * Calls the Bible functions of a started program directly, through the object that studioPage
 * returns. One test imports a translation from a file and takes it through search and removal
 * while a timer measures how long the main loop is held up. The other looks up passages, chapters
 * and searches in the translations that are built in.
 */
import { readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { brotliDecompressSync } from 'node:zlib';
import { expect, test } from 'vitest';
import { startProgram, studioPage } from '../startProgram.ts';

const KJV = fileURLToPath(new URL('../../resources/bibles/1-KJV.json.br', import.meta.url));

/** The longest time in which the main loop did nothing else, in ms. */
function watchLoop() {
  let last = performance.now();
  let longest = 0;
  const timer = setInterval(() => {
    // The timer is due every millisecond, so a longer gap between two ticks is time in which
    // something else held the loop: work of 400 ms shows as a gap of about 400.
    longest = Math.max(longest, performance.now() - last);
    last = performance.now();
  }, 1);
  // A gap counts once a tick has followed it, so the watched work has to be awaited before this is
  // called.
  return () => {
    clearInterval(timer);
    return longest;
  };
}

test('a whole Bible is imported, read, searched and removed while the program goes on', async () => {
  const { desktop, folder } = await startProgram();
  const orv = studioPage(desktop);
  const file = join(folder, 'mine.json');
  // Each replace changes the first match alone, which renames the translation and leaves the
  // verses as they are. That is why MINE finds the same psalm as KJV below.
  writeFileSync(file, brotliDecompressSync(readFileSync(KJV)).toString().replace('"KJV"', '"MINE"').replace('King James Version', 'Mine'));

  // Started after the file is written: unpacking it synchronously would hold this very loop and be
  // counted.
  const stopWatching = watchLoop();
  const imported = await orv.bible.importFile(file);
  expect(imported).toMatchObject({ translation: { id: 'im:mine', name: 'Mine', origin: 'mine.json' }, notes: [] });
  expect((await orv.getState()).bibles.map(({ abbreviation }) => abbreviation)).toEqual(['KJV', 'WEB', 'RV1909', 'MINE']);
  // The quotation marks ask for the phrase as it stands. The Spanish RV1909 does not have it and
  // is missing from the hits.
  const { hits } = await orv.bible.searchAll('"my shepherd I shall"');
  expect(hits.map(({ abbreviation, reference }) => `${abbreviation} ${reference}`)).toEqual([
    'KJV Psalm 23:1',
    'WEB Psalm 23:1',
    'MINE Psalm 23:1',
  ]);

  await orv.bible.remove('im:mine');
  expect((await orv.getState()).bibles).toHaveLength(3);
  // Each of the two would hold it for a second.
  expect(stopWatching()).toBeLessThan(250);
});

test('scripture is looked up in the built-in translations', async () => {
  const { desktop } = await startProgram();
  const { bible } = studioPage(desktop);
  const [john] = (await bible.parse('john 3:16-17')) ?? [];
  if (!john) throw new Error('The reference was not read');
  expect(await bible.passage('RV1909', john)).toMatchObject({ reference: 'Juan 3:16–17', verses: [{}, {}] });
  expect(await bible.books('WEB')).toHaveLength(66);
  expect(await bible.chapter('KJV', 'psa', 119)).toHaveLength(176);
  // A chapter below the first gives the first: -3 becomes 1.
  expect((await bible.chapter('KJV', 'JUD', -3))[0]?.ref).toEqual({ book: 'JUD', chapter: 1, verse: 1 });
  expect((await bible.search('KJV', 'ps 117')).hits.map(({ reference }) => reference)).toEqual(['Psalm 117:1', 'Psalm 117:2']);
  // Book names are read in Spanish too, also without the accent, and come back as codes that do
  // not depend on the language.
  expect((await bible.search('RV1909', 'exodo 20:3; Juan 3:16')).hits.map(({ ref }) => ref.book)).toEqual(['EXO', 'JHN']);
  await expect(bible.passage('NIV', john)).rejects.toThrow('The translation "NIV" is not on this computer.');
});
