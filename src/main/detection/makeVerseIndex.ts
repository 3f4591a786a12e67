import SQLite from 'better-sqlite3';
import type { ParsedVerse } from '../scripture/files/parsedBible.ts';
import { contentWords } from './contentWords.ts';
import { EMBEDDING_DIM, type Embedder } from './Embedder.ts';
import type { VerseIndex } from './verseIndex.ts';
import { refKey } from './verseKeys.ts';

/** An old and a modern one: preachers quote both. */
const TRANSLATIONS = ['KJV', 'WEB'];
/** Of a component. A finer one tells verses apart no better, and makes files that cannot be packed. */
const STEP = 1 / 64;

const AT_ONCE = 1000;

interface Row extends ParsedVerse {
  translation: string;
}

/** Of the Bibles in a database. It takes minutes, and tells how far it has come. */
export async function makeVerseIndex(
  bibles: string,
  embedder: Pick<Embedder, 'embed'>,
  tell = (_done: number, _of: number) => {},
): Promise<VerseIndex> {
  const rows = readRows(bibles);
  const vectors = new Int8Array(rows.length * EMBEDDING_DIM);
  for (let done = 0; done < rows.length; done += AT_ONCE) {
    const texts = rows.slice(done, done + AT_ONCE).map(({ text }) => text);
    for (const [place, vector] of (await embedder.embed(texts)).entries()) {
      vectors.set(
        vector.map((component) => Math.round(component / STEP)),
        (done + place) * EMBEDDING_DIM,
      );
    }
    tell(done + texts.length, rows.length);
  }
  const verses = Uint32Array.from(new Set(rows.map(refKey)));
  return {
    translations: TRANSLATIONS,
    vectors,
    scales: new Float32Array(rows.length).fill(STEP),
    refs: Uint32Array.from(rows, (row) => ((TRANSLATIONS.indexOf(row.translation) << 24) | refKey(row)) >>> 0),
    verses,
    ...lexiconOf(rows, verses),
  };
}

/** In the order of the Bible, the translations of a verse beside each other. */
function readRows(bibles: string): Row[] {
  const db = new SQLite(bibles, { readonly: true });
  const read = db.prepare<[string], Row>('SELECT translation, book, chapter, verse, text FROM verses WHERE translation = ?');
  const rows = TRANSLATIONS.flatMap((translation) => read.all(translation));
  db.close();
  return rows.sort((a, b) => refKey(a) - refKey(b));
}

function lexiconOf(rows: readonly Row[], verses: Uint32Array): Pick<VerseIndex, 'lexicon' | 'lexiconOffsets' | 'lexiconVerses'> {
  const places = new Map(Array.from(verses, (key, place) => [key, place]));
  const found = new Map<string, Set<number>>();
  for (const row of rows) {
    for (const word of contentWords(row.text)) {
      const versesWithIt = found.get(word) ?? new Set();
      found.set(word, versesWithIt.add(places.get(refKey(row)) ?? 0));
    }
  }
  const lexicon = [...found.keys()].sort();
  const lists = lexicon.map((word) => [...(found.get(word) ?? [])]);
  const lexiconOffsets = new Uint32Array(lists.length + 1);
  for (const [word, list] of lists.entries()) lexiconOffsets[word + 1] = (lexiconOffsets[word] ?? 0) + list.length;
  return { lexicon, lexiconOffsets, lexiconVerses: Uint16Array.from(lists.flat()) };
}
