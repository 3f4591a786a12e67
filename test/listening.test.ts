/*
 * Tests listening in the studio from two sides. The first test uses the fake microphones and
 * follows their tracks and the state that the program reports. The second plays the main process
 * itself: it pushes suggestions to the page, records the calls that come back, and removes the
 * verse that each call names.
 */
import { fileURLToPath } from 'node:url';
import { expect, test } from 'vitest';
import { IPC } from '../src/bridge/channels.ts';
import type { VerseSuggestion } from '../src/shared/listening/suggestions.ts';
import { passage } from './openSermon.ts';
import { openStudio } from './openStudio.ts';
import { watchMicrophones } from './watchMicrophones.ts';

const tone = fileURLToPath(new URL('./fixtures/tone.wav', import.meta.url));

test('a microphone that opens slowly is heard once, however often listening was switched; one that is unplugged is told', async () => {
  const { page } = await openStudio(undefined, undefined, { heard: tone });
  const { states, holdBack, give } = await watchMicrophones(page);
  await page.getByRole('main').waitFor();
  await holdBack();
  // On, off and on again, each time waiting for the panel, while the microphone is still held
  // back.
  for (const state of ['visible', 'detached', 'visible'] as const) {
    await page.keyboard.press('Control+Shift+A');
    await page.getByRole('region', { name: 'AI suggestions' }).waitFor({ state });
  }
  await expect.poll(async () => (await states()).length).toBe(2);
  await give();
  // Both openings are answered now. The first belongs to the listening that was switched off and
  // must be ended; just the second is heard.
  await expect.poll(states).toEqual(['ended', 'live']);
  const microphone = () => page.evaluate(async () => (await orv.getState()).ai.mics.sermon);
  await expect.poll(microphone).toEqual({ ok: true, label: 'Fake Default Audio Input' });

  await page.evaluate(() => {
    // Calling stop() on a track raises no “ended” event, so it is sent by hand, as when a device
    // is pulled out.
    const [track] = window.opened.slice(-1);
    track?.stop();
    track?.dispatchEvent(new Event('ended'));
  });
  await expect.poll(microphone).toMatchObject({ ok: false, error: 'Fake Default Audio Input was unplugged' });

  // No device has this id. Setting null afterwards must bring a microphone back without a restart.
  await page.evaluate(() => orv.settings.set('ai.micDeviceId', 'gone'));
  await expect.poll(microphone).toMatchObject({ ok: false, error: 'Microphone was unplugged' });
  await page.evaluate(() => orv.settings.set('ai.micDeviceId', null));
  await expect.poll(microphone).toMatchObject({ ok: true });
});

/**
 * The reference doubles as the id, so the recorded calls tell which verse was meant.
 */
const heard = (reference: string): VerseSuggestion => ({
  ...{ kind: 'verse', id: reference, ref: passage(reference), reference, text: 'Jesus wept.', source: 'reference', by: 'rules' },
  ...{ confidence: 0.97, heard: reference, heardAt: 0, at: 0, translation: 'KJV', translationId: 'KJV' },
});

test('a double click shows one verse, not the one that moves up as well, and pauses once; who dismisses by keys goes on there', async () => {
  const { page, desktop } = await openStudio();
  await page.getByRole('main').waitFor();
  const asked: unknown[] = [];
  let suggestions = ['John 11:35', 'Acts 8:30', 'Romans 8:28', 'Psalm 23:1'].map(heard);
  const { ai } = await page.evaluate(() => orv.getState());
  const push = () => desktop.studio.page.send(IPC.state, { suggestions, ai: { ...ai, listening: true } });
  // Removes what was named and sends the shorter list. “ai.pause true” matches no id and leaves
  // the verses as they are.
  desktop.onCall(IPC.call, (_page, method, id) => {
    asked.push(`${method} ${id}`);
    suggestions = suggestions.filter((suggestion) => suggestion.id !== id);
    push();
  });
  push();

  const verses = page.getByRole('list', { name: 'Suggestions' }).getByRole('listitem');
  // The first click takes John 11:35, and Acts 8:30 moves up under the pointer. The second click
  // must not take that one too.
  await verses.first().getByRole('button', { name: 'Live' }).dblclick();
  await expect.poll(() => verses.count()).toBe(3);
  await verses.first().getByRole('button', { name: 'Dismiss' }).press('Enter');
  await expect.poll(() => verses.count()).toBe(2);
  // No element is named here: the focus must have moved to the Dismiss button of the next verse,
  // Romans 8:28.
  await page.keyboard.press('Enter');
  await expect.poll(() => verses.count()).toBe(1);
  await page.getByRole('button', { name: 'Pause AI' }).dblclick({ delay: 100 });
  await verses.getByRole('button', { name: 'Dismiss' }).click();
  await expect.poll(() => verses.count()).toBe(0);
  // The whole record in order, so a second take or a second switch of the pause would show.
  expect(asked).toEqual(['ai.take John 11:35', 'ai.dismiss Acts 8:30', 'ai.dismiss Romans 8:28', 'ai.pause true', 'ai.dismiss Psalm 23:1']);
});
