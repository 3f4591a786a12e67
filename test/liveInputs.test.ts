/*
 * Shows live pictures in the studio and checks that they reach two output windows and the Live
 * monitor. Network pictures come from a sender inside the test process, camera pictures from the
 * browser's fake device. The checks either look for a colour or count new video frames, and
 * several tests break the source and expect the picture to return.
 */
import { execFileSync } from 'node:child_process';
import { fileURLToPath } from 'node:url';
import type { Page } from 'playwright-core';
import { expect, onTestFinished, test } from 'vitest';
import { NdiRuntime } from '../src/main/video/ndi/NdiRuntime.ts';
import { NdiSender } from '../src/main/video/ndi/NdiSender.ts';
import { showsColour } from './colours.ts';
import { buildNdi } from './ndi/buildNdi.ts';
import { openChurchStudio } from './openChurchStudio.ts';
import { emptyFolder } from './startProgram.ts';

const tone = fileURLToPath(new URL('fixtures/tone.wav', import.meta.url));
const [RED, BLUE] = ['#c00000', '#0000c0'];

/** Another computer, which sends pictures of one colour with some bytes between their rows. */
function sendOver(library: string, name: string) {
  const runtime = new NdiRuntime(library);
  const sender = new NdiSender(runtime.requireNdi(), name);
  // A row of 320 pixels takes 1280 bytes, so each stride of 1344 leaves 64 bytes that are no
  // picture. A receiver that ignored the stride would show slanted rows.
  const [width, height, stride] = [320, 180, 1344];
  const data = Buffer.alloc(stride * height);
  const send = (colour: string) => {
    const [red = 0, green = 0, blue = 0] = Buffer.from(colour.slice(1), 'hex');
    // The bytes go in as blue, green, red and alpha, and only over the picture part of each row.
    for (let y = 0; y < height; y++) data.fill(Buffer.from([blue, green, red, 255]), y * stride, y * stride + 4 * width);
  };
  // The same buffer goes out about thirty times a second. Calling send() merely repaints it, and
  // the next tick carries the new colour.
  const sending = setInterval(() => sender.send({ width, height, stride, data, fps: 30 }), 33);
  // The timer stops first, so that nothing is sent through a closed sender; the runtime goes last.
  onTestFinished(() => {
    clearInterval(sending);
    sender.close();
    runtime.shutdownNdi();
  });
  return send;
}

/** The studio with what its Live inputs tab has, and two screens. */
async function openScreens(environment?: NodeJS.ProcessEnv) {
  const { page, openOutput } = await openChurchStudio(undefined, { heard: tone }, environment);
  // The studio starts with one output. The second is created here and must be enabled in window
  // mode before its page can be opened.
  const [first = '', second = ''] = await page.evaluate(async () => {
    await orv.outputs.create();
    const ids = (await orv.getState()).outputs.map(({ id }) => id);
    await orv.outputs.update(ids[1] ?? '', { enabled: true, mode: 'window' });
    return ids;
  });
  const screens = [await openOutput(first), await openOutput(second)] as const;
  await page.getByRole('tab', { name: 'Live inputs' }).click();
  const input = (name: string) => page.getByRole('listitem').filter({ hasText: name });
  return { page, screens, input };
}

const LIVE_MONITOR = 'section[aria-label="Live"] video';

/**
 * The monitor is part of the studio's own page, so it is checked there and not among the screens.
 */
async function showEverywhere(page: Page, screens: readonly Page[], colour: string) {
  for (const screen of screens) await showsColour(screen, colour);
  await showsColour(page, colour, LIVE_MONITOR);
}

test('a network source stands on two outputs and in the monitor, also after the process that receives it was killed', async () => {
  const library = buildNdi(emptyFolder());
  const send = sendOver(library, 'Cam');
  const { page, screens, input } = await openScreens({ ORVELLA_NDI_LIB: library });
  send(RED);
  await input('BOOTH (Cam)').getByRole('button', { name: 'Media' }).click();
  await showEverywhere(page, screens, RED);

  // The library lies in a folder made for this test, so its path picks the right process. There
  // must be exactly one match: two lines of output would not make a number.
  process.kill(Number(execFileSync('pgrep', ['-f', `ndiInputs.js ${library}`])), 'SIGKILL');
  // A new colour, since a last red picture left standing would otherwise look like success.
  send(BLUE);
  await showEverywhere(page, screens, BLUE);
});

