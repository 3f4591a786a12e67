import { execFileSync } from 'node:child_process';
import { expect, test } from 'vitest';
import { readPng } from './readPng.ts';

const [WIDTH, HEIGHT] = [40, 30];
const SIZE = `${WIDTH}x${HEIGHT}`;

/** Made by another program, which stores each byte as its difference from its neighbours in one of five ways. */
const png = (format: 'rgba' | 'rgb24', pixels: Uint8Array, way: string): Buffer =>
  execFileSync('ffmpeg', ['-v', 'error', '-f', 'rawvideo', '-pix_fmt', format, '-s', SIZE, '-i', '-', '-pred', way, '-f', 'apng', '-'], {
    input: pixels,
  });

test.each(['none', 'sub', 'up', 'avg', 'paeth', 'mixed'])('a painted page comes in straight colours (%s)', async (way) => {
  const pixels = new Uint8Array(4 * WIDTH * HEIGHT);
  const wanted = new Uint8Array(pixels.length);
  // The upper half is words with soft edges, then there is nothing.
  for (let i = 0; i < pixels.length / 2; i += 4) {
    const alpha = [0, 51, 255][(i / 4) % 3] ?? 0;
    const [red, green, blue] = [255, (i / 4) % 256 < 128 ? 0 : 255, 0];
    pixels.set([(red * alpha) / 255, (green * alpha) / 255, (blue * alpha) / 255, alpha], i);
    if (alpha > 0) wanted.set([blue, green, red, alpha], i);
  }
  expect(await readPng(png('rgba', pixels, way))).toEqual({ width: WIDTH, height: HEIGHT, data: wanted });
});

test('a page without transparency has every pixel full', async () => {
  const pixels = Uint8Array.from({ length: 3 * WIDTH * HEIGHT }, (_, i) => (i * 31) % 251);
  const { data } = await readPng(png('rgb24', pixels, 'paeth'));
  const [red = 0, green = 0, blue = 0] = pixels.subarray(3 * 500);
  expect([...data.subarray(4 * 500, 4 * 501)]).toEqual([blue, green, red, 255]);
});
