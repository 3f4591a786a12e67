/*
 * Checks the sound meters of the Live inputs tab against a browser whose fake microphones play a
 * tone. The helper opens the studio, starts watching the microphones and only then opens the tab,
 * so the tracks it opens are seen. The tests compare the meters' spoken values with the state of
 * those tracks.
 */
import { fileURLToPath } from 'node:url';
import { expect, test } from 'vitest';
import { openStudio } from './openStudio.ts';
import { watchMicrophones } from './watchMicrophones.ts';

/** At -20 dB. */
const tone = fileURLToPath(new URL('./fixtures/tone.wav', import.meta.url));

async function openInputs() {
  const { page } = await openStudio(undefined, undefined, { heard: tone });
  const microphones = await watchMicrophones(page);
  const tab = (name: string) => page.getByRole('tab', { name });
  await tab('Live inputs').click();
  const inputs = page.getByRole('region', { name: 'Live inputs' });
  const meter = (name: string) => inputs.getByRole('meter', { name: `${name}: sound level` });
  return { page, tab, inputs, meter, ...microphones };
}

test('a tone moves the meter of its microphone, which is let go with the tab', async () => {
  const { tab, meter, states, holdBack, give } = await openInputs();
  await expect.poll(() => meter('Fake Audio Input 1').getAttribute('aria-valuetext')).toBe('-20 dB, Sound');
  // One track for each of the two microphones. Ended tracks stay in this list, so it grows with
  // each opening.
  expect(await states()).toEqual(['live', 'live']);
  await tab('Songs').click();
  await expect.poll(states).toEqual(['ended', 'ended']);

  // Some take their time to open, and the operator has gone on meanwhile.
  await holdBack();
  await tab('Live inputs').click();
  await expect.poll(states).toEqual(['ended', 'ended', 'live', 'live']);
  await tab('Songs').click();
  // The two new tracks were already live but held back from the page. Handed over after the tab
  // was left, they must be ended at once.
  await give();
  await expect.poll(states).toEqual(['ended', 'ended', 'ended', 'ended']);
});

test('the microphone of a camera is heard beside it; one that cannot be opened says so', async () => {
  const { page, inputs, meter } = await openInputs();
  await inputs.getByText('fake_device_0').waitFor();
  await page.evaluate(async () => {
    const { mediaDevices } = navigator;
    // The fields of a device are getters on its prototype, which a spread would lose; toJSON gives
    // plain objects.
    const devices = (await mediaDevices.enumerateDevices()).map((device): MediaDeviceInfo => device.toJSON());
    const camera = devices.find(({ kind }) => kind === 'videoinput');
    // The digit picks “Fake Audio Input 1” and its like, and leaves out the default entry.
    const [own, other] = devices.filter(({ kind, label }) => kind === 'audioinput' && /\d/.test(label));
    if (!camera || !own || !other) throw new Error('There are no devices');
    const broken = { ...other, deviceId: 'broken', label: 'Broken microphone' };
    // The shared groupId ties the first microphone to the camera. The second gets an id that no
    // device has, so opening it fails.
    mediaDevices.enumerateDevices = async () => [camera, { ...own, groupId: camera.groupId }, broken];
    // Replacing the function raises no event, so the page has to be told to read the list again.
    mediaDevices.dispatchEvent(new Event('devicechange'));
  });
  await expect.poll(() => meter('fake_device_0 · Camera’s microphone').getAttribute('aria-valuetext')).toBe('-20 dB, Sound');
  await expect.poll(() => meter('Broken microphone').getAttribute('aria-valuetext')).toBe('-60 dB, Not available');
  expect(await meter('Fake Audio Input 2').count()).toBe(0);

  await inputs.getByRole('button', { name: 'Background' }).click();
  const live = page.getByRole('region', { name: 'Live', exact: true });
  await live.getByRole('meter', { name: 'fake_device_0 · Camera’s microphone: sound level' }).waitFor();
});
