import { get } from 'node:http';
import { setTimeout } from 'node:timers/promises';
import { expect, test } from 'vitest';
import { PageServer } from './PageServer.ts';

test('media that a page no longer waits for are let go', async () => {
  const server = new PageServer({ pages: '', shell: '' });
  await server.listen();
  const letGo = new Promise((resolve) => {
    server.serveMedia(async () => {
      leaving.destroy();
      // The server hears of it while the file is still looked for.
      await setTimeout(20);
      return new Response(new ReadableStream({ cancel: () => resolve('let go') }));
    });
  });
  const leaving = get({ port: server.port, path: `/${server.key}/media/lib/a/a.mp4`, headers: { host: 'm0.localhost' } });
  leaving.on('error', () => {});
  expect(await letGo).toBe('let go');
  server.close();
});
