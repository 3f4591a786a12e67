import { expect, test } from 'vitest';
import { itemShift, keyDistance, semitoneLabel, transposeChart, transposeChord } from './transpose.ts';

test.each([
  ['G', 2, 'A'],
  ['G', 1, 'Ab'],
  ['G', -1, 'F#'],
  ['F', 1, 'F#'],
  ['C#', 1, 'D'],
  ['C#', 14, 'D#'],
  ['Bb', 2, 'C'],
  ['Bb', 3, 'Db'],
  ['D/F#', 2, 'E/G#'],
  ['Bm7b5', 1, 'Cm7b5'],
  [' F♯m', 1, 'Gm'],
  ['E#', 1, 'F#'],
  ['Cb', 1, 'C'],
  ['C/E7', 2, 'D/E7'],
  ['N.C.', 2, 'N.C.'],
  [' am ', 2, ' am '],
])('%s moved by %i is %s', (chord, semitones, moved) => {
  expect(transposeChord(chord, semitones)).toBe(moved);
});

test('a chart keeps its words, and all of itself after an octave', () => {
  const chart = '[G]Amazing [ F♯m ]grace []\n{c: to [D]}';
  expect(transposeChart(chart, 2)).toBe('[A]Amazing [G#m]grace []\n{c: to [E]}');
  expect(transposeChart(chart, -12)).toBe(chart);
});

test.each([
  ['C', 'F#', 6],
  ['C', 'G', -5],
  ['G', 'Em', -3],
  ['Cmaj', 'D', 0],
])('from %s to %s the band moves by %i', (songKey, musicKey, shift) => {
  expect(keyDistance(songKey, musicKey)).toBe(shift);
  expect(itemShift({ songKey, musicKey })).toBe(shift);
});

test('a song without a key for this service is played as written', () => {
  expect([itemShift({ songKey: 'G', musicKey: null }), itemShift({}), itemShift(null)]).toEqual([0, 0, 0]);
  expect([-3, 0, 3].map(semitoneLabel)).toEqual(['\u22123', '0', '+3']);
});
