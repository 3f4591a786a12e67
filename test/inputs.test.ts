import { join } from 'node:path';
import { expect, test } from 'vitest';
import { makeTone } from './makeTone.ts';
import { openStudio } from './openStudio.ts';
import { emptyFolder } from './startProgram.ts';

test('a tone moves the meter of its microphone', async () => {
  const { page } = await openStudio(undefined, undefined, { heard: makeTone(join(emptyFolder(), 'tone.wav'), 0.1) });
  await page.getByRole('tab', { name: 'Live inputs' }).click();
  const tab = page.getByRole('region', { name: 'Live inputs' });
  const meter = tab.getByRole('meter', { name: 'Fake Audio Input 1: sound level' });
  await expect.poll(() => meter.getAttribute('aria-valuetext')).toBe('-20 dB, Sound');
  await page.screenshot({ path: '/tmp/midi-inputs.png' });
});
