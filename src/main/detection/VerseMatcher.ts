import { join } from 'node:path';
import { failure } from '../../i18n/said.ts';
import { contentWords } from './contentWords.ts';
import { EMBEDDING_DIM, Embedder } from './Embedder.ts';
import { type MatchedVerses, matchedVerses, type RankedWindow } from './matchedVerses.ts';
import { textWindows } from './textWindows.ts';
import type { MatcherHit } from './VerseFinder.ts';
import { readVerseIndex, type VerseIndex } from './verseIndex.ts';
import { verseRef } from './verseKeys.ts';

/** What all words in common add to the likeness of the meaning. */
const LEXICAL_WEIGHT = 0.15;
/** So many verses with the most words in common are compared exactly, whatever they mean. */
const LEXICAL_VERSES = 100;
/** At least so many rows, those with the likest signs, are compared exactly. */
const COARSE_ROWS = 2000;
/** The hits of a window: the best one, and those that may fit nearly as well. */
const RIVALS = 6;
/** The signs of a row's components, a bit each. */
const WORDS_PER_ROW = EMBEDDING_DIM / 32;

/** How many bits each number of 16 bits has. */
const BIT_COUNTS = Uint8Array.from({ length: 65_536 }, (_, number) => number.toString(2).replaceAll('0', '').length);

/** The verses that are compared exactly with a text, and which share of its words each has. */
interface Candidates {
  verses: number[];
  lexical: number[];
}

/** From the folder of the models that came with the program. */
export async function loadVerseMatcher(aiDir: string): Promise<VerseMatcher> {
  const embedder = await Embedder.load(join(aiDir, 'all-MiniLM-L6-v2'));
  return VerseMatcher.load(join(aiDir, 'verse-index'), embedder);
}

/** Finds the verses whose words mean the same as what was said. */
export class VerseMatcher {
  readonly #embedder: Pick<Embedder, 'embed'>;
  readonly #index: VerseIndex;
  /** Of each row: the place of its verse. */
  readonly #verseOf: Uint16Array;
  /** The rows of all verses, one verse after the other, and where those of each begin. */
  readonly #rows: Uint32Array;
  readonly #rowsOf: Uint32Array;
  readonly #signs: Uint32Array;
  readonly #words: ReadonlyMap<string, number>;
  /** How much each word tells: the rarer, the more. */
  readonly #weights: readonly number[];
  readonly #unknownWeight: number;
  // For one ranking at a time, which never waits.
  readonly #distances: Uint16Array;
  readonly #lexical: Float32Array;
  readonly #marks: Uint32Array;
  #generation = 0;

  private constructor(index: VerseIndex, verseOf: Uint16Array, embedder: Pick<Embedder, 'embed'>) {
    const { refs, verses, vectors, lexicon, lexiconOffsets } = index;
    this.#embedder = embedder;
    this.#index = index;
    this.#verseOf = verseOf;
    this.#rowsOf = new Uint32Array(verses.length + 1);
    for (const verse of verseOf) this.#rowsOf[verse + 1] = (this.#rowsOf[verse + 1] ?? 0) + 1;
    for (let verse = 0; verse < verses.length; verse++)
      this.#rowsOf[verse + 1] = (this.#rowsOf[verse + 1] ?? 0) + (this.#rowsOf[verse] ?? 0);
    this.#rows = new Uint32Array(refs.length);
    const next = this.#rowsOf.slice();
    for (const [row, verse] of verseOf.entries()) {
      this.#rows[next[verse] ?? 0] = row;
      next[verse] = (next[verse] ?? 0) + 1;
    }
    this.#signs = signsOf(vectors);
    this.#words = new Map(lexicon.map((word, number) => [word, number]));
    const weight = (versesWithIt: number) => Math.log(verses.length / (1 + versesWithIt));
    this.#weights = lexicon.map((_, word) => weight((lexiconOffsets[word + 1] ?? 0) - (lexiconOffsets[word] ?? 0)));
    this.#unknownWeight = weight(0);
    this.#distances = new Uint16Array(refs.length);
    this.#lexical = new Float32Array(verses.length);
    this.#marks = new Uint32Array(verses.length);
  }

