/*
 * Tests the page that draws an output, in real windows whose displays are filmed. Layers are
 * pushed to the page, and the recorded frames are searched for any colour that should not have
 * been seen, however briefly. Most tests share the window opened on display 1, so what one leaves
 * there is still standing when the next begins. Messages from the page are kept with their time
 * and tell when it was ready or what failed.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { IPC } from '../../src/bridge/channels.ts';
import { mediaUrl } from '../../src/shared/library/mediaUrl.ts';
import { DEFAULT_THEME_DEF } from '../../src/shared/library/themes.ts';
import { emptyLayers, type OutputContent, type OutputLayers } from '../../src/shared/show/layers.ts';
import { textSlide } from '../../src/shared/show/textSlides.ts';
import { makeFilm } from '../makeFilm.ts';
import { openScreens } from '../openScreens.ts';
import { watchFrames } from '../rig/watchFrames.ts';

const GREY = '#b4b4b4';
const BLUE = '#204060';

let folder: string;
let screens: Awaited<ReturnType<typeof openScreens>>;
let screen: ReturnType<typeof screens.open>;
/** How long media named `slow…` keep their page waiting. */
let slowMs = 0;

beforeAll(async () => {
  folder = mkdtempSync(join(tmpdir(), 'orvella-media-'));
  const file = (name: string) => join(folder, name);
  makeFilm(file('grey.png'), `color=${GREY}:s=320x180:d=0.1,trim=end_frame=1`);
  // The same grey in every frame, so it does not matter where in the film the page begins.
  makeFilm(file('grey.webm'), `color=${GREY}:s=320x180:r=30:d=4`);
  // A second is 25 steps brighter than the one before.
  makeFilm(file('dawn.webm'), "color=black:s=320x180:r=30:d=8,format=gray,geq=lum='40+25*T'");
  screens = await openScreens({
    sizes: [
      { width: 1280, height: 720 },
      { width: 1280, height: 720 },
    ],
    // Plays a graphics card.
    switches: ['--enable-unsafe-swiftshader'],
    async media(id) {
      // Read at each request, so a test sets the delay just before it pushes.
      if (id.startsWith('slow')) await new Promise((resolve) => setTimeout(resolve, slowMs));
      // An id becomes a file name in two steps: slow-grey-png loses its prefix and then turns its
      // first hyphen into a dot, which gives grey.png. missing-png leads to a file that was never
      // made.
      return file(id.replace(/^slow-/, '').replace('-', '.'));
    },
  });
  screen = screens.open(1);
});
afterAll(async () => {
  // The screens are missing if the setup failed early; the folder is still removed then.
  await screens?.close();
  rmSync(folder, { recursive: true, force: true });
});

const watch = () => watchFrames(screens.display, screen.area);
/**
 * The list of messages grows over all tests on this window, so the time keeps out those of earlier
 * ones.
 */
const told = (channel: string, since: number) => screen.told.filter(({ at, channel: on }) => on === channel && at >= since);
const image = (id: string): OutputContent => ({ kind: 'image', mediaUrl: mediaUrl(id, `${id}.png`), name: id, fit: 'cover' });
const video = (id: string): OutputContent => ({
  ...{ kind: 'video', mediaUrl: mediaUrl(id, `${id}.webm`), name: id, fit: 'cover', loop: true },
  startedAt: Date.now(),
});

test('backgrounds fade into each other: it gets neither darker nor brighter in between', async () => {
  const display = await watch();
  screen.push({ background: { kind: 'color', color: GREY } });
  await display.shown(GREY);
  // Frames from before the grey would otherwise be judged as well.
  await display.startAfresh();
  for (const background of [
    image('grey-png'),
    video('grey-webm'),
    image('slow-grey-png'),
    video('slow-grey-webm'),
  ] satisfies OutputContent[]) {
    // Shorter than the wait below, which leaves the late media 900 ms to arrive and fade in.
    slowMs = 600;
    screen.push({ background });
    await new Promise((resolve) => setTimeout(resolve, 1500));
  }
  expect(await display.wrongFrames({ allowed: [GREY] })).toEqual([]);
});

test('a page that loads again goes on in the middle of the video, over the picture that was held', async () => {
  const display = await watch();
  screen.push({ background: video('dawn-webm') });
  // Lets the film get to about 40 + 25 * 3 = 115 before it is held.
  await new Promise((resolve) => setTimeout(resolve, 3000));
  const heldAt = Date.now();
  // A capture that takes too long is given up.
  await screen.window.hold(await vi.waitUntil(() => screen.window.capture(), { timeout: 10_000 }));
  await display.brightnesses();

  const loadedAt = Date.now();
  screen.reload();
  await vi.waitFor(() => expect(told(IPC.outputReady, loadedAt)).toHaveLength(1), 5000);
  const seen = await display.brightnesses();
  // The video falls back to what was held, and no further.
  const falls = seen.map(({ at, brightness }, n) => (seen[n - 1]?.brightness ?? 0) - brightness - (25 * (at - heldAt)) / 1000);
  expect(Math.max(...falls)).toBeLessThan(5);
  // A film that began again would stand near 40 and not above 115.
  expect(seen.at(-1)?.brightness).toBeGreaterThan(40 + 25 * 3);
});

