/*
 * Says three sentences to a listening program and waits for what it makes of each: a live verse, a
 * recognised quote and a key point. They build on each other, as the detections are compared as a
 * whole list.
 */
import { readFileSync } from 'node:fs';
import { expect, test, vi } from 'vitest';
import { hearPeople, PATIENT } from './hearPeople.ts';
import { usedFolder } from './startProgram.ts';

test('a preacher is heard: the verse that he names goes live by itself, and what he quotes or announces is found', {
  timeout: 200_000,
}, async () => {
  const { clock, log, orv, speech, say } = hearPeople(usedFolder());
  const heard = async () => (await orv.getState()).ai.detections.map(({ reference, source }) => `${reference} ${source}`);
  clock.pass(1000);
  await orv.settings.set('ai.auto', true);
  await orv.settings.set('ai.listen', true);
  // Model and log are compared together, so nothing is said before both are ready.
  await vi.waitFor(
    () => expect([speech.model, readFileSync(log.file, 'utf8')]).toEqual(['base.en', expect.stringContaining('Verse matching ready')]),
    PATIENT,
  );

  say('Please open your Bibles with me to John chapter three verse sixteen.');
  await vi.waitFor(async () => expect((await orv.getShow()).live?.item.title).toBe('John 3:16'), PATIENT);
  say('The Lord is my shepherd, I shall not want.');
  // The newest detection comes first, and the earlier reference must still be there, without
  // duplicates.
  await vi.waitFor(async () => expect(await heard()).toEqual(['Psalm 23:1 quote', 'John 3:16 reference']), PATIENT);
  say('So my second point is grace that keeps us going.');
  const points = async () => (await orv.getState()).suggestions.flatMap((found) => (found.kind === 'keypoint' ? [found.title] : []));
  await vi.waitFor(async () => expect(await points()).toEqual(['Point 2: Grace that keeps us going']), PATIENT);
});
