/*
 * Takes speech recognition through a broken download, a restart and a change of model in one long
 * test. The model server decides where a download breaks, and both runs of the program share one
 * data folder, which carries the unfinished file from the first to the second.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { start } from '../src/main/app/start.ts';
import { openModelServer } from './openModelServer.ts';
import { speak } from './speak.ts';
import { beforeStart, studioPage, usedFolder } from './startProgram.ts';

const SENTENCES = ['Let us pray for the city.', 'The Lord is my shepherd.', 'He makes me lie down in green pastures.'];

test('a model whose download broke off comes whole after a restart, and the preacher is heard through the change to a better one', async () => {
  const server = await openModelServer();
  const folder = usedFolder();
  const run = async () => {
    const given = beforeStart(undefined, folder, server.environment);
    const parts = start(given);
    const { ai } = studioPage(given.desktop);
    const model = (kind: 'fast' | 'accurate') => parts.modelDownloader.state(kind);
    return { ...given, parts, ai, model };
  };

  server.breakAt(20_000_000);
  const first = await run();
  await first.ai.downloadModel('fast');
  await vi.waitFor(() => expect(first.model('fast')).toMatchObject({ stage: 'error', done: 20_000_000 }), 20_000);
  // The first program has to be gone before the second uses the same folder.
  await first.quit();

  server.breakAt();
  const { parts, ai, model } = await run();
  expect(model('fast')).toMatchObject({ stage: 'paused', done: 20_000_000 });
  parts.speech.start('auto');
  expect(parts.speech.error).toContain('No speech model');
  await ai.downloadModel('fast');
  await vi.waitFor(() => expect(parts.speech.model).toBe('base.en'), 20_000);
  // The second download began where the first broke off, not at 0.
  expect(server.asked).toEqual([0, 20_000_000]);
  onTestFinished(() => parts.speech.stop());

  const pieces = SENTENCES.map(speak);
  const heard = pieces.map((piece) => parts.speech.transcribe(piece, true));
  await heard[0];
  await ai.downloadModel('accurate');
  // Pieces are sent round and round until the new model is in use: with three already sent, the
  // next is number 3 % 3 = 0. Waiting for each keeps the queue short.
  while (parts.speech.model !== 'large-v3-turbo') {
    const piece = pieces[heard.length % pieces.length];
    if (piece) heard.push(parts.speech.transcribe(piece, true));
    await heard.at(-1);
  }
  const texts = (await Promise.all(heard)).map((transcript) => transcript?.text.toLowerCase().replace(/[^a-z ]/g, ''));
  const said = SENTENCES.map((sentence) => sentence.toLowerCase().replace(/[^a-z ]/g, ''));
  // Each text must match the sentence of its turn, so none may be lost, empty or out of order
  // across the change.
  expect(texts).toEqual(texts.map((_, index) => said[index % said.length]));
});
