/*
 * Times Resolver on a long song, 60 verses and a deck of 500 slides, and fitSong on 100 songs.
 * Each has a plain counterpart that fetches or cuts raw text without the program's own work. The
 * church stores the song and the deck first, then a bare SQLite connection reads their rows from
 * its file, so the puts must come before the measurements.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import SQLite from 'better-sqlite3';
import { systemClock } from '../src/main/base/clock.ts';
import { Resolver } from '../src/main/show/Resolver.ts';
import { cleanItem } from '../src/shared/library/cleanItem.ts';
import { cleanSong } from '../src/shared/library/cleanSong.ts';
import { cleanPresentation } from '../src/shared/library/presentations.ts';
import { DEFAULT_THEME_DEF } from '../src/shared/library/themes.ts';
import { fitSong } from '../src/shared/show/fitText.ts';
import { openChurch } from '../test/church.ts';
import { once } from './compare.ts';

const folder = mkdtempSync(join(tmpdir(), 'orvella-bench-'));
const church = await openChurch(folder, systemClock);
const resolver = new Resolver({ ...church, templateFor: () => null });
/**
 * A second connection to the file that the church has open; read-only, so it cannot alter what is
 * measured.
 */
const library = new SQLite(join(folder, 'library/orvella.db'), { readonly: true });
const bibles = new SQLite('resources/bibles/bibles.db', { readonly: true });
const stored = library.prepare<[string], string>('SELECT content FROM slides WHERE owner_id = ? ORDER BY position').pluck();

const words = 'Amazing grace, how sweet the sound that saved a wretch like me, I once was lost but now am found, was blind, but now I see';
const labels = Array.from({ length: 8 }, (_, place) => `Verse ${place}`);
/**
 * Each section has a blank line in its text, which makes two pages, and the arrangement runs
 * through the eight labels twice: 16 times 2 gives the 32 pages of the first measurement.
 */
const song = {
  ...cleanSong({
    title: 'Long',
    sections: labels.map((label) => ({ label, text: `${words}\n${words}\n\n${words}`, chords: `[G]${words}\n${words}\n\n${words}` })),
    arrangement: [...labels, ...labels],
  }),
  id: 'long',
};
church.songs.put(song);

const text = { type: 'text', text: words };
const slides = Array.from({ length: 500 }, () => ({ elements: [text, text, { type: 'image', mediaId: 'lake' }] }));
church.presentations.put({ ...cleanPresentation({ title: 'Deck', slides }, () => crypto.randomUUID()), id: 'deck', source: 'pptx' });

// Wanted: less than 2 ms.
await once(
  'song of 32 pages',
  () => resolver.resolve(cleanItem({ type: 'song', refId: 'long' })),
  () => stored.all('long').map((content) => JSON.parse(content)),
);

// Less than 20 ms.
const verse = (number: number) => ({ book: 'PSA', chapter: 119, verse: number });
const passage = { type: 'scripture', translation: 'KJV', passage: { start: verse(1), end: verse(60) } };
const verses = bibles.prepare("SELECT text FROM verses WHERE translation = 'KJV' AND book = 'PSA' AND chapter = 119 AND verse <= 60");
// With null the item names no second translation, while the plain query stays the same KJV read in
// both rounds.
for (const secondTranslation of [null, 'WEB']) {
  await once(
    `60 verses in ${secondTranslation ? 'two translations' : 'one translation'}`,
    () => resolver.resolve(cleanItem({ ...passage, secondTranslation })),
    () => verses.all(),
  );
}

// Less than 50 ms.
await once(
  'deck of 500 slides',
  () => resolver.resolve(cleanItem({ type: 'presentation', refId: 'deck' })),
  () => stored.all('deck').map((content) => JSON.parse(content)),
);

// Less than a second.
const hundred = Array.from({ length: 100 }, () => song);
// The plain way only breaks the text at a space or a line end after at most 40 characters, and
// knows nothing of the theme.
await once(
  'fit 100 songs',
  () => hundred.map((one) => fitSong(one, DEFAULT_THEME_DEF)),
  () => hundred.map(({ sections }) => sections.map((section) => section.text.match(/.{1,40}(?: |$)/gm))),
);

library.close();
bibles.close();
church.close();
rmSync(folder, { recursive: true });
