/*
 * Feeds estimateOffset lists of samples with the offset each should give, at one fixed present
 * moment.
 */
import { expect, test } from 'vitest';
import { type ClockSample, estimateOffset, pingSample, pushSample } from './clockOffset.ts';

const MINUTE = 60_000;

// The computer's clock is ahead by a second, and the network slow in one direction.
test.each<[string, ClockSample[], number]>([
  ['nothing was heard yet', [], 0],
  ['only states came: the newest of them', [pushSample(MINUTE, MINUTE + 900), pushSample(MINUTE + 5, MINUTE + 955)], 950],
  ['an answer came, however slow', [pingSample(MINUTE, MINUTE + 400, MINUTE + 1100), pushSample(MINUTE + 500, MINUTE + 1450)], 900],
  ['a quicker answer came before', [pingSample(MINUTE, MINUTE + 20, MINUTE + 1010), pingSample(MINUTE, MINUTE + 400, MINUTE + 1100)], 1000],
  ['the quicker answer is too old', [pingSample(0, 20, 1010), pingSample(2 * MINUTE, 2 * MINUTE + 400, 2 * MINUTE + 1100)], 900],
  ['all of them are too old: the newest', [pushSample(0, 100), pushSample(10, 210)], 200],
])('a phone knows the time of the computer when %s', (_when, samples, offsetMs) => {
  // At 5.5 minutes the five-minute window reaches back to 30,000 ms: samples heard from minute 1
  // on count as recent, while those heard in the first 20 ms count only when nothing newer exists.
  expect(estimateOffset(samples, 5.5 * MINUTE)).toBe(offsetMs);
});
