/*
 * Follows files from the disk into the running studio, with a film and a sound as examples. They
 * are first chosen in the import dialog; the addresses that come back are then used to play the
 * film in the page and to measure the sound. Last, the film is dropped on the page by simulated
 * drag events, and the page reports which paths it was told.
 */
import { fileURLToPath } from 'node:url';
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import type { Orv } from '../../src/bridge/orv.ts';
import { pageAddress } from '../../src/bridge/pageAddress.ts';
import { chooseFiles } from '../chooseFiles.ts';
import { openBooth } from '../openBooth.ts';

declare const orv: Orv;

const film = fileURLToPath(new URL('../fixtures/redThenBlue.webm', import.meta.url));
const bell = fileURLToPath(new URL('../fixtures/bell.ogg', import.meta.url));

test('a film that the operator chose or dropped comes from the disk into the library, plays in the studio and is measured', async () => {
  const { studio } = await openBooth({ displays: 1 });

  const [imported, rung] = await chooseFiles(studio, () => studio.evaluate(() => orv.media.import()), [film, bell]);
  expect(imported).toMatchObject({ kind: 'video', fileName: 'redThenBlue.webm', sizeBytes: 2014, missing: false });

  const address = pageAddress(imported?.url ?? '', new URL(studio.url()));
  const seconds = await studio.evaluate(async (src) => {
    // With crossOrigin set, the film loads only if the answer permits use by another origin. If it
    // does not load, the event never comes and the test runs out of time.
    const video = Object.assign(document.createElement('video'), { crossOrigin: 'anonymous', src });
    await new Promise((resolve) => video.addEventListener('loadeddata', resolve));
    return video.duration;
  }, address);
  expect(seconds).toBeGreaterThan(1);

  const bars = await studio.evaluate((url) => orv.media.waveform(url), rung?.url ?? '');
  // Without any bars the maximum is -Infinity, so a missing measurement fails here as silence
  // does.
  expect(Math.max(...(bars ?? []))).toBeGreaterThan(0);

  expect(await drop(studio, [film])).toEqual([film]);
});

/** Answers the paths that the page is told. */
async function drop(page: Page, files: string[]): Promise<string[]> {
  // Not awaited yet: it settles at the drop, which is sent further down.
  const told = page.evaluate(
    () =>
      new Promise<string[]>((resolve) => {
        // A page that does not cancel dragover refuses the drop, and no drop event follows.
        document.addEventListener('dragover', (event) => event.preventDefault());
        document.addEventListener('drop', (event) => {
          event.preventDefault();
          // The second file is made in the page and has no path. The test expects the film's path
          // alone, so pathsOf has to leave the other out.
          resolve(orv.pathsOf([...(event.dataTransfer?.files ?? []), new File([], 'from no disk')]));
        });
      }),
  );
  const session = await page.context().newCDPSession(page);
  // The browser needs the events in this order, as from a real mouse: a drop counts only after the
  // drag has entered and moved over the page.
  for (const type of ['dragEnter', 'dragOver', 'drop'] as const) {
    await session.send('Input.dispatchDragEvent', { type, x: 700, y: 400, data: { items: [], files, dragOperationsMask: 1 } });
  }
  return told;
}
