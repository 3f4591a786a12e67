/*
 * Checks the words of `ago` on both sides of each limit; the device came at time zero, so `now` is
 * just the seconds in milliseconds.
 */
import { expect, test } from 'vitest';
import { appTranslator } from '../../../../i18n/appTranslator.ts';
import { ago } from './ago.ts';

test.each([
  [89, 'just now'],
  [90, '2 min. ago'],
  [3599, '60 min. ago'],
  [3600, '1 hr. ago'],
  [86_399, '24 hr. ago'],
  [86_400, new Date(0).toLocaleDateString('en')],
])('a device that came %d seconds ago was seen %s', (seconds, words) => {
  expect(ago(appTranslator('en'), new Date(0).toISOString(), seconds * 1000)).toBe(words);
});
