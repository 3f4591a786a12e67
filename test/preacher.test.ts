/*
 * Plays a recorded sentence to the studio as its sound and follows it from the suggestions bar to
 * the verse on the screens.
 */
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { onScreens } from './onScreens.ts';
import { openStudio } from './openStudio.ts';
import { installSmallModel } from './smallModels.ts';
import { speakInto } from './speak.ts';
import { emptyFolder, usedFolder } from './startProgram.ts';

test('the words of the preacher stand in the bar, and Enter shows the verse that he names', async () => {
  const speech = join(emptyFolder(), 'speech.wav');
  speakInto(speech, 'Please open your Bibles with me to John chapter three verse sixteen.');
  const folder = usedFolder();
  installSmallModel(folder);
  const { page } = await openStudio(folder, undefined, { heard: speech });
  await page.getByRole('main').waitFor();
  await page.keyboard.press('Control+Shift+A');

  const bar = page.getByRole('region', { name: 'AI suggestions' });
  await bar.getByRole('button', { name: 'Listening' }).waitFor();
  await bar.getByText(/^“.*open your Bibles/i).waitFor();
  const verse = bar.getByRole('listitem').first();
  await verse.getByText('John 3:16').waitFor();
  await verse.getByText('said').waitFor();
  // Enter has something to take only once the verse stands in the list, so the waits above come
  // first.
  await page.keyboard.press('Enter');
  // The layers are brought out of the page before `onScreens` reads them: that function is
  // imported here and does not exist in the browser.
  const slide = () => page.evaluate(async () => (await orv.getState()).layers).then((layers) => onScreens(layers).slide);
  await expect.poll(slide).toContain('For God so loved the world');
  await expect.poll(() => bar.getByRole('listitem').count()).toBe(0);
});
