import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import type { BrowserContext, Page } from 'playwright-core';
import { onTestFinished, vi } from 'vitest';
import { savePictures } from '../scripts/monitors.mjs';
import { freePort, joinBrowser } from './joinBrowser.ts';
import { openDisplays } from './rig/openDisplays.ts';

const here = (path: string) => fileURLToPath(new URL(`../${path}`, import.meta.url));

/** The program as its users start it, on displays and a data folder of its own, used through its windows as a person would. */
export async function openBooth({ displays: count }: { displays: number }) {
  const displays = await openDisplays({ displays: count });
  const folder = mkdtempSync(join(tmpdir(), 'orvella-booth-'));
  const port = await freePort();
  const env = { ...process.env, DISPLAY: displays.display, LANGUAGE: 'en', ORVELLA_USER_DATA: folder, ORVELLA_DEBUG_PORT: String(port) };
  const start = () => spawn(process.execPath, [here('scripts/start.mjs')], { env, stdio: 'ignore' });
  const program = start();
  const ended = once(program, 'exit');
  const log = () => readFileSync(join(folder, 'logs/main.log'), 'utf8');

  onTestFinished(async ({ task }) => {
    if (task.result?.state === 'fail') console.log(log(), await savePictures(displays.display, here('.cache/pictures')));
    program.kill();
    await ended;
    // A browser that lost its program may still be writing.
    rmSync(folder, { recursive: true, force: true, maxRetries: 10 });
  });
  const context = await joinBrowser(port);
  return { displays, program, ended, start, log, studio: await studioPage(context) };
}

/** Once it shows the studio and no longer the dark page before it. */
function studioPage(context: BrowserContext): Promise<Page> {
  const find = () => context.pages().find((page) => /^http:\/\/studio\.localhost\/.+\/index\.html/.test(page.url()));
  return vi.waitUntil(find, 20_000);
}
