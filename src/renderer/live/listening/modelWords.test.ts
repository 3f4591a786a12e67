/*
 * Checks how the time left is rounded and how the progress line grows, with the real English
 * texts.
 */
import { expect, test } from 'vitest';
import { appTranslator } from '../../../i18n/appTranslator.ts';
import { progressText, roughTime } from './modelWords.ts';

const t = appTranslator('en');
const MB = 2 ** 20;

// The rows sit at the edges: 0.2 would round to 0 and is raised to 1, 61 goes up to 2 minutes, and
// 5,400 seconds is the first value told in hours.
test.each([
  [0.2, '1 sec'],
  [59, '59 sec'],
  [61, '2 min'],
  [89 * 60, '89 min'],
  [90 * 60, '1.5 hr'],
  [7 * 3600, '7 hr'],
])('%d seconds are about %s', (seconds, text) => expect(roughTime(seconds, t)).toBe(text));

test('speed and time are told as soon as they are known', () => {
  const begun = { stage: 'downloading', done: 30 * MB, total: 120 * MB, bytesPerSec: null, etaSec: null } as const;
  expect(progressText(begun, t)).toBe('30.0 MB of 120.0 MB · 25%');
  expect(progressText({ ...begun, bytesPerSec: 3 * MB, etaSec: 30 }, t)).toBe('30.0 MB of 120.0 MB · 25% · 3.0 MB/s · about 30 sec left');
});
