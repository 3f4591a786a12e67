/*
 * Runs matchQuote on saved quotations that partly share their words, and checks both which one is
 * found and how surely. What is heard goes through wordsOf first, as matchQuote compares lists of
 * words.
 */
import { expect, test } from 'vitest';
import { wordsOf } from './lineCoverage.ts';
import { matchQuote } from './matchQuote.ts';

const quote = (id: string, text: string) => ({ id, text, attribution: '', heading: null });
/**
 * With 45 words it is over the limit of 40, so it is matched by its sentences only.
 */
const long = Array.from({ length: 45 }, (_, index) => `word${index}`);
const QUOTES = [
  quote('grace', 'Grace is not the freedom to sin; it is the power to live a holy life.'),
  quote('prayer', 'To be a Christian without prayer is no more possible than to be alive without breathing.'),
  quote('late', 'To be a Christian without prayer is a house without any door at all.'),
  quote('long', `${long.slice(0, 5).join(' ')}. ${long.slice(5).join(' ')}`),
];

// Eight matched words give 0.6 + 0.04 * 8 = 0.92. In the second case the other quotation matches
// six, a lead of only two, so 0.92 * 0.9 = 0.828.
test.each([
  ['a whole sentence', 'he said it is the power to live a holy life amen', 'grace', 0.92],
  ['words of two quotations', 'to be Christian without prayer is no more', 'prayer', 0.828],
  ['more words of one of them', 'to be Christian without prayer is no more possible than to be alive', 'prayer', 0.97],
  ['the beginning of a long one', long.slice(0, 5).join(' '), null, null],
  ['too few words', 'the power to live', null, null],
  ['its words in another order', 'life holy live power the is it sin to freedom the not', null, null],
])('what is known by %s: %s is %s', (_what, heard, id, confidence) => {
  const found = matchQuote(wordsOf(heard), QUOTES);
  expect([found?.quote.id ?? null, found ? Number(found.confidence.toFixed(3)) : null]).toEqual([id, confidence]);
});