  static async load(dir: string, embedder: Pick<Embedder, 'embed'>): Promise<VerseMatcher> {
    const index = await readVerseIndex(dir);
    const places = new Map(Array.from(index.verses, (key, place) => [key, place]));
    const verseOf = Uint16Array.from(index.refs, (ref) => {
      const place = places.get(ref & 0xff_ff_ff);
      if (place === undefined) throw failure('aiMain.indexInconsistent', { dir });
      return place;
    });
    return new VerseMatcher(index, verseOf, embedder);
  }

  get size(): { rows: number; verses: number; translations: string[] } {
    const { refs, verses, translations } = this.#index;
    return { rows: refs.length, verses: verses.length, translations: [...translations] };
  }

  /** The verses nearest to any part of a text, the best first. */
  async search(text: string, count: number): Promise<MatcherHit[]> {
    const best = new Map<string, MatcherHit>();
    for (const { hits } of await this.#windows(text, count)) {
      for (const hit of hits) {
        const key = JSON.stringify(hit.ref);
        if (hit.score > (best.get(key)?.score ?? Number.NEGATIVE_INFINITY)) best.set(key, hit);
      }
    }
    return [...best.values()].sort((a, b) => b.score - a.score).slice(0, count);
  }

  /** The verses that a text quotes or paraphrases, in the order of its words. */
  async classify(text: string): Promise<MatchedVerses[]> {
    return matchedVerses(text, await this.#windows(text, RIVALS));
  }

  async #windows(text: string, count: number): Promise<RankedWindow[]> {
    const windows = textWindows(text);
    const vectors = await this.#embedder.embed(windows.map((window) => window.text));
    return windows.flatMap(({ text: words, start, end }, place) => {
      const vector = vectors[place];
      return vector ? [{ start, end, hits: this.rank(vector, words, count) }] : [];
    });
  }

  /** The best verses for a text and its vector. */
  rank(query: Float32Array, text: string, count: number): MatcherHit[] {
    return this.#best(query, this.#candidates(query, text), count);
  }

