import { readFileSync } from 'node:fs';
import { expect, test, vi } from 'vitest';
import { openKeyServices } from '../../../test/openKeyServices.ts';
import { openRemote } from '../../../test/openRemote.ts';
import { preacher, ScriptedSpeech } from '../../../test/openSermon.ts';
import { startProgram, studioPage } from '../../../test/startProgram.ts';
import { AiEngine } from '../listening/AiEngine.ts';
import { aiEngineNeeds } from './listening.ts';

const KEY = 'the-key-of-the-church';

test('lyrics are translated as soon as there is a key, and a failure says why', async () => {
  const { environment, claude, is } = await openKeyServices({ known: KEY });
  const { desktop } = await startProgram(undefined, undefined, environment);
  const orv = studioPage(desktop);
  const translate = () => orv.ai.translateSong([{ label: 'Tag', type: 'tag', text: 'Amen\nAmen' }], 'es');
  await expect(translate()).rejects.toThrow('Translating lyrics needs Claude: paste a Claude key in Settings');

  await orv.keys.set('anthropic', KEY);
  expect((await orv.getState()).ai).toMatchObject({ keys: { anthropic: true, deepgram: false }, hosted: { claude: false, listen: false } });
  claude.says = () => ({ sections: [{ label: 'Tag', lines: ['Amén', 'Amén'] }] });
  expect(await translate()).toEqual([{ label: 'Tag', type: 'tag', text: 'Amen\nAmen', translation: 'Amén\nAmén' }]);
  claude.says = () => ({ sections: [{ label: 'Tag', lines: ['Amén'] }] });
  await expect(translate()).rejects.toThrow('Claude gave an answer Orvella could not use');
  claude.next.push([429, {}]);
  for (const _attempt of [1, 2]) await expect(translate()).rejects.toThrow('Claude is busy');

  // A new key is tried at once.
  await orv.keys.set('anthropic', KEY);
  claude.next.push([401, {}]);
  for (const _attempt of [1, 2]) await expect(translate()).rejects.toThrow('Claude refused the API key');
  await orv.keys.remove('anthropic');
  is('away');
  await expect(translate()).rejects.toThrow('Translating lyrics needs Claude');
});

test('the language model reads pasted lyrics while the operator wants its help', async () => {
  const { environment, claude } = await openKeyServices({ known: KEY });
  claude.says = () => ({ sections: [{ label: 'Chorus', from: 1, to: 2 }] });
  const { desktop, quit, log } = await startProgram(undefined, undefined, { ...environment, ANTHROPIC_API_KEY: KEY });
  const orv = studioPage(desktop);
  const clean = async () => (await orv.ai.cleanLyrics('Amen\nAmen', '', null)).by;
  expect(await clean()).toBe('rules');
  await orv.settings.set('ai.cloud', true);
  expect(await clean()).toBe('claude');
  await quit();
  await vi.waitFor(() => expect(readFileSync(log.file, 'utf8')).toContain('Claude in all: requests 1, failures 0'));
});

test('a phone that has chosen Spanish reads each finished line of the sermon in Spanish', async () => {
  const { environment, claude } = await openKeyServices({ known: KEY });
  claude.says = ({ user }) => ({ lines: Object(user).lines.map((line: string) => ({ es: `ES ${line}`, fr: `FR ${line}` })) });
  const { parts, orv, pair, openSocket, clock } = await openRemote(environment);
  const speech = new ScriptedSpeech();
  parts.ai = new AiEngine({ ...aiEngineNeeds(parts), whisper: speech });
  for (const setting of ['ai.listen', 'ai.captions', 'ai.cloud'] as const) await orv.settings.set(setting, true);
  await orv.settings.set('ai.captionLanguages', ['fr', 'es']);
  const { say } = await preacher({ ai: parts.ai, clock, speech });

  const phone = await openSocket(await pair('Phone'));
  const offered = () => phone.heard.findLast((message) => message.type === 'state')?.state.captions.languages;
  await vi.waitFor(() => expect(offered()).toEqual([]));
  await orv.keys.set('anthropic', KEY);
  await vi.waitFor(() => expect(offered()).toEqual(['fr', 'es']));
  phone.say({ type: 'captions', language: 'es' });
  await vi.waitFor(() => expect([...parts.apiServer.captionListeners()]).toEqual(['es']));

  const read = () => phone.heard.flatMap((message) => (message.type === 'caption' ? [`${message.language}: ${message.text}`] : []));
  await say('Grace and', 'Grace and peace.');
  clock.pass(500);
  await vi.waitFor(() => expect(read()).toEqual(['en: Grace and', 'en: Grace and peace.', 'es: ES Grace and peace.']));
  expect(claude.asked.map(({ user }) => Object(user).translate_to)).toEqual([['es']]);
});
