/*
 * Builds the page in test/slides, serves it with the sample pictures and shows it in a browser
 * that the opened pages share. A media id is answered with the fixture of that name, and there are
 * no thumbnails. Each call to openSlides starts a server and a browser of its own, which run until
 * the caller calls close().
 */
import { fileURLToPath } from 'node:url';
import type { Page } from 'playwright-core';
import { build } from 'vite';
import { PageServer } from '../src/desktop/PageServer.ts';
import { MediaRegistry } from '../src/main/library/media/MediaRegistry.ts';
import { launchBrowser } from './launchBrowser.ts';

const here = (path: string) => fileURLToPath(new URL(path, import.meta.url));
const built = here('../.cache/slides');

/** The drawing code on a page of its own, with the sample slides. */
export async function openSlides(): Promise<{
  open(width: number, how?: 'worker' | 'measured'): Promise<Page>;
  close(): Promise<void>;
}> {
  // The output folder lies outside the root, where Vite empties it only when told to; files of an
  // earlier build would stay otherwise.
  await build({ configFile: false, logLevel: 'warn', root: here('slides'), base: './', build: { outDir: built, emptyOutDir: true } });
  const server = new PageServer({ pages: built, shell: built });
  const registry = new MediaRegistry({ pathOf: (id) => here(`fixtures/${id}.jpg`), thumbnailOf: () => null });
  server.serveMedia((url, range) => registry.answer(url, range));
  await server.listen();
  const browser = await launchBrowser(server);
  return {
    async open(width, how) {
      // The shape is 16:9: a width of 1920 gives a height of 1080.
      const page = await browser.newPage({ viewport: { width, height: (width * 9) / 16 } });
      page.on('console', (message) => message.type() !== 'warning' && console.log(message.text()));
      page.on('pageerror', (problem) => console.log(problem));
      await page.goto(server.address('studio', { file: 'index.html', query: {} }) + (how ? `?${how}` : ''));
      // The page marks its body once all is drawn; a screenshot taken earlier could miss slides.
      await page.locator('body[data-drawn=all]').waitFor();
      return page;
    },
    async close() {
      await browser.close();
      server.close();
    },
  };
}
