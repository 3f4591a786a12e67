/*
 * Runs a real PageServer on a free local port and talks to it with plain HTTP requests whose host
 * header is set by hand. One test breaks off a media request midway, the other checks status codes
 * for combinations of host and path.
 */
import { once } from 'node:events';
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { get } from 'node:http';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { setTimeout } from 'node:timers/promises';
import { expect, test } from 'vitest';
import { PageServer } from './PageServer.ts';

test('media that a page no longer waits for are let go', async () => {
  const server = new PageServer({ pages: '', shell: '' });
  await server.listen();
  const letGo = new Promise((resolve) => {
    server.serveMedia(async () => {
      // The handler runs only once the request has arrived, so `leaving` is already assigned
      // although it is declared further down.
      leaving.destroy();
      // The server hears of it while the file is still looked for.
      await setTimeout(20);
      return new Response(new ReadableStream({ cancel: () => resolve('let go') }));
    });
  });
  const leaving = get({ port: server.port, path: `/${server.key}/media/lib/a/a.mp4`, headers: { host: 'm0.localhost' } });
  // Destroying a request that has no response yet emits an error, which would be thrown if nobody
  // listened.
  leaving.on('error', () => {});
  expect(await letGo).toBe('let go');
  server.close();
});

// KEY becomes the run's real key. The host is checked before the path, so a wrong name gets 403
// even with the right key. The last file does exist one folder up, so its 404 comes from the
// folder check.
test.each([
  ['a page of ours', 'studio.localhost', '/KEY/index.html', 200],
  ['the dark page before the studio', 'studio.localhost', '/', 200],
  ['a wrong key', 'studio.localhost', '/0123456789abcdef0123456789abcdef/index.html', 404],
  ['another name for this machine', 'localhost', '/KEY/index.html', 403],
  ['a name with a port, as other browsers send it', 'studio.localhost:8080', '/KEY/index.html', 403],
  ['a file beside the pages', 'studio.localhost', '/KEY/../secret.txt', 404],
])('%s', async (_what, host, path, status) => {
  const folder = mkdtempSync(join(tmpdir(), 'orvella-pages-'));
  mkdirSync(join(folder, 'pages'));
  writeFileSync(join(folder, 'pages/index.html'), 'Studio');
  writeFileSync(join(folder, 'secret.txt'), 'secret');
  const server = new PageServer({ pages: join(folder, 'pages'), shell: folder });
  await server.listen();
  const [answer] = await once(get({ port: server.port, path: path.replace('KEY', server.key), headers: { host } }), 'response');
  expect(answer.statusCode).toBe(status);
  server.close();
  rmSync(folder, { recursive: true });
});
