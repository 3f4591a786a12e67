import type { SavedQuote } from '../../shared/library/savedQuotes.ts';
import { lineCoverage, wordsOf } from './lineCoverage.ts';

/** Of a stretch, of those that were heard of it, and of all that was heard. */
const MIN_WORDS = 6;
const MIN_COVERAGE = 0.5;
const HEARD_WORDS = 60;
/** A quotation that is not longer is also known as a whole. */
const WHOLE_WORDS = 40;
/** So many words ahead of the next quotation, a match is clear. */
const CLEAR_LEAD = 3;
/** A clear match of so many words and so much of the stretch is sure. */
const SURE_WORDS = 9;
const SURE_COVERAGE = 0.8;
const SURE = 0.97;

export interface QuoteMatch {
  quote: SavedQuote;
  confidence: number;
}

/** The saved quotation that was said; null when it fits none well. */
export function matchQuote(said: readonly string[], quotes: readonly SavedQuote[]): QuoteMatch | null {
  const heard = said.slice(-HEARD_WORDS);
  if (heard.length < MIN_WORDS) return null;
  const found = quotes.flatMap((quote) => {
    const stretch = bestStretch(heard, quote.text);
    return stretch ? { quote, ...stretch } : [];
  });
  const [best, second] = found.sort((one, other) => other.matched - one.matched);
  if (!best) return null;
  const { quote, matched, coverage } = best;
  const isClear = matched - (second?.matched ?? 0) >= CLEAR_LEAD;
  const isSure = isClear && matched >= SURE_WORDS && coverage >= SURE_COVERAGE;
  const confidence = isSure ? SURE : Math.min(0.94, 0.6 + 0.04 * matched) * (isClear ? 1 : 0.9);
  return { quote, confidence };
}

function bestStretch(heard: readonly string[], text: string): { matched: number; coverage: number } | null {
  const [best] = stretchesOf(text)
    .map((stretch) => {
      const coverage = lineCoverage(stretch, heard);
      return { matched: Math.round(coverage * stretch.length), coverage };
    })
    .filter(({ matched, coverage }) => matched >= MIN_WORDS && coverage >= MIN_COVERAGE)
    .sort((one, other) => other.matched - one.matched || other.coverage - one.coverage);
  return best ?? null;
}

/** Its sentences, and the whole of a short one. */
function stretchesOf(text: string): string[][] {
  const whole = wordsOf(text);
  const sentences = text
    .split(/(?<=[.!?;:])\s+|\n/)
    .map(wordsOf)
    .filter(({ length }) => length >= MIN_WORDS);
  return whole.length <= WHOLE_WORDS ? [whole, ...sentences] : sentences;
}
