import { fileURLToPath } from 'node:url';
import { type Browser, chromium, type Page } from 'playwright-core';
import { build, type PreviewServer, preview } from 'vite';
import { afterAll, beforeAll, onTestFinished, vi } from 'vitest';
import { findBrowser } from '../src/desktop/findPrograms.mjs';

const here = (path: string) => fileURLToPath(new URL(path, import.meta.url));
const outDir = here('../.cache/controls');

let server: PreviewServer;
let browser: Browser;

beforeAll(async () => {
  // As the studio's own code ships.
  vi.stubEnv('NODE_ENV', 'production');
  const common = { configFile: false, logLevel: 'warn', root: here('controls') } as const;
  await build({
    ...common,
    build: { outDir, emptyOutDir: true, cssMinify: false, chunkSizeWarningLimit: Number.POSITIVE_INFINITY },
  });
  server = await preview({ ...common, build: { outDir }, preview: { host: '127.0.0.1', port: 0 } });
  browser = await chromium.launch({ executablePath: findBrowser() ?? 'chromium', chromiumSandbox: process.getuid?.() !== 0 });
});

afterAll(async () => {
  await browser?.close();
  await server?.close();
});

/** The page of all controls. */
export async function openControls(): Promise<Page> {
  const page = await browser.newPage({ viewport: { width: 1100, height: 700 }, colorScheme: null, locale: 'en-GB' });
  onTestFinished(() => page.close());
  await page.goto(`${server.resolvedUrls?.local[0]}?theme=dark`);
  await page.getByRole('list', { name: 'Songs' }).waitFor();
  return page;
}
