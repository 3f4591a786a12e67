import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { Socket } from 'node:net';
import { expect, onTestFinished, test } from 'vitest';
import { TestClock } from '../../../test/TestClock.ts';
import { PictureProcess } from './PictureProcess.ts';

/** `script` is what the process does. */
function startPictures(script: string) {
  const child = spawn(process.execPath, ['-e', script], { stdio: ['ignore', 'ignore', 'ignore', 'ipc'] });
  onTestFinished(() => void child.kill());
  let starts = 0;
  const start = () => {
    starts++;
    return child;
  };
  const pictures = new PictureProcess({ clock: new TestClock(), start, onStart() {}, onNews() {}, onEnd() {} });
  pictures.start();
  /** Resolves when a page that asks is sent away. */
  const refused = () => {
    const socket = new Socket();
    pictures.show({}, { socket, headers: {} });
    return once(socket, 'close');
  };
  return { child, pictures, refused, starts: () => starts };
}

test('a page that asks a process which is just ending for pictures does not wait for them', async () => {
  const { child, refused } = startPictures('process.disconnect(); setInterval(() => {}, 1000)');
  await once(child, 'disconnect');
  await refused();
});

test('a page that is still open does not start a process again that was stopped; the operator does', async () => {
  const { pictures, refused, starts } = startPictures('process.on("disconnect", () => process.exit())');
  const stopped = pictures.stop();
  await refused();
  await stopped;
  expect(starts()).toBe(1);
  pictures.forgive();
  pictures.start();
  expect(starts()).toBe(2);
});
