/*
 * Checks `chartSize` on parsed charts, in a view 300 pixels wide.
 */
import { expect, test } from 'vitest';
import { parseChart } from '../../shared/remote/chordCharts.ts';
import { chartSize } from './chartSize.ts';

// Forty letters take 24 times the size, and 300 / 24 gives 12. Sixty would give 8, which is raised
// to 11.
test.each([
  ['as large as its longest line allows', 'x'.repeat(40), 26, 12],
  ['by a row of chords that is longer than its words', `[${'C'.repeat(40)}]Oh`, 26, 12],
  ['no larger than the view wants', 'x'.repeat(20), 18, 18],
  ['no smaller than can be read', 'x'.repeat(60), 26, 11],
  ['without regard to its comments', `Oh\n{c: ${'x'.repeat(60)}}`, 26, 26],
])('a chart is written %s', (_how, chart, maxSize, size) => {
  expect(chartSize(300, parseChart(chart), maxSize)).toBe(size);
});
