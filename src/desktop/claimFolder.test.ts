/*
 * Lets a foreign server hold the folder's socket and checks that `claimFolder` gives up with
 * `silent`.
 */
import { createServer, type Socket } from 'node:net';
import { expect, onTestFinished, test } from 'vitest';
import { claimFolder, socketOf } from './claimFolder.ts';

test.each([
  ['hangs', () => {}],
  ['is no copy of the program', (caller: Socket) => caller.end('hello')],
])('a start does not wait for ever when the one who holds the folder %s', async (_title, answer) => {
  // Without a listener, an `error` on the socket would be thrown.
  const holder = createServer((caller) => answer(caller.on('error', () => {}))).listen(socketOf('/parish'));
  onTestFinished(() => void holder.close());
  expect(await claimFolder('/parish', 200)).toBe('silent');
});
