import type { PassageRef, VersePoint } from '../../shared/scripture/passages.ts';
import { wordsIn } from './textWindows.ts';
import type { MatcherHit } from './VerseFinder.ts';
import { refKey } from './verseKeys.ts';

/** Verses that follow each other, as a text says them. */
export interface MatchedVerses {
  kind: 'quote' | 'paraphrase';
  ref: PassageRef;
  score: number;
  /** From 0 to 1. */
  confidence: number;
  /** The one whose words are nearest. */
  translation: string;
  /** The words that match, and their offsets in the text. */
  heard: string;
  start: number;
  end: number;
  /** Another passage fits nearly as well. */
  ambiguous: boolean;
}

/** A stretch of a text with the verses that are nearest to it, the best first. */
export interface RankedWindow {
  start: number;
  end: number;
  hits: readonly MatcherHit[];
}

/** By score; a quote must share so much of its words as well. Whoever says a part of a verse needs more of its words. */
const THRESHOLDS = { paraphrase: 0.73, quote: 0.85, quoteWords: 0.6, partQuote: 0.8, partQuoteWords: 0.8 };
const SUREST_QUOTE = 1.1;
/** “Let us pray” is like many a verse: so few words must say nearly all of theirs, as “Jesus wept” does. */
const SHORT_WORDS = 6;
const SHORT_SIMILARITY = 0.85;
const AMBIGUOUS_MARGIN = 0.03;

interface Match extends RankedWindow {
  best: MatcherHit;
  /** The score of the nearest verse that is elsewhere. */
  rival: number;
}

/** What the windows of a text say together, in its order. */
export function matchedVerses(text: string, windows: readonly RankedWindow[]): MatchedVerses[] {
  const matches = windows.flatMap((window): Match[] => {
    const [best, ...others] = window.hits;
    if (!best || best.score < THRESHOLDS.paraphrase) return [];
    if (wordsIn(text.slice(window.start, window.end)) < SHORT_WORDS && best.similarity < SHORT_SIMILARITY) return [];
    const rival = others.find(({ ref }) => !isAdjacent(ref, best.ref))?.score ?? Number.NEGATIVE_INFINITY;
    return [{ ...window, best, rival }];
  });
  const kept: Match[] = [];
  for (const match of matches.sort((a, b) => b.best.score - a.best.score))
    if (!kept.some((better) => excludes(better, match))) kept.push(match);
  return runs(kept)
    .map((run) => joined(text, run))
    .sort((a, b) => a.start - b.start);
}

/** Whether two windows cannot both be right, or the other one says nothing more. */
function excludes(better: Match, other: Match): boolean {
  if (better.start >= other.end || other.start >= better.end) return false;
  const isInside = better.start <= other.start && other.end <= better.end;
  const isSame = refKey(better.best.ref) === refKey(other.best.ref);
  return isInside || isSame || !isAdjacent(better.best.ref, other.best.ref);
}

/** Matches of verses that follow each other. */
type Run = [Match, ...Match[]];

function runs(matches: readonly Match[]): Run[] {
  const found: Run[] = [];
  for (const match of matches.toSorted((a, b) => refKey(a.best.ref) - refKey(b.best.ref))) {
    const run = found.at(-1);
    const before = run?.at(-1);
    if (run && before && isAdjacent(before.best.ref, match.best.ref)) run.push(match);
    else found.push([match]);
  }
  return found;
}

function joined(text: string, run: Run): MatchedVerses {
  const last = run.at(-1) ?? run[0];
  const { score, translation } = run.map(({ best }) => best).reduce((best, hit) => (hit.score > best.score ? hit : best));
  const start = Math.min(...run.map((match) => match.start));
  const end = Math.max(...run.map((match) => match.end));
  const kind = run.some(({ best }) => isQuote(best)) ? 'quote' : 'paraphrase';
  return {
    kind,
    ref: { start: run[0].best.ref, end: last.best.ref },
    score,
    confidence: confidenceOf(kind, score),
    translation,
    heard: text.slice(start, end),
    start,
    end,
    ambiguous: run.some(({ best, rival }) => best.score - rival < AMBIGUOUS_MARGIN),
  };
}

function isQuote({ score, lexical }: MatcherHit): boolean {
  const { quote, quoteWords, partQuote, partQuoteWords } = THRESHOLDS;
  return (score >= quote && lexical >= quoteWords) || (score >= partQuote && lexical >= partQuoteWords);
}

/** Quotes lie between 0.8 and 0.95, paraphrases between 0.5 and 0.8. */
function confidenceOf(kind: MatchedVerses['kind'], score: number): number {
  const { quote, paraphrase } = THRESHOLDS;
  if (kind === 'quote') return 0.8 + 0.15 * share(score, quote, SUREST_QUOTE);
  return 0.5 + 0.3 * share(score, paraphrase, quote);
}

const share = (value: number, from: number, to: number): number => Math.min(1, Math.max(0, (value - from) / (to - from)));

/** Also a verse to itself. */
const isAdjacent = (a: VersePoint, b: VersePoint): boolean =>
  a.book === b.book && a.chapter === b.chapter && Math.abs(a.verse - b.verse) <= 1;
