/*
 * Builds a real index on disk from two tiny translations, then loads and searches it through
 * `VerseMatcher`. A simple letter-based embedding replaces a language model, so the nearest verse
 * is predictable. The tests share one temporary folder, which is filled anew before each of them.
 */
import { mkdtempSync, rmSync, truncateSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import SQLite from 'better-sqlite3';
import { afterAll, beforeEach, expect, test } from 'vitest';
import { smallBible } from '../../../test/smallBible.ts';
import { addTranslation, createTables } from '../scripture/bibleTables.ts';
import { EMBEDDING_DIM } from './Embedder.ts';
import { makeVerseIndex } from './makeVerseIndex.ts';
import { VerseMatcher } from './VerseMatcher.ts';
import { writeVerseIndex } from './verseIndex.ts';

const folder = mkdtempSync(join(tmpdir(), 'orvella-'));
afterAll(() => rmSync(folder, { recursive: true }));

/** Texts with the same letters mean the same to it. */
const byLetters = {
  embed: async (texts: readonly string[]) =>
    texts.map((text) => {
      const vector = new Float32Array(EMBEDDING_DIM).fill(-0.01);
      for (const letter of text.toLowerCase()) vector[letter.charCodeAt(0) % EMBEDDING_DIM] = 1;
      // Scaled to length 1, so that a product of two vectors measures only their direction.
      const length = Math.hypot(...vector);
      return vector.map((component) => component / length);
    }),
};

// The broken cases below damage files in the shared folder; writing the whole index again undoes
// that for the next test.
beforeEach(async () => {
  const bibles = join(folder, 'bibles.db');
  rmSync(bibles, { force: true });
  const db = new SQLite(bibles);
  createTables(db);
  addTranslation(db, 'KJV', smallBible('KJV', ['PSA 117:2 Praise ye the LORD.', 'JHN 11:35 Jesus wept.', 'JHN 14:6 I am the way.']));
  addTranslation(db, 'WEB', smallBible('WEB', ['JHN 11:35 Jesus cried.']));
  db.close();
  await writeVerseIndex(folder, await makeVerseIndex(bibles, byLetters));
});

test('each translation of a verse is found, and the nearest one is told', async () => {
  const matcher = await VerseMatcher.load(folder, byLetters);
  // John 11:35 stands in both translations: four rows, but three different verses.
  expect(matcher.size).toEqual({ rows: 4, verses: 3, translations: ['KJV', 'WEB'] });
  const [first, ...others] = await matcher.search('Jesus cried', 2);
  expect(first).toMatchObject({ ref: { book: 'JHN', chapter: 11, verse: 35 }, translation: 'WEB', lexical: expect.closeTo(1) });
  expect(others).toHaveLength(1);
});

// Four scales take 16 bytes. Cut to 6, the file no longer holds whole 4-byte numbers; cut to 12,
// it holds three for four rows. The 12 bytes for `verses.u32` make three keys, as many as the
// manifest counts, so the length checks of `readVerseIndex` cannot catch them.
test.each([
  ['manifest.json', '{}', 'was built by another version'],
  ['manifest.json', 'rubbish', 'is missing'],
  ['scales.f32', 6, 'scales.f32 is damaged'],
  ['scales.f32', 12, 'is incomplete'],
  ['verses.u32', '\0\0\0\0\0\0\0\0\0\0\0\0', 'is inconsistent'],
])('an index with a broken %s is not used', async (file, content, reason) => {
  // Text replaces the file; a number is the count of bytes that remain.
  if (typeof content === 'string') writeFileSync(join(folder, file), content);
  else truncateSync(join(folder, file), content);
  await expect(VerseMatcher.load(folder, byLetters)).rejects.toThrow(reason);
});
