/*
 * Checks that chords stand in the column of their syllable and which lines of a chart reach the
 * reader.
 */
import { expect, test } from 'vitest';
import { layoutChordLine, parseChart } from './chordCharts.ts';

// `Am7` needs four columns with its blank, so `Hal` is drawn out to `Hal-` and G lands in column
// 4.
test.each([
  ['[G]Amazing [C]grace', 'G       C', 'Amazing grace'],
  ['[Am7]Hal[G]le[C]lujah', 'Am7 G C', 'Hal-lelujah'],
  ['[G][ D ]word', 'G D', '  word'],
  ['The [G]end [D]', '    G   D', 'The end'],
  ['[]Word [open', null, 'Word [open'],
])('%s is laid out over its words', (line, chords, lyrics) => {
  const laidOut = layoutChordLine(line);
  expect(laidOut).toMatchObject({ chords, lyrics });
  for (const { chord, col } of laidOut.placements) expect(chords?.slice(col, col + chord.length)).toBe(chord);
});

// An empty comment vanishes, while `{x-1: a}` does not fit the directive pattern and stays as
// lyrics.
test('of the directives only comments show', () => {
  const chart = '{title: Grace}\r\n {C: Play twice} \r\n{comment:}\n{key: G}\n{x-1: a}\n\nla';
  expect(parseChart(chart).map((line) => (line.kind === 'comment' ? `(${line.text})` : line.lyrics))).toEqual([
    '(Play twice)',
    '{x-1: a}',
    '',
    'la',
  ]);
});
