/*
 * Checks what the slide drawing really puts on a canvas, by counting pixels of one colour or
 * comparing whole pictures. The page is opened once and shared by the tests, so canvases that a
 * test adds with `window.show` stay for those after it. `count` looks at the first canvas with the
 * given id.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { openSlides } from './openSlides.ts';

let slides: Awaited<ReturnType<typeof openSlides>>;
let page: Page;

beforeAll(async () => {
  slides = await openSlides();
  page = await slides.open(1920);
});
// If opening failed there is nothing to close, and an error here would only add to the first one.
afterAll(() => slides?.close());

/** How many pixels of that colour a part of a sample slide has. */
const count = (sample: string, color: string, x: number, y: number, w = 1, h = 1) =>
  page.evaluate(
    ([id, wanted, ...part]) => {
      // Four bytes for each pixel. A canvas that is not found gives none and so counts as 0.
      const pixels =
        document
          .querySelector<HTMLCanvasElement>(`#${id}`)
          ?.getContext('2d')
          ?.getImageData(...part).data ?? [];
      let found = 0;
      for (let i = 0; i < pixels.length; i += 4) {
        const [red = 0, green = 0, blue = 0] = pixels.slice(i, i + 3);
        // Only the exact colour counts, not a blended edge. `#1b2434` is compared as 0x1b0000 +
        // 0x2400 + 0x34; the fourth byte is ignored.
        if ((red << 16) + (green << 8) + blue === Number.parseInt(wanted.slice(1), 16)) found++;
      }
      return found;
    },
    [sample, color, x, y, w, h] as const,
  );

const GROUND = '#f4f1ea';

// Each row looks at a single pixel, so the count is 1 or 0. The two rows for the flat line belong
// together: y 377 is still in it, 379 no longer.
test.each([
  ['round corners leave their ground', 48, 48, GROUND],
  ['corners are round by half of the smaller side at most', 260, 44, '#8b5cf6'],
  ['a border stands on the edge', 496, 200, '#1b2434'],
  ['a flat line is four pixels thick', 400, 377, '#1b2434'],
  ['and no thicker', 400, 379, GROUND],
  ['a covering picture ends at its box', 957, 600, GROUND],
  ['a picture that fits leaves bands', 1640, 400, GROUND],
])('shapes and pictures: %s', async (_, x, y, color) => {
  expect(await count('shapes', color, x, y)).toBe(1);
});

test('an outlined text casts one shadow: none falls on its own outline', async () => {
  expect(await count('words', '#000000', 40, 374, 900, 314)).toBeGreaterThan(1000);
});

test('the letter spacing of one text does not widen the next', async () => {
  expect(await count('words', '#ffffff', 960, 40, 140, 147)).toBe(0);
  // The neighbouring strip must hold white text, or the 0 before it would prove nothing.
  expect(await count('words', '#ffffff', 1100, 40, 140, 147)).toBeGreaterThan(1000);
});

test('a thumbnail is the screen made smaller: its lines break in the same places', async () => {
  const difference = await page.evaluate(async () => {
    const screen = await window.show('longLyric', 1920);
    const thumbnail = await window.show('longLyric', 480);
    const smaller = new OffscreenCanvas(480, 270).getContext('2d');
    if (smaller) smaller.imageSmoothingQuality = 'high';
    smaller?.drawImage(screen, 0, 0, 480, 270);
    const [wanted, drawn] = [smaller, thumbnail.getContext('2d')].map((pen) => pen?.getImageData(0, 0, 480, 270).data ?? []);
    // The mean difference over the 480 × 270 × 4 bytes of both pictures.
    return [...(wanted ?? [])].reduce((sum, value, i) => sum + Math.abs(value - (drawn?.[i] ?? 0)), 0) / (480 * 270 * 4);
  });
  // Of 255; one other line break makes it more than 30.
  expect(difference).toBeLessThan(10);
});

test('the first drawing has its fonts already, and a worker draws the same', async () => {
  const loaded = await page.evaluate(() => [...document.fonts].flatMap(({ status, family }) => (status === 'loaded' ? family : [])));
  // A family can have several faces and may be given in quotes, so names are stripped and made
  // unique before they are compared.
  expect([...new Set(loaded.map((family) => family.replaceAll('"', '')))].sort()).toEqual([
    'Fraunces Variable',
    'Inter Tight Variable',
    'JetBrains Mono',
  ]);

  // Kept before the sample is drawn again, with its fonts surely there by then. The later canvas
  // must match it byte for byte.
  const first = await page.locator('#words').first().screenshot();
  await page.evaluate(() => window.show('words', 1920));
  expect((await page.locator('#words').last().screenshot()).equals(first)).toBe(true);

  const working = await slides.open(1920, 'worker');
  await vi.waitUntil(async () => (await working.locator('#words').screenshot()).equals(first), 10_000);
});
