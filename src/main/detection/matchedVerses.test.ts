/*
 * Feeds windows with made-up hits to `matchedVerses` and checks the kind, confidence and passage
 * it settles on. The cases first take one window at a time, then two that overlap or only touch,
 * then one with very few words.
 */
import { expect, test } from 'vitest';
import { formatReference, parseReference } from '../../shared/scripture/references.ts';
import { matchedVerses, type RankedWindow } from './matchedVerses.ts';
import type { MatcherHit } from './VerseFinder.ts';

/**
 * Twelve words, so a window over all of it is not held to the stricter rule for fewer than six.
 */
const TEXT = 'one two three four five six seven eight nine ten eleven twelve';

function hit(reference: string, score: number, lexical = 0.5): MatcherHit {
  const [passage] = parseReference(reference) ?? [];
  if (!passage) throw new Error(`No passage: ${reference}`);
  return { ref: passage.start, score, lexical, similarity: score - 0.15 * lexical, translation: 'KJV' };
}

/** Of the whole text, if nothing is said. */
const ranked = (hits: MatcherHit[], start = 0, end = TEXT.length): RankedWindow => ({ start, end, hits });

const found = (...windows: RankedWindow[]) =>
  matchedVerses(TEXT, windows).map(
    ({ kind, ref, confidence, ambiguous }) => `${formatReference(ref)} ${kind} ${confidence.toFixed(2)}${ambiguous ? ' or another' : ''}`,
  );

// A score of 0.9 with 0.6 of the words gives 0.8 + 0.15 × 0.05 / 0.25 = 0.83. In the last row John
// 3:17 is a neighbour and no rival; 1 John 4:9 is, only 0.02 behind.
test.each([
  ['too unlike any verse', [hit('John 3:16', 0.72)], []],
  ['just like one', [hit('John 3:16', 0.73)], ['John 3:16 paraphrase 0.50']],
  ['its meaning in other words', [hit('John 3:16', 0.9, 0.5)], ['John 3:16 paraphrase 0.80']],
  ['nearly its words', [hit('John 3:16', 0.9, 0.6)], ['John 3:16 quote 0.83']],
  ['a part of it, word for word', [hit('John 3:16', 0.8, 0.8)], ['John 3:16 quote 0.80']],
  ['like two verses', [hit('John 3:16', 0.9), hit('John 3:17', 0.89), hit('1 John 4:9', 0.88)], ['John 3:16 paraphrase 0.80 or another']],
])('%s', (_, hits, verses) => {
  expect(found(ranked(hits))).toEqual(verses);
});

test('verses that follow each other are one passage; elsewhere the better one of two stays', () => {
  const [first, second] = [TEXT.indexOf('seven'), TEXT.indexOf('ten')];
  expect(found(ranked([hit('John 3:17', 0.8)], first), ranked([hit('John 3:16', 0.9)], 0, second))).toEqual([
    'John 3:16–17 paraphrase 0.80',
  ]);
  // The windows share some words and the verses are not neighbours, so the lower score goes.
  // Below, the windows only touch, and both stay.
  expect(found(ranked([hit('Psalm 23:1', 0.8)], first), ranked([hit('John 3:16', 0.9)], 0, second))).toEqual(['John 3:16 paraphrase 0.80']);
  expect(found(ranked([hit('John 4:1', 0.8)], first), ranked([hit('John 3:16', 0.9)], 0, first))).toEqual([
    'John 3:16 paraphrase 0.80',
    'John 4:1 paraphrase 0.68',
  ]);
});

test('a few words are a verse only when they say nearly all of it', () => {
  // Five words need a similarity of 0.85: 0.99 − 0.15 is 0.84, 1.01 − 0.15 is 0.86.
  const short = (score: number) => found(ranked([hit('John 11:35', score, 1)], 0, TEXT.indexOf(' six')));
  expect([short(0.99), short(1.01)]).toEqual([[], ['John 11:35 quote 0.90']]);
});
