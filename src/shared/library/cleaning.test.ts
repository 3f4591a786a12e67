/*
 * Pins the edge cases of the shared cleaners: where texts are cut, which colours pass, and what
 * happens to numbers and lists at their limits.
 */
import { expect, test } from 'vitest';
import { cleanColor, cleanLine, cleanLines, cleanList, cleanNumber, cleanOpaqueColor, cleanText, roundTo } from './cleaning.ts';

// The emoji takes two units, so a cut at 7 would halve it; the half is removed, and the blank
// before it stays because trimming comes first.
test.each([
  [cleanText(' Grace \n', 9), 'Grace'],
  [cleanText(' Grace now', 5), 'Grace'],
  [cleanText('Grace 🎵', 7), 'Grace '],
  [cleanText(7, 9), ''],
  [cleanLine(' one\r\n\ttwo ', 9), 'one two'],
  [cleanLines(' one \r\n\r\n two\rthree', 13), ' one \n\n two\nt'],
])('a text is stored as %j', (cleaned, stored) => {
  expect(cleaned).toBe(stored);
});

test.each([
  ['#A0B1C2', '#a0b1c2', '#a0b1c2'],
  ['#A0B1C2D3', '#a0b1c2d3', '-'],
  ['a0b1c2', '-', '-'],
  ['#a0b', '-', '-'],
  ['#a0b1c2\n', '-', '-'],
  [['#a0b1c2'], '-', '-'],
])('the colour %j is stored as %s, without transparency as %s', (given, color, opaque) => {
  expect([cleanColor(given, '-'), cleanOpaqueColor(given, '-')]).toEqual([color, opaque]);
});

test('numbers keep inside their bounds, and are rounded with halves up', () => {
  // Infinity takes the fallback, not the upper bound.
  expect([0, 3, 99, '3', Number.NaN, Number.POSITIVE_INFINITY].map((given) => cleanNumber(given, 1, 9, 5))).toEqual([1, 3, 9, 5, 5, 5]);
  expect([2.5, -2.5, -0.4].map((given) => roundTo(given, 0))).toEqual([3, -2, 0]);
});

test('a list too long is cut before it is read', () => {
  // The 7 uses up one of the three places, so "c" is not reached.
  expect(cleanList(['a', 7, 'b', 'c'], 3, (entry) => cleanText(entry, 9) || null)).toEqual(['a', 'b']);
  expect(cleanList({ length: 1, 0: 'a' }, 3, String)).toEqual([]);
});
