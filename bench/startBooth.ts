import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { resolve } from 'node:path';
import { type Browser, chromium, type Page } from 'playwright-core';
import { startDisplays } from '../scripts/displays.mjs';
import { freePort } from '../test/joinBrowser.ts';

/** Until the program has done all that its start brings with it. */
const SETTLES_MS = 6000;

interface BoothOptions {
  displays?: number;
  environment?: NodeJS.ProcessEnv;
  /** For the Node that runs the program. */
  node?: readonly string[];
}

/** The program as users start it, on displays of its own, at rest. `data` is its data folder. */
export async function startBooth(data: string, { displays: count = 2, environment = {}, node = [] }: BoothOptions = {}) {
  const displays = await startDisplays({ displays: count, ground: '#000000' });
  const port = await freePort();
  const own = { DISPLAY: displays.display, ORVELLA_USER_DATA: data, ORVELLA_DEBUG_PORT: `${port}` };
  const program = spawn(process.execPath, [...node, resolve('scripts/start.mjs')], { env: { ...process.env, ...own, ...environment } });
  const ended = once(program, 'exit');
  await new Promise((settled) => setTimeout(settled, SETTLES_MS));
  const [, wall, ...others] = await displays.list();
  if (!wall) throw new Error('There is no wall to measure');

  /** Who stays joined gets every live picture, too. */
  async function joinStudio(): Promise<{ joined: Browser; page: Page }> {
    const joined = await chromium.connectOverCDP(`http://127.0.0.1:${port}`, { noDefaults: true });
    const pages = joined.contexts().flatMap((context) => context.pages());
    const page = pages.find((one) => one.url().endsWith('/index.html'));
    if (!page) throw new Error('There is no studio to measure');
    return { joined, page };
  }
  async function end(): Promise<void> {
    program.kill();
    await ended;
    await displays.stop();
  }
  return { display: displays.display, wall, walls: [wall, ...others], pid: program.pid ?? 0, joinStudio, end };
}
