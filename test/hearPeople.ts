import { start } from '../src/main/app/start.ts';
import { AUDIO_CHUNK, type MicSource } from '../src/shared/listening/microphone.ts';
import { installSmallModel } from './smallModels.ts';
import { speak } from './speak.ts';
import { beforeStart, studioPage } from './startProgram.ts';

/** Longer than the pause that ends a sentence. */
const PAUSE = new Float32Array(8 * AUDIO_CHUNK);
/** Speech takes its time where others use the computer as well. */
export const PATIENT = { timeout: 60_000, interval: 50 };

/** The whole main process with a speech model, to which people really speak. */
export function hearPeople(folder: string) {
  installSmallModel(folder);
  const { clock, desktop, log, ...given } = beforeStart(undefined, folder);
  const { speech } = start({ clock, desktop, log, ...given });
  const orv = studioPage(desktop);
  const say = (words: string, source: MicSource = 'sermon') => {
    for (const sound of [PAUSE, speak(words), PAUSE]) {
      for (let at = 0; at + AUDIO_CHUNK <= sound.length; at += AUDIO_CHUNK) {
        clock.pass(100);
        orv.aiAudio(source, sound.slice(at, at + AUDIO_CHUNK), clock.now());
      }
    }
  };
  return { clock, log, orv, speech, say };
}
