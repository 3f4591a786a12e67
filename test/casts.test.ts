/*
 * Follows live video from its source to where it is shown: a paired phone in one test, the
 * computer's own camera in the other. Seeing a video element is not enough, so runs waits for
 * frames to go on being counted. The phone must be paired and sharing before the studio can put it
 * on air, and removing the device has to end the picture on the screen. The network output is
 * checked by the colour of one point in the pictures received.
 */
import { fileURLToPath } from 'node:url';
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { buildNdi } from './ndi/buildNdi.ts';
import { watchSource } from './ndi/watchSource.ts';
import { openCaster } from './openCaster.ts';
import { openChurchStudio } from './openChurchStudio.ts';
import { emptyFolder } from './startProgram.ts';

const heard = fileURLToPath(new URL('fixtures/tone.wav', import.meta.url));

/** Waits until a video on the page goes on. */
async function runs(page: Page, video: string) {
  const frames = () => page.locator(video).evaluate((element: HTMLVideoElement) => element.getVideoPlaybackQuality().totalVideoFrames);
  // The count at the start is taken once, and five more frames have to follow: from 12, say, it
  // must pass 17. A picture that stands still fails.
  await expect.poll(frames, { timeout: 20_000 }).toBeGreaterThan((await frames()) + 5);
}

test('a phone casts to two screens and the monitor behind the words, until the operator removes it', async () => {
  const { page, openOutput } = await openChurchStudio(undefined, { heard });
  const ids = await page.evaluate(async () => {
    await orv.outputs.create();
    const outputs = (await orv.getState()).outputs.map(({ id }) => id);
    // The new output is the second in the list; as a window it needs no screen of its own.
    await orv.outputs.update(outputs[1] ?? '', { enabled: true, mode: 'window' });
    await orv.show.liveAt('gloire', 0);
    return outputs;
  });
  const screens = [await openOutput(ids[0] ?? ''), await openOutput(ids[1] ?? '')];
  const { phone } = await openCaster(page);

  // A wrong PIN comes first: it must be refused with a reason and leave the form usable.
  await phone.getByLabel('PIN').fill('1');
  await phone.getByRole('button', { name: 'Pair' }).click();
  await phone.getByRole('alert').getByText('PIN').waitFor();
  await phone.getByLabel('PIN').fill(await page.evaluate(async () => (await orv.getState()).settings['remote.pin']));
  // Pressed twice on purpose. A second pairing would put two Remove buttons in the list below, and
  // the click there needs exactly one.
  await phone.getByRole('button', { name: 'Pair' }).dblclick();
  await phone.getByRole('button', { name: 'Share the camera' }).click();
  await phone.getByText('Ready: the operator can put this on screen').waitFor();

  await page.getByRole('tab', { name: 'Live inputs' }).click();
  await page.getByRole('listitem').filter({ hasText: 'Device camera' }).getByRole('button', { name: 'Background' }).click();
  // Two outputs and the studio's own monitor make three; switching one output off leaves two.
  await phone.getByText('Live on 3 screens').waitFor();
  for (const screen of screens) await runs(screen, '#lane-background video.on');
  await runs(page, 'section[aria-label="Live"] video');
  await page.evaluate((id) => orv.outputs.update(id, { enabled: false }), ids[1] ?? '');
  await phone.getByText('Live on 2 screens').waitFor();

  await page.getByRole('button', { name: 'Settings' }).click();
  await page.getByRole('button', { name: 'Remote & sync' }).click();
  const devices = page.getByRole('region', { name: 'Paired devices' });
  // Matches a device that has been seen at some time, but not the words "seen never".
  await devices.getByText(/seen (?!never)/).waitFor();
  await devices.getByRole('button', { name: 'Remove' }).click();
  await phone.getByRole('alert').getByText('This device was removed. Pair again.').waitFor();
  await screens[0]?.locator('#lane-background video').waitFor({ state: 'detached' });
});

test('a camera stands on a screen and in what is sent over the network, whose browser has no camera', async () => {
  const library = buildNdi(emptyFolder());
  // The studio is pointed to the library built here, and watchSource below receives through the
  // same one.
  const { page, openOutput } = await openChurchStudio(undefined, { heard }, { ORVELLA_NDI_LIB: library });
  const id = await page.evaluate(async () => {
    const [output] = (await orv.getState()).outputs;
    if (!output) throw new Error('The church has no output');
    await orv.outputs.update(output.id, { ndi: { enabled: true, name: 'Hall', alpha: false } });
    return output.id;
  });
  const screen = await openOutput(id);
  await page.getByRole('tab', { name: 'Live inputs' }).click();
  await page.getByRole('listitem').filter({ hasText: 'fake_device_0' }).getByRole('button', { name: 'Media' }).click();

  // The name in brackets is the one given to the output above.
  const nextPicture = watchSource(library, 'BOOTH (Hall)');
  const inside = async () => {
    const { data, width } = await nextPicture();
    // Each point takes four bytes, so this is row 300, column 400; at a width of 1920 it starts at
    // byte 2,305,600. The fourth byte is left out. The middle value may differ from 135 by less
    // than 5.
    return [...data.subarray(4 * (300 * width + 400)).subarray(0, 3)];
  };
  // The browser's own stand-in for a camera shows green.
  await expect.poll(inside, { timeout: 20_000 }).toEqual([0, expect.closeTo(135, -1), 0]);
  await runs(screen, '#lane-media video.on');
});
