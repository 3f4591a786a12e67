/*
 * Checks that search text loses its accents and its capitals.
 */
import { expect, test } from 'vitest';
import { words } from './words.ts';

test('accents and capitals do not hide a word', () => {
  expect(words('Éxodo')).toBe('exodo');
});
