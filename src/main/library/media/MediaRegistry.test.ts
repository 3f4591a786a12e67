/*
 * Tests MediaRegistry over real HTTP: a PageServer hands media requests to the registry, which
 * finds the file and answers with its bytes. Each test gets its own temporary folder with a film
 * of 1000 bytes, a new registry and a new server, so tokens and a set `remote` do not outlast a
 * test.
 */
import { existsSync, mkdtempSync, readdirSync, readlinkSync, rmSync, truncateSync, writeFileSync } from 'node:fs';
import { get, type IncomingMessage, request } from 'node:http';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { buffer } from 'node:stream/consumers';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { PageServer } from '../../../desktop/PageServer.ts';
import { MediaRegistry } from './MediaRegistry.ts';

let folder: string;
let server: PageServer;
let registry: MediaRegistry;
let film: string;

beforeEach(async () => {
  folder = mkdtempSync(join(tmpdir(), 'orvella-media-'));
  film = join(folder, 'film.MOV');
  // A byte's value tells its place: byte 300 holds 300 % 256 = 44, so a part cut from the wrong
  // place shows.
  writeFileSync(film, Buffer.from(Array.from({ length: 1000 }, (_, place) => place % 256)));
  registry = new MediaRegistry({
    // Three cases: `film` has its file, `gone` has a path with no file behind it, and any other id
    // has no path.
    pathOf: (id) => ({ film, gone: join(folder, 'gone.png') })[id] ?? null,
    thumbnailOf: (id) => (id === 'film' ? film : null),
  });
  server = new PageServer({ pages: folder, shell: folder });
  server.serveMedia((url, range) => registry.answer(url, range));
  await server.listen();
});
afterEach(() => {
  server.close();
  rmSync(folder, { recursive: true });
});

/** As a page asks for it. */
const asked = (url: string, range?: string) => ({
  port: server.port,
  path: `/${server.key}/media/${url.slice('orv-media://'.length)}`,
  headers: { host: 'm3.localhost', ...(range && { range }) },
});
/**
 * Resolves as soon as the headers are there, then gathers the body; a failed connection rejects.
 */
async function ask(
  url: string,
  range?: string,
): Promise<{ status: number | undefined; headers: IncomingMessage['headers']; body: Buffer }> {
  const answer = await new Promise<IncomingMessage>((resolve, reject) => get(asked(url, range), resolve).on('error', reject));
  return { status: answer.statusCode, headers: answer.headers, body: await buffer(answer) };
}

test('a page that seeks in a film gets the bytes it asks for', async () => {
  // Both ends of a range count, so 300-301 is two bytes.
  const part = await ask('orv-media://lib/film/Opening%20film.mov', 'bytes=300-301');
  expect(part).toMatchObject({
    status: 206,
    headers: {
      'content-type': 'video/quicktime',
      'content-range': 'bytes 300-301/1000',
      'content-length': '2',
      'accept-ranges': 'bytes',
      'access-control-allow-origin': '*',
    },
    body: Buffer.from([300 % 256, 301 % 256]),
  });
  expect(await ask('orv-media://lib/film/file')).toMatchObject({
    status: 200,
    headers: { 'content-length': '1000' },
    body: { length: 1000 },
  });
  // The last byte is number 999, so a range from 1000 on starts just past the end.
  expect(await ask('orv-media://lib/film/file', 'bytes=1000-')).toMatchObject({
    status: 416,
    headers: { 'content-range': 'bytes */1000' },
  });
});

// In turn: an id without a path, a path without a file, an item without a thumbnail, an id where a
// token belongs, and a place that does not exist.
test.each(['lib/unknown/a.png', 'lib/gone/a.png', 'thumb/gone/thumb.png', 'file/film/a.png', 'other/film/a.png'])(
  '%s is not found',
  async (place) => {
    expect(await ask(`orv-media://${place}`)).toMatchObject({ status: 404, body: Buffer.from('Not found') });
  },
);

test('a layer may show library files, and outside files that were picked in this run', async () => {
  const picked = registry.register(film);
  // Tokens are random, so equal answers mean that the first one was found again.
  expect(registry.register(film)).toEqual(picked);
  expect(picked.name).toBe('film.MOV');
  expect((await ask(picked.mediaUrl)).body).toHaveLength(1000);
  // The thumbnail has a file and is still refused, as thumbnails are not for layers. The last
  // three are a token that was not given out, a bare path and no address.
  const shown = ['orv-media://lib/film/a', picked.mediaUrl, 'orv-media://thumb/film/thumb.png', 'orv-media://file/0/film.MOV', film, ''];
  expect(shown.map((url) => registry.isRegistered(url))).toEqual([true, true, false, false, false, false]);
});

test('while following another computer, its media fill the gaps', async () => {
  // Writes what it was asked into the body, to show that address and range are passed on
  // unchanged. It sets no Access-Control-Allow-Origin, so the registry has to add it.
  registry.remote = async (url, range) => new Response(`${url} ${range}`, { status: 206, headers: { 'Content-Range': 'bytes 1-2/9' } });
  expect(await ask('orv-media://lib/theirs/a.png', 'bytes=1-2')).toMatchObject({
    status: 206,
    headers: { 'content-range': 'bytes 1-2/9', 'access-control-allow-origin': '*' },
    body: Buffer.from('orv-media://lib/theirs/a.png bytes=1-2'),
  });
  // It is on its way from the church's library.
  expect(await ask('orv-media://lib/gone/a.png')).toMatchObject({ status: 206 });
  // The film is here, so its own 1000 bytes come and not the text of `remote`.
  expect((await ask('orv-media://lib/film/a.mov')).body).toHaveLength(1000);
});

// Needs /proc/self/fd, where Linux lists the open files of the process; skipped elsewhere.
test.skipIf(!existsSync('/proc/self/fd'))('pages that leave at any moment, or only look, leave no file open', async () => {
  const open = () =>
    readdirSync('/proc/self/fd').filter((handle) => {
      // A handle may close between the listing and this look, and readlinkSync then throws; such a
      // one is not open.
      try {
        return readlinkSync(`/proc/self/fd/${handle}`) === film;
      } catch {
        return false;
      }
    });
  // Grows the film to 1 MiB, so that a page can leave in the middle of it.
  truncateSync(film, 2 ** 20);
  const url = 'orv-media://lib/film/a.mov';
  const leave = (after: number) =>
    new Promise<void>((resolve) => {
      const leaving = get(asked(url), (answer) => {
        let read = 0;
        answer.on('data', (piece) => {
          read += piece.length;
          if (read >= after) leaving.destroy();
        });
      });
      // Leaving early may raise an error, which is expected here; `close` follows either way and
      // ends the wait.
      leaving.on('error', () => {}).on('close', resolve);
      if (after === 0) setImmediate(() => leaving.destroy());
    });
  // Twenty pages each leave at once, after half the film (524288 bytes) and after all of it.
  await Promise.all(Array.from({ length: 60 }, (_, page) => leave((page % 3) * 2 ** 19)));
  await new Promise((resolve) => request({ ...asked(url), method: 'HEAD' }, resolve).end());
  // The server may close its files a moment after the page has left, hence the repeated look.
  await vi.waitFor(() => expect(open()).toEqual([]));
});
