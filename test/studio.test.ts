/*
 * Checks the way from the operator's hands to the output's screen, and what is told when that way
 * is broken. The tests open the studio with openStudio and, where they need a screen, the output
 * "main" as a page of its own. To cause a failure they replace the handler of a channel or block a
 * script.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { IPC } from '../src/bridge/channels.ts';
import { openStudio } from './openStudio.ts';
import { showText } from './showText.ts';

test('a typed text goes live, the Live monitor shows it, and Clear takes it off', async () => {
  const { page, openOutput } = await openStudio();
  const screen = await openOutput('main');
  await showText(page, 'Come, Thou fount');
  await page.getByRole('img', { name: 'Live output: Come, Thou fount' }).waitFor();
  await expect.poll(() => hasWords(screen)).toBe(true);

  await page.getByRole('button', { name: 'Clear F3' }).click();
  await page.getByRole('button', { name: 'Slide is clear' }).waitFor();
  await expect.poll(() => hasWords(screen)).toBe(false);
});

test('a screen that can draw no words does not pass for a healthy one', async () => {
  const { page, desktop, openOutput } = await openStudio();
  const told: string[] = [];
  desktop.onMessage(IPC.logError, (_from, problem) => told.push(String(problem)));
  desktop.onMessage(IPC.outputBeat, () => told.push('beat'));
  desktop.onMessage(IPC.outputReady, () => told.push('ready'));
  // Has to stand before the output opens, since its page asks for the worker script while it
  // loads.
  await page.context().route(/\/worker-/, (route) => route.abort());
  const screen = await openOutput('main');
  await expect.poll(() => told).toEqual(['Compositor worker failed: its script did not load']);
  // A page that is alive says so four times a second, and a slow one that it is ready after a second and a half.
  await screen.waitForTimeout(2000);
  expect(told).toHaveLength(1);
});

test('the operator reads why the menu could not undo', async () => {
  const { page, desktop } = await openStudio();
  await page.getByRole('main').waitFor();
  // Only now do calls begin to fail, as the studio needs working answers until its main part is
  // there.
  desktop.onCall(IPC.call, () => {
    throw new Error('Another program holds the library');
  });

  desktop.operator.chooses('Edit', 'Undo');
  await page.getByRole('alert').getByText('Another program holds the library').waitFor();
});

/** Whether anything stands over the background of an output. */
const hasWords = (screen: Page) =>
  screen.locator('canvas').evaluate((canvas: HTMLCanvasElement) => {
    const pen = new OffscreenCanvas(canvas.width, canvas.height).getContext('2d');
    pen?.drawImage(canvas, 0, 0);
    // The bytes are red, green, blue and opacity in turn, and all four count. One opaque pixel,
    // with 255 as its last byte, is enough for true, whatever its colour; false needs a canvas
    // that is see-through nearly everywhere.
    return pen?.getImageData(0, 0, canvas.width, canvas.height).data.some((part) => part > 200);
  });
