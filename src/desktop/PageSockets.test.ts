/*
 * Joins a PageServer and a PageSockets as the program does and plays the page with a WebSocket
 * client. The tests first cover who may open a socket, by token and origin, then what travels over
 * it: numbered calls that are answered, and messages that are not.
 */
import { once } from 'node:events';
import { expect, onTestFinished, test } from 'vitest';
import { WebSocket } from 'ws';
import { PageServer } from './PageServer.ts';
import { PageSockets } from './PageSockets.ts';
import { ShellPage } from './ShellPage.ts';

async function openSockets() {
  const server = new PageServer({ pages: '', shell: '' });
  const logged: string[] = [];
  const sockets = new PageSockets({ logError: (line) => logged.push(line) });
  server.onSocket('socket', (...upgrade) => void sockets.take(...upgrade));
  await server.listen();
  onTestFinished(() => server.close());
  const address = server.address('studio', { file: 'index.html', query: {} });
  const page = new ShellPage(address, { sockets, load() {}, takeOut() {}, onGone() {} });
  const open = (token: string, origin = 'http://studio.localhost') =>
    new WebSocket(`ws://127.0.0.1:${server.port}/${server.key}/socket?${token}`, { headers: { host: 'studio.localhost', origin } });
  return { sockets, page, open, logged };
}

/** Whether the other side lets the socket in. */
const isOpened = (socket: WebSocket) =>
  new Promise<boolean>((resolve) => socket.on('open', () => resolve(true)).on('error', () => resolve(false)));

test('a token opens one socket, for the page that it was made in', async () => {
  const { sockets, page, open } = await openSockets();
  sockets.expect('first', page);
  expect(await isOpened(open('first'))).toBe(true);
  // Neither token is known now, so both sockets are held for two seconds, in case word of them
  // still comes, and then refused. They are awaited last so that these waits overlap.
  const repeated = isOpened(open('first'));
  const forged = isOpened(open('forged'));
  sockets.expect('second', page);
  // This token is valid, so only the foreign origin can be the reason for the refusal, which comes
  // without a wait.
  expect(await isOpened(open('second', 'http://evil.example'))).toBe(false);
  expect([await repeated, await forged]).toEqual([false, false]);
});

test('a socket may be faster than the word about its token', async () => {
  const { sockets, page, open } = await openSockets();
  const opened = isOpened(open('late'));
  // Well inside the two seconds that `take` waits, so `expect` finds the waiting socket and hands
  // it the page.
  setTimeout(() => sockets.expect('late', page), 50);
  expect(await opened).toBe(true);
});

test('calls are answered with what was answered, failures with their words, and rubbish ends the socket', async () => {
  const { sockets, page, open } = await openSockets();
  sockets.onCall('double', (from, value) => [from.id, Number(value) * 2]);
  sockets.onCall('fail', () => {
    throw new Error('That output is not running');
  });
  sockets.expect('token', page);
  const socket = open('token');
  await once(socket, 'open');
  // Takes the next message as the answer, so only one question may be open at a time.
  const ask = async (message: unknown) => {
    socket.send(JSON.stringify(message));
    const [answer] = await once(socket, 'message');
    return JSON.parse(String(answer));
  };
  // The handler's first argument is the page that owns the socket, not something the message says;
  // 21 comes back as 42 under the call's number 1.
  expect(await ask([1, 'double', [21]])).toEqual(['answer', 1, 'done', [page.id, 42]]);
  expect(await ask([2, 'fail', []])).toEqual(['answer', 2, 'failed', 'That output is not running']);
  expect(await ask([3, 'nothing', []])).toEqual(['answer', 3, 'failed', 'Nobody answers nothing']);
  // Broken JSON cannot be read as a message, so the server terminates the connection.
  socket.send('[');
  await once(socket, 'close');
});

test('a message that fails is written down, and its page is heard all the same', async () => {
  const { sockets, page, open, logged } = await openSockets();
  sockets.onMessage('undo', () => {
    throw new Error('The library is locked');
  });
  sockets.onCall('black', () => 'black');
  sockets.expect('token', page);
  const socket = open('token');
  await once(socket, 'open');
  // With null in place of a number nothing is sent back, so the first message to arrive belongs to
  // call 1. By then the earlier failure has been logged.
  socket.send(JSON.stringify([null, 'undo', []]));
  socket.send(JSON.stringify([1, 'black', []]));
  const [answer] = await once(socket, 'message');
  expect(JSON.parse(String(answer))).toEqual(['answer', 1, 'done', 'black']);
  expect(logged).toEqual([expect.stringContaining('undo failed: Error: The library is locked')]);
});
