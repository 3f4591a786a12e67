import { expect, test } from 'vitest';
import { outputPage, startProgram, studioPage } from '../../../test/startProgram.ts';
import { IPC } from '../../bridge/channels.ts';

test('Escape on the wall puts that output in a window, and Undo brings it back', async () => {
  const { desktop } = await startProgram();
  const orv = studioPage(desktop);
  outputPage(desktop).escape();
  expect((await orv.getState()).outputs[0]?.mode).toBe('window');
  expect((await orv.getState()).history.undoLabel).toBe('Main projector in a window');
  expect(desktop.output('main').fullScreenOn).toBeNull();
});

test('a clicker at an output makes it black, and other keys do nothing', async () => {
  const { desktop } = await startProgram();
  const orv = studioPage(desktop);
  const output = outputPage(desktop);
  desktop.inPage(desktop.output('main').page).send(IPC.outputKey, 'clear');
  output.key('black');
  expect((await output.getLayers()).logo).toEqual({ kind: 'color', color: '#000000' });
  desktop.inPage(desktop.studio.page).send(IPC.outputKey, 'black');
  expect((await orv.getState()).layers.logo).not.toBeNull();
});

test('the studio’s meters move with the page that plays the sound, and with no other', async () => {
  const { desktop, clock } = await startProgram();
  const orv = studioPage(desktop);
  const heard: Record<string, number>[] = [];
  orv.onAudioLevels((levels) => heard.push(levels));
  outputPage(desktop).reportLevel('music', 1.7);
  desktop.inPage(desktop.studio.page).send(IPC.outputLevel, 'media:1', 0.5);
  await orv.getState();
  clock.pass(100);
  await orv.getState();
  expect(heard).toEqual([{ music: 1 }]);
});

test('the copy of an output that goes to the network moves no meters and takes no keys', async () => {
  const { desktop, clock } = await startProgram();
  const orv = studioPage(desktop);
  const heard: unknown[] = [];
  orv.onAudioLevels((levels) => heard.push(levels));
  await orv.outputs.update('main', { ndi: { enabled: true, name: null, alpha: true } });
  desktop.tellFromFeed('main', IPC.outputEscape);
  desktop.tellFromFeed('main', IPC.outputKey, 'black');
  desktop.tellFromFeed('main', IPC.outputLevel, 'music', 1);
  desktop.tellFromFeed('main', IPC.outputStats, { fps: 30, frameMs: 1 });
  clock.pass(100);
  const { outputs, layers, outputStatus } = await orv.getState();
  expect([outputs[0]?.mode, layers.logo, outputStatus.main?.fps, heard]).toEqual(['fullscreen', null, null, []]);
});
