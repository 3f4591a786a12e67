/*
 * Pins down which lines count as nothing but chords and which bracketed words leave a lyric line;
 * a lone `A` counts, while `N.C.` alone is filler and does not.
 */
import { expect, test } from 'vitest';
import { isChordLine, stripInlineChords } from './chords.ts';

test.each([
  ['G D/F# Em C', true],
  ['| G | D | x2', true],
  ['Am7  (Gsus4) Cmaj7 C7b9 E° Bø7 Aadd9 C+ n.c. (x2)', true],
  ['A', true],
  ['N.C.', false],
  ['A mighty fortress is our God', false],
  ['Be Emmanuel', false],
  ['', false],
])('"%s" is a line of chords: %s', (line, chords) => {
  expect(isChordLine(line)).toBe(chords);
});

test('words in brackets stay when the chords among them go', () => {
  expect(stripInlineChords('[G]Amazing [D/F#] grace [softly]')).toBe('Amazing grace [softly]');
});
