/*
 * Follows samples to peaks and peaks to bars, at the edges of both.
 */
import { expect, test } from 'vitest';
import { PeakMeter } from './PeakMeter.ts';
import { toBars } from './toBars.ts';

test('samples are heard however they are cut', () => {
  const samples = new Int16Array(90);
  samples[39] = -32_768;
  samples[40] = 256;
  samples[89] = 16_384;
  const bytes = new Uint8Array(samples.buffer);
  const meter = new PeakMeter();
  // The cut at byte 79 halves sample 39, the last of the first chunk; 10 samples remain for `end`.
  for (const [from, to] of [
    [0, 79],
    [79, 79],
    [79, 80],
    [80, 83],
    [83, 180],
  ])
    meter.push(bytes.subarray(from, to));
  expect(meter.end()).toEqual([1, 256 / 32_768, 0.5]);
});

// Five peaks in 3 bars start at 0, 1 and 3, so the second bar takes the louder of 0.126 and 1.
test.each([
  [[0.2, 0.4], 4, [20, 20, 40, 40]],
  [[0.1, 0.2, 0.4, 0.3], 2, [20, 40]],
  [[0, 0.126, 1, 0.5, 0], 3, [0, 100, 50]],
  [[], 3, []],
])('the peaks %j are drawn in %i bars', (peaks, count, bars) => {
  expect(toBars(peaks, count)).toEqual(bars);
});
