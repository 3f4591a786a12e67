import { execFileSync } from 'node:child_process';
import { AUDIO_RATE } from '../src/shared/listening/microphone.ts';

/** What the preacher says, as listening gets it. */
export function speak(words: string): Float32Array {
  const sound = sayTo(words, ['-ar', String(AUDIO_RATE), '-f', 'f32le', '-']);
  return new Float32Array(new Uint8Array(sound).buffer);
}

/** The same in a file, for `heard` of `openStudio` and `openBooth`. */
export const speakInto = (file: string, words: string): void => void sayTo(words, ['-ar', '48000', '-y', file]);

/** Words without quotes and colons: those belong to ffmpeg. */
const sayTo = (words: string, to: string[]): Buffer =>
  execFileSync('ffmpeg', ['-loglevel', 'error', '-f', 'lavfi', '-i', `flite=text='${words}':voice=slt`, '-ac', '1', ...to], {
    maxBuffer: 64 * 1024 * 1024,
  });