test('words do not vanish while a page that comes back takes over from the picture that was held', async () => {
  // On a graphics card that is slow: there a canvas comes late to the screen.
  slowMs = 0;
  // The blue lies under the grey slide, so any moment without the slide shows up as a blue frame.
  const output = screens.open(2, { background: { kind: 'color', color: BLUE }, slide: image('slow-grey-png') }, false);
  const display = await watchFrames(screens.display, output.area);
  await display.shown(GREY);
  await output.window.hold(await vi.waitUntil(() => output.window.capture(), { timeout: 10_000 }));
  // The shared `told` reads the other window's messages, so this one needs its own look.
  const isReady = (since: number) => output.told.some(({ at, channel }) => channel === IPC.outputReady && at >= since);
  await display.startAfresh();
  // Four quick returns, then one whose picture comes three seconds late, when the held picture has
  // to bridge the gap.
  for (const waitMs of [0, 0, 0, 0, 3000]) {
    slowMs = waitMs;
    const loadedAt = Date.now();
    output.reload();
    await vi.waitUntil(() => isReady(loadedAt), 5000);
    await display.still();
  }
  expect(await display.wrongFrames({ allowed: [GREY] })).toEqual([]);
  // A later test opens its own window on display 2.
  output.window.close();
});

test('a page is ready when its first picture stands, and does not wait for ever; until then the held one is seen', async () => {
  // The empty layers remove what earlier tests left: a push changes the layers it names, and the
  // others stay.
  screen.push({ ...emptyLayers(), background: { kind: 'color', color: BLUE } });
  const display = await watch();
  await display.shown(BLUE);
  await screen.window.hold(await vi.waitUntil(() => screen.window.capture(), { timeout: 10_000 }));
  await display.startAfresh();
  // A picture that takes 1 second is waited for, so the page is ready after it. One that takes 4
  // seconds is not: the page says it is ready before the picture has arrived.
  for (const [waitMs, readyWithin] of [
    [1000, [1000, 2500]],
    [4000, [2500, 3900]],
  ] as const) {
    slowMs = waitMs;
    screen.push({ background: image('slow-grey-png') });
    const loadedAt = Date.now();
    screen.reload();
    await vi.waitFor(() => expect(told(IPC.outputReady, loadedAt)).toHaveLength(1), 5000);
    const took = (told(IPC.outputReady, loadedAt)[0]?.at ?? 0) - loadedAt;
    expect(took).toBeGreaterThan(readyWithin[0]);
    expect(took).toBeLessThan(readyWithin[1]);
    await display.shown(GREY);
  }
  // Blue is the held picture and grey the new one. Black in between would mean that neither was
  // there.
  expect(await display.wrongFrames({ allowed: [BLUE, GREY] })).toEqual([]);
});

test('the frame rate is told each second, also while nothing moves', async () => {
  const display = await watch();
  screen.push({ ...emptyLayers(), background: { kind: 'color', color: BLUE } });
  await display.shown(BLUE);
  const since = Date.now();
  // A second message proves that the telling goes on by itself, as the plain colour gives the page
  // nothing to redraw.
  await vi.waitUntil(() => told(IPC.outputStats, since).length > 1, 10_000);
});

test('a slide whose picture comes too late is never seen', async () => {
  const display = await watch();
  screen.push({ ...emptyLayers(), background: { kind: 'color', color: BLUE } });
  await display.shown(BLUE);
  await display.startAfresh();
  slowMs = 500;
  screen.push({ slide: image('slow-grey-png') });
  // Replaces the slide while its picture is still 500 ms away. The wait below outlasts that, so a
  // picture that turned up after all would be filmed.
  screen.push({ slide: { kind: 'color', color: BLUE } });
  await new Promise((resolve) => setTimeout(resolve, 1200));
  expect(await display.wrongFrames({ allowed: [BLUE] })).toEqual([]);
});

test('a layer that cannot be shown is cleared alone, and the log says why', async () => {
  const display = await watch();
  screen.push({ ...emptyLayers(), slide: { kind: 'color', color: BLUE }, logo: { kind: 'color', color: GREY } });
  await display.shown(GREY);
  const since = Date.now();
  screen.push({ logo: image('missing-png') });
  // The logo lay over the slide. Blue shows that it was taken away and that the slide beneath,
  // which this push did not name, stayed.
  await display.shown(BLUE);
  expect(told(IPC.logError, since).map(({ values }) => values[0])).toEqual(['Could not show image on logo: HTTP 404']);
});

test('a graphics card draws the same picture as a plain canvas', async () => {
  const layers: Partial<OutputLayers> = {
    ...emptyLayers(),
    background: { kind: 'color', color: BLUE },
    slide: { kind: 'slide', slide: textSlide(DEFAULT_THEME_DEF, 'Streams of mercy, never ceasing', null) },
    lowerThird: { kind: 'text', text: 'Ana Ruiz\nGuest speaker' },
    messages: { kind: 'message', text: 'The blue car', style: 'banner', targets: 'all' },
  };
  // Both displays are 1280 by 720, so the two pictures can be compared byte for byte.
  const card = screens.open(2, layers, false);
  screen.push(layers);
  const [flat, drawn] = await Promise.all(
    [screen, card].map(async ({ area }) => {
      const display = await watchFrames(screens.display, area);
      // White comes with the words; a picture taken earlier could show the colours alone.
      await display.showsSome('#ffffff');
      return display.still();
    }),
  );
  // Checked first, as a layer that failed on the card would be reported here with its reason.
  expect(card.told.filter(({ channel }) => channel === IPC.logError)).toEqual([]);
  // If either picture is missing this fails too: an absent `drawn` gives undefined, and an absent
  // `flat` becomes an empty buffer.
  expect(drawn?.equals(flat ?? Buffer.alloc(0))).toBe(true);
});
