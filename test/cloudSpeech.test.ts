import { expect, onTestFinished, test } from 'vitest';
import { start } from '../src/main/app/start.ts';
import { ownProcess } from '../src/main/app/thread.ts';
import type { SpeechModel } from '../src/main/listening/speech/SpeechModel.ts';
import { AUDIO_CHUNK, AUDIO_RATE } from '../src/shared/listening/microphone.ts';
import { openKeyServices } from './openKeyServices.ts';
import { installSmallModel, SMALL_MODEL_FILE } from './smallModels.ts';
import { speak } from './speak.ts';
import { beforeStart, studioPage, usedFolder } from './startProgram.ts';

test('the sermon is heard in the cloud, and when that goes away the next verse is found on this computer', async () => {
  // The service knows this one key, and the environment below has to carry the same.
  const { environment, speech, is } = await openKeyServices({ known: 'the-key' });
  const folder = usedFolder();
  installSmallModel(folder);
  const given = beforeStart(undefined, folder, { ...environment, DEEPGRAM_API_KEY: 'the-key' });
  const cloud = ownProcess<SpeechModel>(given, 'speech', 60_000);
  // Registered before the first question, so the process is stopped even if loading fails.
  onTestFinished(() => cloud.stop());
  await cloud.ask('prepare');
  await cloud.ask('load', SMALL_MODEL_FILE);
  speech.hears = async (sound) => (await cloud.ask('transcribe', sound)).text;

  const parts = start(given);
  const orv = studioPage(given.desktop);
  const { clock } = given;
  // Each chunk moves the clock on by 100 before it is handed over; ten chunks make 1000. The last
  // one may be shorter.
  const hear = (sound: Float32Array) => {
    for (let at = 0; at < sound.length; at += AUDIO_CHUNK) {
      clock.pass(100);
      parts.ai.audio('sermon', sound.slice(at, at + AUDIO_CHUNK), clock.now());
    }
  };
  // AUDIO_RATE zeros add one second of silence, which marks the end of the sentence.
  const preach = (words: string) => hear(new Float32Array([...speak(words), ...new Float32Array(AUDIO_RATE)]));
  const listening = async () => {
    const { ai, suggestions } = await orv.getState();
    // A suggestion without a reference shows up as false and would fail the comparison.
    return { engine: ai.engine, error: ai.error, verses: suggestions.map((verse) => 'reference' in verse && verse.reference) };
  };
  await orv.settings.set('ai.cloud', true);
  await orv.settings.set('ai.listen', true);
  hear(new Float32Array(AUDIO_CHUNK));
  // Waits until the line is open and has its first sound, so that no words are spoken too early.
  await expect.poll(() => speech.lines[0]?.sound.length).toBe(1);
  preach('Turn to John three sixteen.');
  await expect.poll(listening).toEqual({ engine: 'deepgram', error: null, verses: ['John 3:16'] });

  // The service is gone before the line is cut, so a new connection cannot succeed.
  is('away');
  speech.line.cut();
  await expect
    .poll(async () => {
      // Whatever waits on this clock gets no further unless the test moves it.
      clock.pass(100);
      return (await listening()).error;
    })
    .toMatch(/^Cloud listening stopped \(Deepgram could not be reached/);
  preach('Turn to Romans eight twenty eight.');
  await expect.poll(listening).toMatchObject({ engine: 'whisper', verses: ['Romans 8:28', 'John 3:16'] });
});
