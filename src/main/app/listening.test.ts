import { expect, test } from 'vitest';
import { outputPage, startProgram, studioPage } from '../../../test/startProgram.ts';
import { IPC } from '../../bridge/channels.ts';

const notices = { draft: { type: 'announcement', title: 'Notices', text: 'Tea', themeId: null, advanceEverySec: null } } as const;

test('who changes Live by hand takes it over from Auto mode: the studio, a clicker, but nobody who fails or only prepares', async () => {
  const { desktop } = await startProgram();
  const orv = studioPage(desktop);
  const ai = async () => (await orv.getState()).ai;
  await orv.settings.set('ai.auto', true);
  await orv.settings.set('ai.listen', true);
  expect(await ai()).toMatchObject({ listening: true, held: null });

  await orv.show.preview(notices);
  await expect(orv.show.liveAt('gone', 0)).rejects.toThrow();
  expect((await ai()).held).toBeNull();
  await orv.show.goLive();
  expect((await ai()).held).toBe('manual');

  await orv.ai.resumeAuto();
  outputPage(desktop).key('black');
  await expect.poll(async () => (await ai()).held).toBe('manual');
  await orv.settings.set('ai.listen', false);
  expect(await ai()).toMatchObject({ listening: false, held: null });
});

test('the studio says how its microphones fare, for as long as its page lives', async () => {
  const { desktop } = await startProgram();
  const orv = studioPage(desktop);
  const mics = async () => (await orv.getState()).ai.mics;
  orv.aiMic('sermon', { ok: true, label: 'Pulpit' });
  orv.aiMic('worship', { ok: false, label: null, error: 'Unplugged' });
  desktop.inPage(desktop.output('main').page).send(IPC.aiMic, 'sermon', { ok: false, label: 'Nobody' });
  expect(await mics()).toEqual({ sermon: { ok: true, label: 'Pulpit' }, worship: { ok: false, label: null, error: 'Unplugged' } });

  desktop.inPage(desktop.studio.page).goAway('crashed');
  await outputPage(desktop).getLayers();
  expect(await studioPage(desktop).getState()).toMatchObject({ ai: { mics: {} } });
});
