import { readFileSync } from 'node:fs';
import { expect, test, vi } from 'vitest';
import { start } from '../src/main/app/start.ts';
import { AUDIO_CHUNK } from '../src/shared/listening/microphone.ts';
import { installSmallModel } from './smallModels.ts';
import { speak } from './speak.ts';
import { beforeStart, studioPage, usedFolder } from './startProgram.ts';

/** Longer than the pause that ends a sentence. */
const PAUSE = new Float32Array(8 * AUDIO_CHUNK);
/** Speech takes its time where others use the computer as well. */
const PATIENT = { timeout: 60_000, interval: 50 };

test('a preacher is heard: the verse that he names goes live by itself, and what he quotes or announces is found', {
  timeout: 200_000,
}, async () => {
  const folder = usedFolder();
  installSmallModel(folder);
  const { clock, desktop, log, ...given } = beforeStart(undefined, folder);
  const { speech } = start({ clock, desktop, log, ...given });
  const orv = studioPage(desktop);
  const say = (words: string) => {
    for (const sound of [PAUSE, speak(words), PAUSE]) {
      for (let at = 0; at + AUDIO_CHUNK <= sound.length; at += AUDIO_CHUNK) {
        clock.pass(100);
        orv.aiAudio('sermon', sound.slice(at, at + AUDIO_CHUNK), clock.now());
      }
    }
  };
  const heard = async () => (await orv.getState()).ai.detections.map(({ reference, source }) => `${reference} ${source}`);
  clock.pass(1000);
  await orv.settings.set('ai.auto', true);
  await orv.settings.set('ai.listen', true);
  await vi.waitFor(
    () => expect([speech.model, readFileSync(log.file, 'utf8')]).toEqual(['base.en', expect.stringContaining('Verse matching ready')]),
    PATIENT,
  );

  say('Please open your Bibles with me to John chapter three verse sixteen.');
  await vi.waitFor(async () => expect((await orv.getShow()).live?.item.title).toBe('John 3:16'), PATIENT);
  say('The Lord is my shepherd, I shall not want.');
  await vi.waitFor(async () => expect(await heard()).toEqual(['Psalm 23:1 quote', 'John 3:16 reference']), PATIENT);
  say('So my second point is grace that keeps us going.');
  const points = async () => (await orv.getState()).suggestions.flatMap((found) => (found.kind === 'keypoint' ? [found.title] : []));
  await vi.waitFor(async () => expect(await points()).toEqual(['Point 2: Grace that keeps us going']), PATIENT);
});
