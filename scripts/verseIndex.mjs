// Makes the index that verses are found by when they are only quoted: `npm run verseIndex`. It takes a few minutes, and is needed again only
// when its format, its words or its Bibles change.
import { fileURLToPath } from 'node:url';
import { load } from './load.mjs';

const here = (/** @type {string} */ path) => fileURLToPath(new URL(`../resources/${path}`, import.meta.url));
const { Embedder } = await load('src/main/detection/Embedder.ts');
const { makeVerseIndex } = await load('src/main/detection/makeVerseIndex.ts');
const { writeVerseIndex } = await load('src/main/detection/verseIndex.ts');

const embedder = await Embedder.load(here('ai/all-MiniLM-L6-v2'));
const tell = (/** @type {number} */ done, /** @type {number} */ all) => console.log(`${done} of ${all} verses`);
await writeVerseIndex(here('ai/verse-index'), await makeVerseIndex(here('bibles/bibles.db'), embedder, tell));
await embedder.dispose();
