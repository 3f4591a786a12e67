/*
 * Plays sung lines to the program and checks that the matching song goes live and its slides
 * follow. A church is opened on an empty folder and closed again before the listening program
 * starts on that same folder.
 */
import { expect, test, vi } from 'vitest';
import { openChurch } from './church.ts';
import { hearPeople, PATIENT } from './hearPeople.ts';
import { emptyFolder } from './startProgram.ts';
import { TestClock } from './TestClock.ts';

test('a song that is sung goes live by itself where the singers are, and its slides turn with them', { timeout: 200_000 }, async () => {
  const folder = emptyFolder();
  const church = await openChurch(folder, new TestClock());
  church.close();
  const { orv, speech, say } = hearPeople(folder);
  // Slides count from zero inside, so index 0 of the song reads “Amazing Grace 1”.
  const live = async () => {
    const { live: shown } = await orv.getShow();
    return shown && `${shown.item.title} ${shown.index + 1}`;
  };
  await orv.settings.set('ai.auto', true);
  await orv.settings.set('ai.follow', true);
  // The model must be in place before the first line is said.
  await vi.waitFor(() => expect(speech.model).toBe('base.en'), PATIENT);

  say('Amazing grace, how sweet the sound, that saved a wretch like me.', 'worship');
  await vi.waitFor(async () => expect(await live()).toBe('Amazing Grace 1'), PATIENT);
  say('I once was lost, but now am found.', 'worship');
  await vi.waitFor(async () => expect(await live()).toBe('Amazing Grace 2'), PATIENT);
  say('Was blind, but now I see.', 'worship');
  await vi.waitFor(async () => expect(await live()).toBe('Amazing Grace 3'), PATIENT);
});
