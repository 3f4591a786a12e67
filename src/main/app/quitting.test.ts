/*
 * Checks what stands between the operator and the end of the program: the question asked while the
 * broadcaster is busy, the wait for work that has joined the ending, and a quiet log after the
 * quit. The first two tests call the functions of quitting.ts with a desktop made for tests. The
 * last quits a whole program and then stirs it once more.
 */
import { readFileSync } from 'node:fs';
import { expect, test, vi } from 'vitest';
import { openChurch } from '../../../test/church.ts';
import { BOOTH, emptyFolder, startProgram, studioPage } from '../../../test/startProgram.ts';
import { TestClock } from '../../../test/TestClock.ts';
import { TestDesktop } from '../../../test/TestDesktop.ts';
import { Ending } from '../base/Ending.ts';
import { endBeforeQuit, mayClose } from './quitting.ts';

test.each([
  ['a recording', false, 'A recording is running.', 0, false],
  ['a stream', true, 'You are live.', 1, true],
])('closing the studio during %s asks first', async (_what, live, message, button, closes) => {
  const desktop = new TestDesktop([BOOTH]);
  // The answer is queued before the question comes: 0 keeps going, 1 stops and quits.
  desktop.answers.buttons.push(button);
  expect(await mayClose({ desktop, broadcaster: { busy: true, live } })).toBe(closes);
  expect(desktop.asked).toMatchObject([{ message, buttons: ['Keep going', 'Stop and quit'], preset: 0, dismissed: 0 }]);
});

test('a recording is saved before the windows close, however often the operator quits', async () => {
  const { log, clock } = await startProgram();
  const desktop = new TestDesktop([BOOTH]);
  const window = desktop.openOutput({ id: 'main', title: 'Main projector', place: { fullScreenOn: BOOTH.id } });
  const ending = new Ending({ log, clock });
  endBeforeQuit({ ending, desktop, log });
  let saves = 0;
  let save = () => {};
  ending.join('the recording', () => {
    saves++;
    return new Promise<void>((resolve) => {
      save = resolve;
    });
  });

  desktop.quit();
  desktop.quit();
  // Gives waiting promise callbacks their turn, so that a second save or a window closed too early
  // would show by now.
  await new Promise(setImmediate);
  expect([saves, window.alive]).toEqual([1, true]);
  // By now save holds the resolve of the pending promise, so this call is what finishes the
  // recording.
  save();
  await vi.waitUntil(() => !window.alive);
  expect(saves).toBe(1);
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
  // Changed displays, a wake-up and ten minutes on the clock give listeners and timers that
  // outlived the quit a chance to run and to log their trouble.
  desktop.setDisplays([BOOTH]);
  desktop.wake();
  clock.pass(600_000);
  await new Promise(setImmediate);
  expect(readFileSync(log.file, 'utf8')).not.toMatch(/WARN|ERROR/);
});
