import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { Socket } from 'node:net';
import { expect, onTestFinished, test } from 'vitest';
import { TestClock } from '../../../test/TestClock.ts';
import { PictureProcess } from './PictureProcess.ts';

test('a page that asks a process which is just ending for pictures does not wait for them', async () => {
  const child = spawn(process.execPath, ['-e', 'process.disconnect(); setInterval(() => {}, 1000)'], {
    stdio: ['ignore', 'ignore', 'ignore', 'ipc'],
  });
  onTestFinished(() => void child.kill());
  const pictures = new PictureProcess({ clock: new TestClock(), start: () => child, onStart() {}, onNews() {}, onEnd() {} });
  pictures.start();
  await once(child, 'disconnect');
  const socket = new Socket();
  pictures.show({}, { socket, headers: {} });
  await once(socket, 'close');
  expect(socket.destroyed).toBe(true);
});
