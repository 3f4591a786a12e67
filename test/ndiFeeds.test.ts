/*
 * Turns on the NDI feed of an output in the studio's Settings and looks at the pictures that a
 * separate receiver gets. The church's files are filled and closed before the studio opens the
 * same folder. The pictures are judged by counting kinds of pixels, which also allows one picture
 * to be compared with another after a restart.
 */
import { readdirSync } from 'node:fs';
import { dirname } from 'node:path';
import { expect, test } from 'vitest';
import type { NdiCapturedFrame } from '../src/main/video/ndi/NdiReceiver.ts';
import { cleanTheme } from '../src/shared/library/cleanTheme.ts';
import { DEFAULT_THEME_DEF } from '../src/shared/library/themes.ts';
import { openChurch } from './church.ts';
import { buildNdi } from './ndi/buildNdi.ts';
import { watchSource } from './ndi/watchSource.ts';
import { openStudio } from './openStudio.ts';
import { emptyFolder } from './startProgram.ts';
import { TestClock } from './TestClock.ts';

async function openOutputs(environment?: NodeJS.ProcessEnv, fill = (_church: Awaited<ReturnType<typeof openChurch>>): void => {}) {
  const folder = emptyFolder();
  const church = await openChurch(folder, new TestClock());
  // The library has to be filled before the church is closed, as the studio reads the folder
  // afterwards.
  fill(church);
  church.close();
  const studio = await openStudio(folder, environment);
  await studio.page.getByRole('button', { name: 'Settings' }).click();
  const output = studio.page.getByRole('listitem', { name: 'Main projector' });
  return { ...studio, output, send: output.getByRole('checkbox', { name: 'Send Main projector over NDI' }) };
}

/** How many pixels are of each kind. */
function lookAt({ data }: NdiCapturedFrame) {
  const counts = { nothing: 0, words: 0, shadow: 0, other: 0 };
  // Four bytes make a pixel, in the order blue, green, red, alpha. So 255, 255, 255, 255 counts as
  // words, 0, 0, 0, 128 as shadow, and whatever has alpha 0 as nothing, whatever its colour.
  for (let i = 0; i < data.length; i += 4) {
    const [blue = 0, green = 0, red = 0, alpha = 0] = data.subarray(i, i + 4);
    if (alpha === 0) counts.nothing++;
    else if (alpha === 255 && Math.min(blue, green, red) > 250) counts.words++;
    else if (alpha < 255 && Math.max(blue, green, red) < 5) counts.shadow++;
    else counts.other++;
  }
  return counts;
}

test('another computer gets the words over nothing, with their shadow, also after the process that sends them was killed', async () => {
  const library = buildNdi(emptyFolder());
  const { page, output, send } = await openOutputs({ ORVELLA_NDI_LIB: library }, ({ themes }) =>
    themes.put({ ...cleanTheme({ name: 'Usual', def: DEFAULT_THEME_DEF }), id: 'usual', isDefault: true }),
  );
  await page.evaluate(() => orv.show.liveAt('gloire', 0));
  await output.getByRole('button', { name: 'Background', exact: true }).click();
  await send.click();
  await output.getByText('Sending as “Main projector” · 0 receivers').waitFor();

  const nextPicture = watchSource(library, 'BOOTH (Main projector)');
  const first = await nextPicture();
  const { nothing, words, shadow, other } = lookAt(first);
  expect([first.width, first.height, first.fps]).toEqual([1920, 1080, 30]);
  // The picture has 1920 × 1080 = 2,073,600 pixels, so more than 72 % of it must be empty.
  expect(nothing).toBeGreaterThan(1_500_000);
  expect(words).toBeGreaterThan(50_000);
  expect(shadow).toBeGreaterThan(50_000);
  expect(other).toBeLessThan(50_000);
  await output.getByText('Sending as “Main projector” · 1 receiver').waitFor();

  // The stand-in keeps a file for each source, named after its process.
  const senders = () => readdirSync(dirname(library)).flatMap((name) => (name.endsWith('.source') ? Number.parseInt(name, 10) : []));
  const [killed = 0] = senders();
  process.kill(killed, 'SIGKILL');
  // A killed process cannot remove its file, so the old one stays beside that of the new process,
  // which makes 2.
  await expect.poll(() => senders().length).toBe(2);
  // The same receiver goes on, and the new sender's picture has exactly the same counts.
  expect(lookAt(await nextPicture())).toEqual({ nothing, words, shadow, other });
});

test('without the library Settings says what is missing', async () => {
  const { output, send } = await openOutputs();
  await output.getByText('NDI needs the free NDI Runtime: install NDI Tools from ndi.video/tools').waitFor();
  // The reason is on the page by now, so the state of the checkbox can be read once.
  expect(await send.isDisabled()).toBe(true);
});
