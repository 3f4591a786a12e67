import type { Page } from 'playwright-core';
import { expect } from 'vitest';

/** The colour near the foot of a video on the page, in its middle; null before its first picture. */
const colourOf = (page: Page, video: string) =>
  page.evaluate((selector) => {
    const element = document.querySelector(selector);
    if (!(element instanceof HTMLVideoElement) || element.videoWidth === 0) return null;
    const pen = new OffscreenCanvas(1, 1).getContext('2d');
    pen?.drawImage(element, element.videoWidth / 2, element.videoHeight * 0.9, 1, 1, 0, 0, 1, 1);
    return [...(pen?.getImageData(0, 0, 1, 1).data ?? [])].slice(0, 3);
  }, video);

const channels = (colour: string) => [1, 3, 5].map((at) => Number.parseInt(colour.slice(at, at + 2), 16));

/** Waits until a video has this colour, such as `#c00000`. Colours lose a little on their way. */
export const showsColour = (page: Page, colour: string, video = '#lane-media video') =>
  expect
    .poll(
      async () =>
        Math.max(...((await colourOf(page, video)) ?? [999, 999, 999]).map((channel, n) => Math.abs(channel - (channels(colour)[n] ?? 0)))),
      { timeout: 20_000 },
    )
    .toBeLessThan(12);
