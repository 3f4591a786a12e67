import type { ChartLine } from '../../shared/remote/chordCharts.ts';

/** Of the fixed font: the width of a letter as a share of its size. */
const LETTER_WIDTH = 0.6;
const SMALLEST = 11;

/** The letters, in pixels, with which the longest line of a chart just fits in that width. */
export function chartSize(width: number, lines: readonly ChartLine[], maxSize: number): number {
  const letters = lines.map((line) => (line.kind === 'lyric' ? Math.max(line.lyrics.length, line.chords?.length ?? 0) : 0));
  const fitting = Math.floor(width / (Math.max(1, ...letters) * LETTER_WIDTH));
  return Math.max(SMALLEST, Math.min(maxSize, fitting));
}
