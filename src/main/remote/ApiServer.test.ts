/*
 * Runs a real ApiServer on loopback ports and talks to it with plain HTTP, HTTPS, TCP and
 * WebSocket clients. Each test opens its own server through openServer, which stops it when the
 * test ends. The server takes three ports in a row: HTTP on the first, HTTPS on the next and lines
 * on the third.
 */
import { once } from 'node:events';
import { mkdirSync, writeFileSync } from 'node:fs';
import { get as getPlain, type RequestOptions } from 'node:http';
import { get as getSecure } from 'node:https';
import { connect, createServer } from 'node:net';
import { join } from 'node:path';
import { text } from 'node:stream/consumers';
import { expect, onTestFinished, test } from 'vitest';
import { WebSocket } from 'ws';
import { freePorts } from '../../../test/freePorts.ts';
import { beforeStart, emptyFolder } from '../../../test/startProgram.ts';
import { apiServerNeeds } from '../app/remote.ts';
import { start } from '../app/start.ts';
import { ApiServer, type ApiServerNeeds } from './ApiServer.ts';

/** A server with a phone page of its own, and a secret beside it. */
async function openServer(more: Partial<ApiServerNeeds> = {}) {
  const folder = emptyFolder();
  mkdirSync(join(folder, 'remote'));
  writeFileSync(join(folder, 'secret.txt'), 'secret');
  writeFileSync(join(folder, 'remote/index.html'), 'entry');
  writeFileSync(join(folder, 'remote/app-1a2b.js'), 'script');
  const parts = start(beforeStart());
  // What a test passes comes last, so it replaces the defaults, the host and the folder too.
  const server = new ApiServer({ ...apiServerNeeds(parts), host: '127.0.0.1', remoteFolder: join(folder, 'remote'), ...more });
  onTestFinished(() => server.stop());
  const port = await freePorts();
  // Settles once the start has succeeded or failed, so a test can connect right after it.
  await server.apply(port);

  /** The path goes as it stands here. */
  const read = async (path: string, { secure = false, ...options }: RequestOptions & { secure?: boolean } = {}) => {
    const asked = { port: secure ? port + 1 : port, path, rejectUnauthorized: false, agent: false, ...options };
    const [response] = await once(secure ? getSecure(asked) : getPlain(asked), 'response');
    return { status: response.statusCode, headers: response.headers, body: await text(response) };
  };
  return { server, port, read };
}

/** Which of the three ports somebody answers on. */
const open = (port: number) =>
  Promise.all(
    [port, port + 1, port + 2].map(async (each) => {
      const caller = connect(each, '127.0.0.1');
      // A refused connection emits an error, which makes once reject; that counts as nobody
      // answering.
      const answered = await once(caller, 'connect').catch(() => null);
      caller.destroy();
      return answered !== null;
    }),
  );

test('every path loads the phone page, and none leads out of its folder', async () => {
  const { read } = await openServer({ pages: new Map([['/cast', (t) => t('castPage.title')]]) });
  const paths = {
    '/': 'entry',
    '/setup/anything?pin=123456': 'entry',
    '//secret.txt': 'entry',
    '/app-1a2b.js%00': 'entry',
    '/app-1a2b.js': 'script',
    '/..%2fsecret.txt': 404,
    '/../secret.txt': 404,
    '/a/..%5c..%5csecret.txt': 404,
    '/%E0%A4': 400,
  };
  const found = await Promise.all(
    Object.keys(paths).map(async (path) => {
      // A page is compared by its body and a refusal by its status, so one table holds both.
      const { status, body } = await read(path);
      return [path, status === 200 ? body : status];
    }),
  );
  expect(Object.fromEntries(found)).toEqual(paths);
  expect((await read('/', { method: 'POST' })).status).toBe(405);

  const cached = await Promise.all(['/', '/app-1a2b.js'].map(async (path) => (await read(path)).headers['cache-control']));
  // The entry page is asked for again each time, while the script may be kept for 365 days.
  expect(cached).toEqual(['no-cache', 'public, max-age=31536000, immutable']);
  const french = { headers: { 'Accept-Language': 'fr' } };
  // Over plain HTTP the further page is not given and the phone page comes instead; over HTTPS it
  // comes in the language asked for.
  expect([(await read('/cast', french)).body, (await read('/cast', { ...french, secure: true })).body]).toEqual([
    'entry',
    'Diffuser vers Orvella',
  ]);
});

