/*
 * Checks the one spelling of each key and how a song's key is found.
 */
import { expect, test } from 'vitest';
import { isKey, normaliseKey, songKeyOf } from './musicKeys.ts';

test.each([
  ['a#', 'Bb'],
  ['dbm', 'C#m'],
  ['Cb', 'B'],
  ['E#', 'F'],
  [' G ', 'G'],
  ['H', 'H'],
  ['Gmaj', 'Gmaj'],
])('the key %s is written %s', (typed, written) => {
  expect(normaliseKey(typed)).toBe(written);
});

// `g` fails here because `isKey` does not raise the first letter, as `normaliseKey` does.
test('only a key is a key', () => {
  expect(['Gm', 'F#', 'H', 'g', ''].filter(isKey)).toEqual(['Gm', 'F#']);
});

// A key directive wins over an earlier chord, and `[Cmaj7]` is not taken for C minor.
test.each([
  [['[A#]Praise'], 'Bb'],
  [['[Cmaj7]Praise'], 'C'],
  [['[Am7]Praise'], 'Am'],
  [['[C]Praise', '{ KEY : g }\n[D]him'], 'G'],
  [['Praise', undefined], null],
])('the chords %j are in %s', (charts, key) => {
  expect(songKeyOf(charts.map((chords) => (chords ? { chords } : {})))).toBe(key);
});
