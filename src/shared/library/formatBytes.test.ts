/*
 * Checks the unit borders in two languages.
 */
import { expect, test } from 'vitest';
import { appTranslator } from '../../i18n/appTranslator.ts';
import { formatBytes } from './formatBytes.ts';

// One byte below a megabyte still counts in kilobytes and rounds up to 1,024.
test.each([
  [0, '1 KB', '1 Ko'],
  [2 ** 20 - 1, '1,024 KB', '1 024 Ko'],
  [2 ** 20, '1.0 MB', '1,0 Mo'],
  [1.5 * 2 ** 30, '1.50 GB', '1,50 Go'],
])('%d bytes read %s', (bytes, english, french) => {
  expect(formatBytes(bytes, appTranslator('en'))).toBe(english);
  // French groups digits with special spaces, made plain here to compare.
  expect(formatBytes(bytes, appTranslator('fr')).replace(/\s/g, ' ')).toBe(french);
});
