import { expect, test } from 'vitest';
import type { Orv } from '../../src/bridge/orv.ts';
import { openBooth } from '../openBooth.ts';
import { shareOf } from '../rig/judge.ts';
import { pressKey } from '../rig/pressKey.ts';
import { watchFrames } from '../rig/watchFrames.ts';

declare const orv: Orv;

const RED = '#c02020';

/** With red on every output, and a keyboard. */
async function openRedBooth(displays: number) {
  const booth = await openBooth({ displays });
  await booth.studio.evaluate((color) => orv.layers.set('background', { kind: 'color', color }), RED);
  return { ...booth, press: (key: Parameters<typeof pressKey>[1]) => pressKey(booth.displays.display, key) };
}

test('on a single display the studio keeps the keyboard, and no output covers it', async () => {
  const { studio, displays, press } = await openRedBooth(1);
  await expect.poll(() => studio.evaluate(async () => Object.values((await orv.getState()).outputStatus)[0]?.fps)).toBeGreaterThan(0);
  const serviceList = await watchFrames(displays.display, { x: 260, y: 200, width: 280, height: 300 });
  expect(shareOf(await serviceList.still(), RED)).toBe(0);
  await press('F2');
  await studio.locator('[data-announcer="polite"]', { hasText: 'Black on' }).waitFor({ state: 'attached' });
});

test('a clicker works on an output once its window has the keyboard, also after its page was loaded again', async () => {
  const { studio, displays, log, press } = await openRedBooth(2);
  const screen = await displays.watch(1);
  await screen.shown(RED);
  const window = studio
    .context()
    .pages()
    .find((page) => page.url().startsWith('http://w-'));
  await window?.bringToFront();
  await press('B');
  await screen.shown('#000000');
  await press('B');
  await screen.shown(RED);

  const output = () => studio.evaluate(async () => (await orv.getState()).outputs[0]);
  const { id = '' } = (await output()) ?? {};
  await studio.evaluate((id) => orv.outputs.reload(id), id);
  await expect.poll(log).toMatch(/"Main projector" recovered/);
  await press('B');
  await screen.shown('#000000');
  await press('Escape');
  await expect.poll(async () => (await output())?.mode).toBe('window');
});