test('a network source that is off ends the film before it, and what follows shows as always', async () => {
  const library = buildNdi(emptyFolder());
  const { page, screens } = await openScreens({ ORVELLA_NDI_LIB: library });
  const film = { type: 'media', refId: 'film', themeId: null, advanceEverySec: null, overrides: {} } as const;
  const playing = (screen: Page) => screen.locator('#lane-media video[src]');
  // Both conditions must hold for the same element: it plays the film and is the one switched on.
  const isShown = (screen: Page) => playing(screen).and(screen.locator('.on')).waitFor();
  const goLive = () =>
    page.evaluate(async (draft) => {
      await orv.show.preview({ draft });
      await orv.show.goLive();
    }, film);
  await goLive();
  for (const screen of screens) await isShown(screen);
  const off = { kind: 'live', source: 'ndi', id: 'BOOTH (Off)', name: 'BOOTH (Off)', fit: 'contain' } as const;
  await page.evaluate((content) => orv.layers.set('media', content), off);
  // Waits until the film's element is gone, so that the one found after the next goLive is new.
  for (const screen of screens) await playing(screen).waitFor({ state: 'detached' });
  await goLive();
  for (const screen of screens) await isShown(screen);
});

/** New pictures come. */
async function runs(page: Page, video: string) {
  const frames = () => page.locator(video).evaluate((element: HTMLVideoElement) => element.getVideoPlaybackQuality().totalVideoFrames);
  // The starting count is read once, before the polling begins; more than five further frames must
  // follow it. A frozen picture stays at its count and fails.
  await expect.poll(frames, { timeout: 20_000 }).toBeGreaterThan((await frames()) + 5);
}

/** As the system does: the browser's own stand-in for a camera stays plugged in. */
async function pullOut(page: Page) {
  await page.evaluate(() => {
    const { mediaDevices } = navigator;
    // Bound, because the browser's function needs its own object as this.
    const list = mediaDevices.enumerateDevices.bind(mediaDevices);
    mediaDevices.enumerateDevices = async () => (await list()).filter(({ kind }) => kind !== 'videoinput');
    for (const { srcObject } of document.querySelectorAll('video')) {
      if (!(srcObject instanceof MediaStream)) continue;
      for (const track of srcObject.getVideoTracks()) {
        // Stopping a track from a script raises no “ended” event, so the page would not notice
        // without this one.
        track.stop();
        track.dispatchEvent(new Event('ended'));
      }
    }
  });
  // The replacement is a property of the object itself; deleting it uncovers the browser's own
  // function again.
  return () => page.evaluate(() => Reflect.deleteProperty(navigator.mediaDevices, 'enumerateDevices'));
}

test('a camera stands on the screens and in the monitor, and comes back by itself after it was pulled out', async () => {
  const { page, screens, input } = await openScreens();
  await input('fake_device_0').getByRole('button', { name: 'Media' }).click();
  const runEverywhere = async () => {
    for (const screen of screens) await runs(screen, '#lane-media video.on');
    await runs(page, LIVE_MONITOR);
  };
  await runEverywhere();
  // The studio's page and both screens each have their own list of devices, so the camera is
  // pulled out in all three.
  const putBack = await Promise.all([page, ...screens].map(pullOut));
  const stands = () => screens[0].locator('#lane-media video').evaluate((video: HTMLVideoElement) => video.srcObject !== null);
  // The screen must first let go of the camera; otherwise the frames counted later would not prove
  // a return.
  await expect.poll(stands).toBe(false);
  // No devicechange event is sent here, so the pages have to find the camera again without one.
  await Promise.all(putBack.map((put) => put()));
  await runEverywhere();
});

test('a camera stands behind the words of one output alone', async () => {
  const { page, screens } = await openScreens();
  await page.getByRole('button', { name: 'Settings' }).click();
  await page
    .getByRole('listitem', { name: 'Main projector' })
    .getByLabel('Behind the words on this output')
    .selectOption('Camera: fake_device_0');
  await runs(screens[0], '#lane-background video.on');
  // The setting belongs to the main projector, so the second output must have no video element at
  // all, not just a hidden one.
  expect(await screens[1].locator('video').count()).toBe(0);
});
