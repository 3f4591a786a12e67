/*
 * Checks in a real browser that media from the registry can be played, read and fetched through
 * the page server. The setup writes a bare page with the address code bundled as a script, then
 * starts the server and the browser, and the tests share that one page. Each test turns an
 * `orv-media:` address into one the page can load by calling `bridge.pageAddress` inside the page.
 */
import { mkdirSync, mkdtempSync, rmSync, truncateSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import type { Browser, Page } from 'playwright-core';
import { build } from 'vite';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { PageServer } from '../src/desktop/PageServer.ts';
import { MediaRegistry } from '../src/main/library/media/MediaRegistry.ts';
import { launchBrowser } from './launchBrowser.ts';

/**
 * Only a type here: the value is the global that the bundled script defines in the page, so it can
 * be used inside `page.evaluate` alone.
 */
declare const bridge: typeof import('../src/bridge/pageAddress.ts');

const here = (path: string) => fileURLToPath(new URL(path, import.meta.url));
const film = here('fixtures/redThenBlue.webm');

let folder: string;
let server: PageServer;
let browser: Browser;
let page: Page;

beforeAll(async () => {
  folder = mkdtempSync(join(tmpdir(), 'orvella-pages-'));
  const long = join(folder, 'long.mp4');
  writeFileSync(long, '');
  // Stretches the empty file to 268,435,456 bytes without writing them, long enough for a download
  // to stay unfinished while others start.
  truncateSync(long, 2 ** 28);
  // Each id other than "film" gets the long file, even the one that is asked for as a picture.
  const registry = new MediaRegistry({ pathOf: (id) => (id === 'film' ? film : long), thumbnailOf: () => null });

  const pages = join(folder, 'pages');
  mkdirSync(pages);
  writeFileSync(join(pages, 'index.html'), '<!doctype html><script src="bridge.js"></script>');
  const lib = { entry: here('../src/bridge/pageAddress.ts'), formats: ['iife' as const], name: 'bridge', fileName: () => 'bridge.js' };
  // The folder already holds `index.html`, which emptying it before the build would delete.
  await build({ configFile: false, logLevel: 'warn', build: { outDir: pages, emptyOutDir: false, lib } });

  server = new PageServer({ pages, shell: pages });
  server.serveMedia((url, range) => registry.answer(url, range));
  await server.listen();
  browser = await launchBrowser(server);
  page = await browser.newPage();
  await page.goto(server.address('studio', { file: 'index.html', query: {} }));
});
afterAll(async () => {
  // The setup may have failed before the browser or the server existed.
  await browser?.close();
  server?.close();
  rmSync(folder, { recursive: true });
});

test('a page seeks in a film and may read its picture', async () => {
  const colour = await page.evaluate(async () => {
    const video = document.createElement('video');
    // Without this, a film from another origin would taint the canvas, and `getImageData` would
    // throw.
    video.crossOrigin = 'anonymous';
    video.src = bridge.pageAddress('orv-media://lib/film/Red%20then%20blue.webm');
    await new Promise((resolve) => video.addEventListener('loadeddata', resolve));
    // Asked for before the seek, so that the new frame cannot be missed. Both the frame and the
    // end of the seek are awaited before drawing.
    const pictured = new Promise((resolve) => video.requestVideoFrameCallback(resolve));
    video.currentTime = 4.5;
    await Promise.all([pictured, new Promise((resolve) => video.addEventListener('seeked', resolve))]);
    const context = new OffscreenCanvas(1, 1).getContext('2d');
    context?.drawImage(video, 0, 0);
    // Coarse steps, as a compressed film does not keep colours exactly. Blue reads as red none,
    // green none, blue full, opacity full.
    return [...(context?.getImageData(0, 0, 1, 1).data ?? [])].map((part) => (part > 200 ? 'full' : 'none')).join();
  });
  expect(colour).toBe('none,none,full,full');
});

test('seven half-loaded films keep neither an eighth nor a picture waiting', async () => {
  const statuses = await page.evaluate(async () => {
    const films = Array.from({ length: 7 }, (_, id) => `orv-media://lib/film-${id}/a.mp4`);
    // `fetch` resolves once the headers are there, and the bodies are never read, so these answers
    // stay open. Browsers keep only about six HTTP/1.1 connections to one host, so seven on the
    // same host would block what follows.
    const loading = await Promise.all(films.map((url) => fetch(bridge.pageAddress(url))));
    const more = ['orv-media://lib/film-8/a.mp4', 'orv-media://lib/picture/a.png'];
    // Asking for a range gives status 206, where the plain requests above give 200.
    const answers = await Promise.all(more.map((url) => fetch(bridge.pageAddress(url), { headers: { Range: 'bytes=5-' } })));
    return [...loading, ...answers].map(({ status }) => status);
  });
  expect(statuses).toEqual([...Array(7).fill(200), 206, 206]);
});
