import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { openChurch } from '../../../test/church.ts';
import { BOOTH, emptyFolder, startProgram, studioPage } from '../../../test/startProgram.ts';
import { TestClock } from '../../../test/TestClock.ts';
import { TestDesktop } from '../../../test/TestDesktop.ts';
import type { Broadcaster } from '../broadcast/Broadcaster.ts';
import { endBroadcastFirst, mayClose } from './quitting.ts';

const recording: Broadcaster = { busy: true, live: false, close: async () => {} };

test.each([
  ['a recording', false, 'A recording is running.', 0, false],
  ['a stream', true, 'You are live.', 1, true],
])('closing the studio during %s asks first', async (_what, live, message, button, closes) => {
  const desktop = new TestDesktop([BOOTH]);
  desktop.answers.buttons.push(button);
  expect(await mayClose({ desktop, broadcaster: { ...recording, live } })).toBe(closes);
  expect(desktop.asked).toMatchObject([{ message, buttons: ['Keep going', 'Stop and quit'], preset: 0, dismissed: 0 }]);
});

test('a recording is saved before anything else ends, however often the operator quits', async () => {
  const { log, desktop } = await startProgram();
  const ended: string[] = [];
  let save = () => {};
  const saved = new Promise<void>((resolve) => {
    save = resolve;
  });
  const broadcaster = { ...recording, close: () => saved.then(() => void ended.push('recording')) };
  const listener = endBroadcastFirst({ broadcaster, desktop, log }, () => ended.push('everything else'));
  const all = new Promise<void>((resolve) => {
    desktop.beforeQuit(() => {
      if (listener() === 'hold') return 'hold';
      resolve();
      return undefined;
    });
  });

  desktop.quit();
  desktop.quit();
  await new Promise(setImmediate);
  expect(ended).toEqual([]);
  save();
  await all;
  expect(ended).toEqual(['recording', 'everything else']);
});

test('nothing is looked up in the library after it was closed', async () => {
  const folder = emptyFolder();
  (await openChurch(folder, new TestClock())).close();
  const { desktop, clock, log, quit } = await startProgram(undefined, folder);
  const orv = studioPage(desktop);
  await orv.show.preview({ serviceItemId: 'grace' }, 0);
  await orv.show.liveAt('passage', 0);

  // Their answers do not reach the studio any more.
  void orv.settings.set('clock.format', '24h');
  void orv.show.liveAt('grace', 0);
  void orv.history.undo();
  await quit();
  desktop.setDisplays([BOOTH]);
  desktop.wake();
  clock.pass(600_000);
  await new Promise(setImmediate);
  expect(readFileSync(log.file, 'utf8')).not.toMatch(/WARN|ERROR/);
});
