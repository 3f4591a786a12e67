import { lineCoverage, wordsOf } from '../lineCoverage.ts';

/** Of a stretch, and of those that were heard of it. */
const MIN_WORDS = 4;
const MIN_COVERAGE = 0.75;
/** Ahead of the next song, a match is clear. */
const CLEAR_LEAD = 0.25;
/** A clear match of so many words is sure. */
const SURE_WORDS = 8;
const SURE = 0.97;
const MOST_UNSURE = 0.94;
const UNCLEAR = 0.85;
/** Fewer words than that weigh less. */
const FULL_WORDS = 6;
const HEARD_WORDS = 30;

/** A song that may be sung. */
export interface SongCandidate {
  songId: string;
  title: string;
  /** The text of each slide, in the order in which the song is sung. */
  pages: string[];
}

/** A song that was recognised. */
export interface SungSong {
  songId: string;
  title: string;
  /** The slide that is sung. */
  index: number;
  /** The first of the lines by which it was recognised. */
  line: string;
  confidence: number;
}

/** A line of a slide, or two that follow each other: singers breathe where they like. */
interface Stretch {
  /** The first line. */
  line: string;
  words: number[];
}

/** Songs as they are compared: every word has a number, because thousands of songs are to be compared while somebody sings. */
export interface Songbook {
  numbers: ReadonlyMap<string, number>;
  songs: (Pick<SongCandidate, 'songId' | 'title'> & { pages: Stretch[][] })[];
}

/** A stretch that was heard. */
interface Match {
  line: string;
  coverage: number;
  /** Words that were heard. */
  matched: number;
}

export function songbookOf(candidates: readonly SongCandidate[]): Songbook {
  const numbers = new Map<string, number>();
  const numberOf = (word: string) => {
    const number = numbers.get(word) ?? numbers.size;
    numbers.set(word, number);
    return number;
  };
  const songs = candidates.map(({ pages, ...song }) => ({ ...song, pages: pages.map((page) => stretchesOf(page, numberOf)) }));
  return { numbers, songs };
}

function stretchesOf(page: string, numberOf: (word: string) => number): Stretch[] {
  const lines = page
    .split('\n')
    .map((line) => ({ line: line.trim(), words: wordsOf(line).map(numberOf) }))
    .filter(({ words }) => words.length > 0);
  const pairs = lines.slice(1).map(({ words }, index) => {
    const { line = '', words: before = [] } = lines[index] ?? {};
    return { line, words: [...before, ...words] };
  });
  return [...lines, ...pairs].filter(({ words }) => words.length >= MIN_WORDS);
}

/** The song that is sung, and where; null when it fits none well. */
export function matchSong(said: readonly string[], { numbers, songs }: Songbook): SungSong | null {
  const newest = said.slice(-HEARD_WORDS);
  if (newest.length < MIN_WORDS) return null;
  const heard = newest.flatMap((word) => numbers.get(word) ?? []);
  const found = songs.flatMap((song) => bestPage(heard, song) ?? []);
  const [best, second] = found.sort((one, other) => score(other) - score(one));
  if (!best || best.coverage < MIN_COVERAGE) return null;
  const { songId, title, index, line, matched } = best;
  const isClear = score(best) - (second ? score(second) : 0) >= CLEAR_LEAD;
  const confidence = isClear && matched >= SURE_WORDS ? SURE : Math.min(MOST_UNSURE, score(best) * (isClear ? 1 : UNCLEAR));
  return { songId, title, index, line, confidence };
}

function bestPage(heard: readonly number[], { songId, title, pages }: Songbook['songs'][number]) {
  let best: (Match & { index: number }) | null = null;
  for (const [index, page] of pages.entries()) {
    const match = bestStretch(heard, page);
    if (match && (!best || score(match) > score(best))) best = { ...match, index };
  }
  return best && { ...best, songId, title };
}

function bestStretch(heard: readonly number[], page: readonly Stretch[]): Match | null {
  let best: Match | null = null;
  for (const { line, words } of page) {
    const coverage = lineCoverage(words, heard);
    const matched = Math.round(coverage * words.length);
    if (matched < MIN_WORDS) continue;
    if (!best || matched > best.matched || (matched === best.matched && coverage > best.coverage)) best = { line, coverage, matched };
  }
  return best;
}

const score = ({ coverage, matched }: Match): number => coverage * Math.min(1, matched / FULL_WORDS);
