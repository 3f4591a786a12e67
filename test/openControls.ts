/*
 * Builds the controls page with Vite once for the importing test file, serves it with PageServer
 * and keeps one browser for all its tests. Importing is enough to register these hooks; each call
 * then opens a page of its own, which closes with its test.
 */
import { fileURLToPath } from 'node:url';
import type { Browser, Page } from 'playwright-core';
import { build } from 'vite';
import { afterAll, beforeAll, onTestFinished, vi } from 'vitest';
import { PageServer } from '../src/desktop/PageServer.ts';
import { launchBrowser } from './launchBrowser.ts';

const here = (path: string) => fileURLToPath(new URL(path, import.meta.url));
const built = here('../.cache/controls');

let server: PageServer;
let browser: Browser;

beforeAll(async () => {
  // As the studio's own code ships.
  vi.stubEnv('NODE_ENV', 'production');
  const ways = { outDir: built, emptyOutDir: true, cssMinify: false, chunkSizeWarningLimit: Number.POSITIVE_INFINITY };
  await build({ configFile: false, logLevel: 'warn', root: here('controls'), base: './', build: ways });
  server = new PageServer({ pages: built, shell: built });
  await server.listen();
  browser = await launchBrowser(server);
});

afterAll(async () => {
  // If the build fails, neither variable is set, and cleaning up must not throw a second error.
  await browser?.close();
  server?.close();
});

/** The page of all controls. */
export async function openControls(): Promise<Page> {
  const page = await browser.newPage({ viewport: { width: 1100, height: 700 }, colorScheme: null, locale: 'en-GB' });
  onTestFinished(() => page.close());
  await page.goto(server.address('studio', { file: 'index.html', query: { theme: 'dark' } }));
  // The list appears only once the page has rendered, so tests do not act on an empty one.
  await page.getByRole('list', { name: 'Songs' }).waitFor();
  return page;
}
