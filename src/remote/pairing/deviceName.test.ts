/*
 * Checks the guessed names with the French translator, which tells translated names from fixed
 * ones. The first two rows share a user agent, so the touch points alone decide between iPad and
 * Mac.
 */
import { expect, test } from 'vitest';
import { remoteTranslator } from '../texts/remoteT.ts';
import { guessDeviceName } from './deviceName.ts';

test.each([
  ['Mozilla/5.0 (Macintosh; Intel Mac OS X 10_15_7) Safari/605.1', 5, 'iPad'],
  ['Mozilla/5.0 (Macintosh; Intel Mac OS X 10_15_7) Safari/605.1', 0, 'Mac'],
  ['Mozilla/5.0 (Linux; Android 14; Pixel 7) Mobile Safari/537.36', 5, 'Téléphone Android'],
  ['Mozilla/5.0 (Linux; Android 14; SM-X200) Safari/537.36', 5, 'Tablette Android'],
  ['Lynx/2.8', 0, 'Téléphone'],
])('%s with %d touch points is called %s', (userAgent, touchPoints, name) => {
  expect(guessDeviceName(userAgent, touchPoints, remoteTranslator('fr', false))).toBe(name);
});
