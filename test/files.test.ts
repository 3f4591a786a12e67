/*
 * Brings a film from the disk into the running studio in two ways, through the file dialog and by
 * a drop. Both are answered over Chrome's DevTools protocol, which hands the page files by their
 * paths on the disk; a file made by a script has no such path. The imported film is then loaded in
 * a video element, to show that its address works from the page.
 */
import { fileURLToPath } from 'node:url';
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import type { Orv } from '../src/bridge/calls.ts';
import { pageAddress } from '../src/bridge/pageAddress.ts';
import { openBooth } from './openBooth.ts';

declare const orv: Orv;

const film = fileURLToPath(new URL('fixtures/redThenBlue.webm', import.meta.url));

test('a film that the operator chose or dropped comes from the disk into the library, and plays in the studio', async () => {
  const { studio } = await openBooth({ displays: 1 });

  const dialog = studio.waitForEvent('filechooser');
  // Not awaited yet: the import settles after the choice, and the wait for the dialog has to begin
  // before it opens.
  const importing = studio.evaluate(() => orv.media.import());
  expect((await dialog).isMultiple()).toBe(true);
  await choose(studio, [film]);
  const [imported] = await importing;
  expect(imported).toMatchObject({ kind: 'video', fileName: 'redThenBlue.webm', sizeBytes: 2014, missing: false });

  const address = pageAddress(imported?.url ?? '', new URL(studio.url()));
  const seconds = await studio.evaluate(async (src) => {
    const video = Object.assign(document.createElement('video'), { crossOrigin: 'anonymous', src });
    // A film that does not load sends no such event, and the test then ends by its timeout.
    await new Promise((resolve) => video.addEventListener('loadeddata', resolve));
    return video.duration;
  }, address);
  expect(seconds).toBeGreaterThan(1);

  // The drop also carried a file without a path, which is left out of the answer.
  expect(await drop(studio, [film])).toEqual([film]);
});

/** What the system's dialog answers. */
async function choose(page: Page, files: string[]): Promise<void> {
  const session = await page.context().newCDPSession(page);
  const { result } = await session.send('Runtime.evaluate', { expression: "document.querySelector('input[type=file]')" });
  await session.send('DOM.setFileInputFiles', { files, objectId: result.objectId ?? '' });
}

/** Answers the paths that the page is told. */
async function drop(page: Page, files: string[]): Promise<string[]> {
  // Awaited last, for it settles on the drop that is sent below.
  const told = page.evaluate(
    () =>
      new Promise<string[]>((resolve) => {
        // A browser refuses a drop where dragover is not prevented.
        document.addEventListener('dragover', (event) => event.preventDefault());
        document.addEventListener('drop', (event) => {
          event.preventDefault();
          resolve(orv.pathsOf([...(event.dataTransfer?.files ?? []), new File([], 'from no disk')]));
        });
      }),
  );
  const session = await page.context().newCDPSession(page);
  for (const type of ['dragEnter', 'dragOver', 'drop'] as const) {
    await session.send('Input.dispatchDragEvent', { type, x: 700, y: 400, data: { items: [], files, dragOperationsMask: 1 } });
  }
  return told;
}
