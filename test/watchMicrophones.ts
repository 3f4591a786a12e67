import type { Page } from 'playwright-core';

declare global {
  interface Window {
    /** All that the page has opened. */
    opened: MediaStreamTrack[];
    /** The page gets what it opens when this is fulfilled. */
    given: Promise<void>;
    give(): void;
  }
}

/** Tells what a page does with the microphones and cameras that it opens, and can let it wait for them. */
export async function watchMicrophones(page: Page) {
  await page.evaluate(() => {
    window.opened = [];
    const { mediaDevices } = navigator;
    const open = mediaDevices.getUserMedia.bind(mediaDevices);
    mediaDevices.getUserMedia = async (wanted) => {
      const stream = await open(wanted);
      window.opened.push(...stream.getTracks());
      await window.given;
      return stream;
    };
  });
  return {
    states: () => page.evaluate(() => window.opened.map(({ readyState }) => readyState)),
    holdBack: () =>
      page.evaluate(() => {
        window.given = new Promise((give) => Object.assign(window, { give }));
      }),
    give: () => page.evaluate(() => window.give()),
  };
}
