import { fileURLToPath } from 'node:url';
import { expect, test } from 'vitest';
import { openStudio } from './openStudio.ts';

/** At -20 dB. */
const tone = fileURLToPath(new URL('./fixtures/tone.wav', import.meta.url));

declare global {
  interface Window {
    /** All that the page has opened. */
    opened: MediaStreamTrack[];
    /** The page gets what it opens when this is fulfilled. */
    given: Promise<void>;
    give(): void;
  }
}

async function openInputs() {
  const { page } = await openStudio(undefined, undefined, { heard: tone });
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
  const tab = (name: string) => page.getByRole('tab', { name });
  await tab('Live inputs').click();
  const inputs = page.getByRole('region', { name: 'Live inputs' });
  const meter = (name: string) => inputs.getByRole('meter', { name: `${name}: sound level` });
  const states = () => page.evaluate(() => window.opened.map(({ readyState }) => readyState));
  return { page, tab, inputs, meter, states };
}

test('a tone moves the meter of its microphone, which is let go with the tab', async () => {
  const { page, tab, meter, states } = await openInputs();
  await expect.poll(() => meter('Fake Audio Input 1').getAttribute('aria-valuetext')).toBe('-20 dB, Sound');
  expect(await states()).toEqual(['live', 'live']);
  await tab('Songs').click();
  await expect.poll(states).toEqual(['ended', 'ended']);

  // Some take their time to open, and the operator has gone on meanwhile.
  await page.evaluate(() => {
    window.given = new Promise((give) => Object.assign(window, { give }));
  });
  await tab('Live inputs').click();
  await expect.poll(states).toEqual(['ended', 'ended', 'live', 'live']);
  await tab('Songs').click();
  await page.evaluate(() => window.give());
  await expect.poll(states).toEqual(['ended', 'ended', 'ended', 'ended']);
});

test('the microphone of a camera is heard beside it; one that cannot be opened says so', async () => {
  const { page, inputs, meter } = await openInputs();
  await inputs.getByText('fake_device_0').waitFor();
  await page.evaluate(async () => {
    const { mediaDevices } = navigator;
    const devices = (await mediaDevices.enumerateDevices()).map((device): MediaDeviceInfo => device.toJSON());
    const camera = devices.find(({ kind }) => kind === 'videoinput');
    const [own, other] = devices.filter(({ kind, label }) => kind === 'audioinput' && /\d/.test(label));
    if (!camera || !own || !other) throw new Error('There are no devices');
    const broken = { ...other, deviceId: 'broken', label: 'Broken microphone' };
    mediaDevices.enumerateDevices = async () => [camera, { ...own, groupId: camera.groupId }, broken];
    mediaDevices.dispatchEvent(new Event('devicechange'));
  });
  await expect.poll(() => meter('fake_device_0 · Camera’s microphone').getAttribute('aria-valuetext')).toBe('-20 dB, Sound');
  await expect.poll(() => meter('Broken microphone').getAttribute('aria-valuetext')).toBe('-60 dB, Not available');
  expect(await meter('Fake Audio Input 2').count()).toBe(0);
});
