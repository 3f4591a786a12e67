import { once } from 'node:events';
import type { Frame, Page } from 'playwright-core';
import { expect, onTestFinished, test, vi } from 'vitest';
import type { Orv } from '../../src/bridge/orv.ts';
import { openBooth } from '../openBooth.ts';

declare const orv: Orv;

const HALL = '#204060';
const FOYER = '#602040';

/** A picture in the hall, on the second display, and another one in the foyer, on the third. */
async function openScreens() {
  const booth = await openBooth({ displays: 3, names: ['Desk', 'Hall', 'Foyer'] });
  const [hall, foyer] = [await booth.displays.watch(1), await booth.displays.watch(2)];
  const ids = await booth.studio.evaluate(async () => {
    await orv.outputs.create();
    const [first, second] = (await orv.getState()).outputs.map(({ id }) => id);
    if (!first || !second) throw new Error('There are no two outputs');
    await orv.outputs.update(first, { name: 'Hall', displayId: 2, layerMask: 0b01 });
    await orv.outputs.update(second, { name: 'Foyer', displayId: 3, layerMask: 0b10 });
    return { hall: first, foyer: second };
  });
  await showPictures(booth.studio);
  await hall.shown(HALL);
  await foyer.shown(FOYER);

  /** The output's page, or the page around it. */
  const frame = (id: string, part: 'o' | 'w'): Frame => {
    const frames = booth.studio
      .context()
      .pages()
      .flatMap((page) => page.frames());
    const [found, ...more] = frames.filter((one) => one.url().startsWith(`http://${part}-${id}.`));
    if (!found || more.length > 0) throw new Error(`There are ${more.length} more pages of this output`);
    return found;
  };
  return { ...booth, ids, hall, foyer, frame };
}

function showPictures(studio: Page): Promise<void> {
  return studio.evaluate(
    async ([background, media]) => {
      await orv.layers.set('background', { kind: 'color', color: background });
      await orv.layers.set('media', { kind: 'color', color: media });
    },
    [HALL, FOYER] as const,
  );
}

test('one screen crashes, another hangs: nobody sees it, and both are live again', async () => {
  const { ids, hall, foyer, frame, studio, log } = await openScreens();
  await vi.waitFor(
    async () => expect([await heldIn(frame(ids.hall, 'w')), await heldIn(frame(ids.foyer, 'w'))]).toEqual([HALL, FOYER]),
    // A busy computer misses some pictures, and the next one comes four seconds later.
    15_000,
  );
  await hall.startAfresh();
  await foyer.startAfresh();

  const devTools = await studio.context().newCDPSession(frame(ids.hall, 'o'));
  devTools.send('Page.crash').catch(() => {});
  hang(frame(ids.foyer, 'o'));
  const status = () => studio.evaluate(async () => Object.values((await orv.getState()).outputStatus).map(({ recovery }) => recovery));
  await vi.waitFor(async () => expect(await status()).toMatchObject([LIVE_AGAIN, LIVE_AGAIN]), 10_000);

  expect(await hall.wrongFrames({ allowed: [HALL] })).toEqual([]);
  expect(await foyer.wrongFrames({ allowed: [FOYER] })).toEqual([]);
  expect(log()).toContain('Output "Foyer" is not responding; holding its last frame');
});

const LIVE_AGAIN = { state: 'live', crashes: 1, recoveredAt: expect.any(Number) };

test('each screen keeps its own picture when displays are unplugged and their cables swapped, also while the program is away', async () => {
  const { displays, hall, foyer, program, ended, start, joinStudio } = await openScreens();
  await displays.name(1, 'Foyer');
  await displays.name(2, 'Hall');
  await displays.unplug(1);
  await foyer.shown(HALL);
  await displays.plug(1);
  await hall.shown(FOYER);
  await foyer.shown(HALL);

  program.kill();
  await ended;
  await displays.name(1, 'Hall');
  await displays.name(2, 'Foyer');
  await displays.unplug(2);
  const next = start();
  onTestFinished(async () => {
    next.kill();
    await once(next, 'exit');
  });
  await showPictures(await joinStudio());
  await hall.shown(HALL);
  await displays.plug(2);
  await foyer.shown(FOYER);
});

function hang(page: Frame): void {
  const run = page.evaluate(() => {
    for (const end = Date.now() + 30_000; Date.now() < end; );
  });
  // It ends with its page.
  run.catch(() => {});
}

/** The colour of the picture that lies under an output's page, to the nearest of those that are used here. */
async function heldIn(window: Frame): Promise<string | undefined> {
  const held = await window.evaluate(() => {
    const canvas = new OffscreenCanvas(1, 1).getContext('2d');
    const picture = document.querySelector('img');
    if (!canvas || !picture || picture.hidden) return [0, 0, 0];
    canvas.drawImage(picture, 0, 0, 1, 1);
    return [...canvas.getImageData(0, 0, 1, 1).data].slice(0, 3);
  });
  const isNear = (colour: string) => held.every((part, n) => Math.abs(part - Number.parseInt(colour.slice(1 + 2 * n, 3 + 2 * n), 16)) < 8);
  return [HALL, FOYER].find(isNear);
}
