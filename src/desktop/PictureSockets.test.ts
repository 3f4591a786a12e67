/*
 * Checks that a picture token hands over one raw socket, and only to a request with the origin of
 * the page it was made for.
 */
import { expect, onTestFinished, test } from 'vitest';
import { WebSocket } from 'ws';
import { PageServer } from './PageServer.ts';
import { PageSockets } from './PageSockets.ts';
import { PictureSockets } from './PictureSockets.ts';
import { ShellPage } from './ShellPage.ts';

test('a page gets its pictures with its token, once; nobody else gets them', async () => {
  const server = new PageServer({ pages: '', shell: '' });
  const pictures = new PictureSockets();
  server.onSocket('pictures', pictures.take);
  await server.listen();
  onTestFinished(() => server.close());
  const needs = { sockets: new PageSockets({ logError() {} }), load() {}, takeOut() {}, onGone() {} };
  const page = new ShellPage(server.address('studio', { file: 'index.html', query: {} }), needs);
  const taken: string[] = [];
  // Makes a token whose use is noted under `name`. The socket is destroyed without a handshake.
  const expectOne = (name: string) =>
    pictures.expect(page, ({ socket }) => {
      taken.push(name);
      socket.destroy();
    });
  const ask = (token: string, origin = 'http://studio.localhost') => {
    const address = `ws://127.0.0.1:${server.port}/${server.key}/pictures?${token}`;
    const socket = new WebSocket(address, { headers: { host: 'studio.localhost', origin } });
    // Accepted or refused, every attempt here ends in an error on the client, so this only tells
    // that it is over; `taken` shows which one got through.
    return new Promise((resolve) => socket.on('error', resolve));
  };

  const first = expectOne('first');
  await ask(first);
  await ask(first);
  await ask('forged');
  // The token is fresh, so the origin alone decides.
  await ask(expectOne('second'), 'http://evil.example');
  expect(taken).toEqual(['first']);
});