test('a control app that offers to speak HTTP/2 is answered all the same', async () => {
  const { read } = await openServer();
  const headers = { Connection: 'Upgrade, HTTP2-Settings', Upgrade: 'h2c', 'HTTP2-Settings': '' };
  // Node hands such a request to the upgrade event, not to request. The server takes the offer out
  // and feeds the rest back as a new connection, by a different event for HTTPS, so both ways are
  // tried.
  const answers = await Promise.all([false, true].map((secure) => read('/', { secure, headers })));
  expect(answers.map(({ body }) => body)).toEqual(['entry', 'entry']);
});

test('a connection that asks again too early is answered, and one that asks a thousand times at once is not', async () => {
  const { port } = await openServer();
  const answersTo = async (requests: number) => {
    const caller = connect(port, '127.0.0.1').on('error', () => {});
    caller.write('GET /api/v1/info HTTP/1.1\r\nHost: x\r\n\r\n'.repeat(requests - 1));
    // Only the last request asks to close, so the connection ends by itself after the final
    // answer.
    caller.write('GET /api/v1/info HTTP/1.1\r\nHost: x\r\nConnection: close\r\n\r\n');
    let heard = '';
    caller.on('data', (data) => {
      heard += data;
    });
    await once(caller, 'close');
    // Splitting gives one piece more than there are answers: three answers make four pieces.
    return heard.split('"Orvella"').length - 1;
  };
  expect(await answersTo(3)).toBe(3);
  // The fourth unanswered request ends the connection. A few answers may be out before that, so
  // only an upper bound is checked.
  expect(await answersTo(1000)).toBeLessThan(10);
});

test('switched off, nothing answers and nobody stays connected, and the ports are free at once', async () => {
  const strangers: WebSocket[] = [];
  const { server, port, read } = await openServer({
    sockets: new Map([['/api/v1/cast', (socket, client) => void (client ?? strangers.push(socket))]]),
  });
  // It brings no token, so its route gets null for the client and keeps the socket in strangers.
  const caster = new WebSocket(`ws://127.0.0.1:${port}/api/v1/cast`);
  await once(caster, 'open');
  const lines = connect(port + 2, '127.0.0.1');
  // Never sends a request: the server must end connections that have asked nothing, too.
  const idle = connect(port, '127.0.0.1');
  await Promise.all([once(lines, 'connect'), once(idle, 'connect')]);
  expect(await open(port)).toEqual([true, true, true]);

  await server.apply(null);
  // Switching off waits for no network event, so these listeners are in place before the closings
  // arrive.
  await Promise.all([once(lines, 'close'), once(idle, 'close')]);
  expect([await open(port), server.status()]).toEqual([
    [false, false, false],
    { running: false, error: null, addresses: [], connected: 0 },
  ]);

  // A phone that shares its screen keeps its connection; that does not keep the port.
  await server.apply(port);
  expect([(await read('/')).status, caster.readyState, strangers.length]).toEqual([200, WebSocket.OPEN, 1]);
});

test('a port that another program has is named, the other two are left, and only the operator tries again', async () => {
  const { server, port } = await openServer();
  await server.apply(null);
  // Takes the middle port: HTTP has already been opened when HTTPS fails, and must be given back.
  const other = createServer().listen(port + 1, '127.0.0.1');
  await once(other, 'listening');

  await server.apply(port);
  const error = `Port ${port + 1} is in use by another program`;
  // The one port that still answers belongs to the other program.
  expect([server.status(), await open(port)]).toEqual([expect.objectContaining({ running: false, error }), [false, true, false]]);

  other.close();
  await once(other, 'close');
  // The port is the one already wanted, so this returns at once and the error stays although the
  // port is free now.
  await server.apply(port);
  expect(server.status().error).toBe(error);
  // Going through null clears the error and makes the same port a change again, which starts the
  // server.
  await server.apply(null);
  await server.apply(port);
  expect(server.status()).toMatchObject({ running: true, error: null });
});