  /** Those that share most words with the text, and those with the likest signs. */
  #candidates(query: Float32Array, text: string): Candidates {
    this.#generation++;
    const { heard, touched } = this.#addLexical(text);
    const verses: number[] = [];
    for (const verse of mostShared(touched, this.#lexical)) this.#add(verses, verse);
    const furthest = this.#compareSigns(query);
    for (let row = 0; row < this.#distances.length; row++) {
      if ((this.#distances[row] ?? 0) <= furthest) this.#add(verses, this.#verseOf[row] ?? 0);
    }
    const lexical = verses.map((verse) => (heard === 0 ? 0 : (this.#lexical[verse] ?? 0) / heard));
    for (const verse of touched) this.#lexical[verse] = 0;
    return { verses, lexical };
  }

  #best(query: Float32Array, { verses, lexical: shares }: Candidates, count: number): MatcherHit[] {
    const { verses: keys, refs, translations } = this.#index;
    const best: MatcherHit[] = [];
    for (let i = 0; i < verses.length; i++) {
      const [verse = 0, lexical = 0] = [verses[i], shares[i]];
      const { row, similarity } = this.#nearestRow(query, verse);
      const score = similarity + LEXICAL_WEIGHT * lexical;
      if (best.length === count && score <= (best.at(-1)?.score ?? 0)) continue;
      const translation = translations[(refs[row] ?? 0) >>> 24] ?? '';
      const hit = { ref: verseRef(keys[verse] ?? 0), score, translation, similarity, lexical };
      best.splice(best.findLastIndex((better) => better.score >= score) + 1, 0, hit);
      best.length = Math.min(best.length, count);
    }
    return best;
  }

  /** Each verse once. */
  #add(candidates: number[], verse: number): void {
    if (this.#marks[verse] === this.#generation) return;
    this.#marks[verse] = this.#generation;
    candidates.push(verse);
  }

  /** Sums up for each verse what the words that it shares with the text tell; `heard` is that of all words. */
  #addLexical(text: string): { heard: number; touched: number[] } {
    const { lexiconOffsets, lexiconVerses } = this.#index;
    const sums = this.#lexical;
    const touched: number[] = [];
    let heard = 0;
    for (const word of new Set(contentWords(text))) {
      const number = this.#words.get(word);
      const weight = number === undefined ? this.#unknownWeight : (this.#weights[number] ?? 0);
      heard += weight;
      if (number === undefined) continue;
      for (const verse of lexiconVerses.subarray(lexiconOffsets[number], lexiconOffsets[number + 1])) {
        if (sums[verse] === 0) touched.push(verse);
        sums[verse] = (sums[verse] ?? 0) + weight;
      }
    }
    return { heard, touched };
  }

  /** Tells how many signs of each row differ from the query's; answers how many may, for enough rows to be compared. */
  #compareSigns(query: Float32Array): number {
    const [signs, distances, wanted] = [this.#signs, this.#distances, signsOf(query)];
    const counts = new Uint32Array(EMBEDDING_DIM + 1);
    for (let row = 0, word = 0; row < distances.length; row++) {
      let distance = 0;
      for (let i = 0; i < WORDS_PER_ROW; i++, word++) {
        const different = (signs[word] ?? 0) ^ (wanted[i] ?? 0);
        distance += (BIT_COUNTS[different & 0xff_ff] ?? 0) + (BIT_COUNTS[different >>> 16] ?? 0);
      }
      distances[row] = distance;
      counts[distance] = (counts[distance] ?? 0) + 1;
    }
    let furthest = 0;
    for (let rows = counts[0] ?? 0; rows < COARSE_ROWS && furthest < EMBEDDING_DIM; rows += counts[furthest] ?? 0) furthest++;
    return furthest;
  }

  /** Among all translations of a verse. */
  #nearestRow(query: Float32Array, verse: number): { row: number; similarity: number } {
    const { vectors, scales } = this.#index;
    let nearest = { row: 0, similarity: Number.NEGATIVE_INFINITY };
    for (let i = this.#rowsOf[verse] ?? 0; i < (this.#rowsOf[verse + 1] ?? 0); i++) {
      const row = this.#rows[i] ?? 0;
      const similarity = product(vectors, row * EMBEDDING_DIM, query) * (scales[row] ?? 0);
      if (similarity > nearest.similarity) nearest = { row, similarity };
    }
    return nearest;
  }
}

/** Of a row that begins there, with a query. */
function product(vectors: Int8Array, from: number, query: Float32Array): number {
  let sum = 0;
  for (let d = 0; d < EMBEDDING_DIM; d++) sum += (vectors[from + d] ?? 0) * (query[d] ?? 0);
  return sum;
}

/** A bit for each component: whether it is greater than 0. */
function signsOf(vectors: Int8Array | Float32Array): Uint32Array {
  const signs = new Uint32Array(vectors.length / 32);
  for (let i = 0; i < vectors.length; i++) if ((vectors[i] ?? 0) > 0) signs[i >> 5] = (signs[i >> 5] ?? 0) | (1 << (i & 31));
  return signs;
}

/** Those with the greatest sums, the greatest first; of equal ones, those that come first. */
function mostShared(verses: readonly number[], sums: Float32Array): number[] {
  // To sort them all would take longer than everything else.
  const least =
    Float32Array.from(verses, (verse) => sums[verse] ?? 0)
      .sort()
      .at(-LEXICAL_VERSES) ?? 0;
  const greater = verses.filter((verse) => (sums[verse] ?? 0) > least);
  const equal = verses.filter((verse) => (sums[verse] ?? 0) === least);
  return [...greater.sort((a, b) => (sums[b] ?? 0) - (sums[a] ?? 0)), ...equal].slice(0, LEXICAL_VERSES);
}
