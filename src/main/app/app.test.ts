import { expect, test } from 'vitest';
import { startProgram, studioPage, usedFolder } from '../../../test/startProgram.ts';
import { IPC } from '../../bridge/channels.ts';
import { appTranslator } from '../../i18n/appTranslator.ts';
import { gpuName } from '../../shared/app/graphics.ts';
import { menuTemplate } from './menu.ts';

async function openStudio(folder = usedFolder()) {
  const program = await startProgram(undefined, folder);
  const { desktop } = program;
  const orv = studioPage(desktop);
  await orv.getState();
  return { ...program, orv, call: (method: string) => desktop.inPage(desktop.studio.page).call(IPC.call, method) };
}

test('the menu speaks the operator’s language, and asks the studio', async () => {
  const { desktop, orv, log } = await openStudio();
  const asked: string[] = [];
  orv.onMenu((command) => asked.push(command));

  desktop.operator.chooses('Edit', 'Undo');
  desktop.operator.chooses('View', 'Reset Workspace Layout');
  await orv.getState();
  expect(asked).toEqual(['undo', 'resetLayout']);

  await orv.settings.set('appearance.language', 'fr');
  desktop.operator.chooses('Aide', 'Afficher le fichier journal');
  await orv.getState();
  expect(desktop.opened).toEqual([log.file]);
});

test('an installed copy offers no tools for developers', () => {
  const nothing = () => {};
  const actions = {
    backups: nothing,
    undo: nothing,
    redo: nothing,
    scriptures: nothing,
    resetLayout: nothing,
    check: null,
    showLog: nothing,
  };
  const menu = (packaged: boolean) => JSON.stringify(menuTemplate(appTranslator('en'), actions, { packaged, version: '1.0.0' }));
  expect([menu(true), menu(false)].map((entries) => entries.includes('Developer Tools'))).toEqual([false, true]);
});

test('a restart is answered first', async () => {
  const { desktop, orv, clock } = await openStudio();
  await orv.app.restart();
  expect([desktop.startsAgain, desktop.studio.alive]).toEqual([false, true]);
  clock.pass(300);
  await new Promise(setImmediate);
  expect([desktop.startsAgain, desktop.studio.alive]).toEqual([true, false]);
});

test('the studio learns which graphics card draws, and another is used from the next start on', async () => {
  const { orv } = await openStudio();
  await orv.app.setGpuPreference('power-saving');
  const gpu = { preference: 'power-saving', running: 'high-performance', inUse: 'Test card', adapters: 2 };
  expect((await orv.getState()).app).toMatchObject({ gpu });
});

test.each([
  ['ANGLE (NVIDIA, NVIDIA GeForce RTX 3060 (0x00002504) Direct3D11 vs_5_0 ps_5_0, D3D11)', 'NVIDIA GeForce RTX 3060'],
  ['ANGLE (Intel, Intel(R) UHD Graphics 620 direct3d11 vs_5_0 ps_5_0, D3D11)', 'Intel(R) UHD Graphics 620'],
  [' Mesa Intel(R) UHD Graphics ', 'Mesa Intel(R) UHD Graphics'],
  [' ', null],
  [null, null],
])('%j is called %j', (renderer, name) => {
  expect(gpuName(renderer)).toBe(name);
});

test.each([
  ['broadcast.goLive', 'Go Live: Unavailable'],
  ['store.list', 'Media store: Unavailable'],
  ['ai.translateSong', 'Translating lyrics needs Claude'],
  ['cloud.pushToCampuses', 'Sign in to your church to push to campuses.'],
])('%s says that it is not there', async (method, refusal) => {
  const { call } = await openStudio();
  await expect(call(method)).rejects.toThrow(refusal);
});

test('without a church nobody else holds a lock, and nothing has happened there', async () => {
  const { call } = await openStudio();
  expect(await Promise.all(['cloud.lock', 'cloud.unlock', 'cloud.notifications'].map(call))).toEqual([{ ok: true }, undefined, []]);
});
