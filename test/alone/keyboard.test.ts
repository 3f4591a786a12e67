/*
 * Checks which window gets the keys in three situations: one display, a studio that returns from
 * the taskbar, and an output that has the keyboard itself. Keys are pressed on the X display and
 * not sent to a page, so they arrive wherever the focus really is. Red on the outputs makes it
 * easy to see what they cover and when a key has blacked them out.
 */
import { setTimeout } from 'node:timers/promises';
import { expect, test } from 'vitest';
import type { Orv } from '../../src/bridge/orv.ts';
import { joinXServer } from '../../src/desktop/joinXServer.ts';
import { askManager, windowsTitled } from '../../src/desktop/xWindows.ts';
import { openBooth } from '../openBooth.ts';
import { shareOf } from '../rig/judge.ts';
import { pressKey } from '../rig/pressKey.ts';
import { watchFrames } from '../rig/watchFrames.ts';

declare const orv: Orv;

const RED = '#c02020';
/** What a taskbar says to whoever manages the windows. */
const ICONIC = 3;
const BY_OPERATOR = 2;

/** With red on every output, and a keyboard. */
async function openRedBooth(displays: number) {
  const booth = await openBooth({ displays });
  await booth.studio.evaluate((color) => orv.layers.set('background', { kind: 'color', color }), RED);
  // Aimed at the display instead of a window: a key that reaches the wrong window, or none, makes
  // the test fail.
  return { ...booth, press: (key: Parameters<typeof pressKey>[1]) => pressKey(booth.displays.display, key) };
}

test('on a single display the studio keeps the keyboard, and no output covers it', async () => {
  const { studio, displays, press } = await openRedBooth(1);
  // The output has to be drawing before the absence of red means anything.
  await expect.poll(() => studio.evaluate(async () => Object.values((await orv.getState()).outputStatus)[0]?.fps)).toBeGreaterThan(0);
  // A piece of the studio's list of items. A single red pixel in it would mean that an output lies
  // on top.
  const serviceList = await watchFrames(displays.display, { x: 260, y: 200, width: 280, height: 300 });
  expect(shareOf(await serviceList.still(), RED)).toBe(0);
  await press('F2');
  // Attached is enough, since text meant for screen readers need not be visible.
  await studio.locator('[data-announcer="polite"]', { hasText: 'Black on' }).waitFor({ state: 'attached' });
});

test('a studio that comes back from the taskbar hears keys at once', async () => {
  const { studio, displays, press } = await openRedBooth(1);
  const x = await joinXServer(displays.display);
  await expect.poll(() => windowsTitled(x, 'Orvella')).toHaveLength(1);
  // The poll above has seen the window, so the root is here for the type's sake.
  const [window = x.root] = await windowsTitled(x, 'Orvella');
  // The first number in WM_STATE is the state itself.
  const isMinimised = async () => (await x.list(window, await x.atom('WM_STATE')))[0] === ICONIC;
  await askManager(x, window, 'WM_CHANGE_STATE', ICONIC);
  await expect.poll(isMinimised).toBe(true);
  // The program looks four times a second, when it finds the time.
  await setTimeout(2000);
  await askManager(x, window, '_NET_ACTIVE_WINDOW', BY_OPERATOR);
  await expect.poll(isMinimised).toBe(false);
  await x.leave();
  const isBlack = async () => {
    // Pressed anew at each look, because a key that comes before the studio has the focus is lost.
    // The interval of a second leaves time for one press to take effect before the next.
    await press('F2');
    return studio.evaluate(async () => (await orv.getState()).layers.logo?.kind);
  };
  await expect.poll(isBlack, { interval: 1000, timeout: 10_000 }).toBe('color');
});

test('a clicker works on an output once its window has the keyboard, also after its page was loaded again', async () => {
  const { studio, displays, log, press } = await openRedBooth(2);
  const screen = await displays.watch(1);
  await screen.shown(RED);
  // Outputs are pages of the same browser, told apart from the studio by how their address begins.
  const window = studio
    .context()
    .pages()
    .find((page) => page.url().startsWith('http://w-'));
  await window?.bringToFront();
  await press('B');
  await screen.shown('#000000');
  // The same key takes the black away again, so red must return.
  await press('B');
  await screen.shown(RED);

  const output = () => studio.evaluate(async () => (await orv.getState()).outputs[0]);
  const { id = '' } = (await output()) ?? {};
  await studio.evaluate((id) => orv.outputs.reload(id), id);
  // A key pressed while the page is still loading could be lost, so the log has to report the
  // recovery first. The window is not brought to the front again: it must have kept the keyboard.
  await expect.poll(log).toMatch(/"Main projector" recovered/);
  await press('B');
  await screen.shown('#000000');
  await press('Escape');
  await expect.poll(async () => (await output())?.mode).toBe('window');
});
