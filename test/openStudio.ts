import { readFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import type { Browser, Page } from 'playwright-core';
import { afterAll, onTestFinished, vi } from 'vitest';
import { IPC } from '../src/bridge/channels.ts';
import type { PageLink } from '../src/desktop/PageLink.ts';
import { PageServer } from '../src/desktop/PageServer.ts';
import { readStartScript } from '../src/desktop/readStartScript.ts';
import { hearing, launchBrowser } from './launchBrowser.ts';
import { startProgram } from './startProgram.ts';
import type { TestClock } from './TestClock.ts';
import type { TestDesktop } from './TestDesktop.ts';
import type { InPage, TestPage } from './TestPage.ts';

declare global {
  interface Window {
    pathsFromProgram(): Promise<string[]>;
    toProgram(way: 'call' | 'send', channel: string, ...args: unknown[]): Promise<unknown>;
  }
}

const built = (path: string) => fileURLToPath(new URL(`../dist/${path}`, import.meta.url));

interface Studio {
  page: Page;
  desktop: TestDesktop;
  /** That of the program; the page has the computer's own. */
  clock: TestClock;
  /** What an output shows. */
  openOutput(id: string): Promise<Page>;
  /** Happens by itself when the test ends. */
  close(): Promise<void>;
}

export interface StudioWanted {
  /** The folder of the pages: those of the program, if nothing is said. One for all studios of a file. */
  pages?: string;
  /** A sound file: the computer has a camera and microphones, which hear it again and again. One for all studios of a file. */
  heard?: string;
  size?: { width: number; height: number };
  /** Every text stands between ⟦ and ⟧. */
  pseudoLocale?: boolean;
}

/** The whole program without windows: its real main process, and its real pages in a browser that shows nothing. `folder` has its library. */
export async function openStudio(
  folder?: string,
  environment?: NodeJS.ProcessEnv,
  { pages = built('renderer'), heard, size, pseudoLocale = false }: StudioWanted = {},
): Promise<Studio> {
  stage ??= setStage(pages, heard);
  if (pseudoLocale) vi.stubEnv('ORVELLA_PSEUDO_LOCALE', '1');
  const [{ browser, server, script }, { desktop, clock, log }] = await Promise.all([stage, startProgram(undefined, folder, environment)]);
  server.serveMedia((url, range) => desktop.media(url, range));
  server.onSocket('pictures', desktop.pictures.take);
  server.onSocket('socket', (...upgrade) => void desktop.sockets.take(...upgrade));
  desktop.feedStart = (name, file) => ({ address: server.address(name, file), port: server.port, script });
  const context = await browser.newContext({ viewport: size ?? { width: 1440, height: 900 }, colorScheme: null, locale: 'en-GB' });
  if (pseudoLocale) await context.addInitScript(() => localStorage.setItem('orvella.pseudoLocale', '1'));

  async function open(inProgram: TestPage): Promise<Page> {
    const page = await context.newPage();
    await joinPage(page, desktop.inPage(inProgram));
    const { host, pathname, search, origin } = new URL(inProgram.address);
    if (heard) await context.grantPermissions(['camera', 'microphone'], { origin });
    await page.goto(`http://${host}/${server.key}${pathname}${search}`);
    return page;
  }

  const page = await open(desktop.studio.page);
  onTestFinished(async ({ task }) => {
    if (task.result?.state === 'fail') {
      console.log(readFileSync(log.file, 'utf8'));
      await page.screenshot({ path: built(`../.cache/pictures/${task.name}.png`) });
    }
    await context.close();
  });
  return {
    page,
    desktop,
    clock,
    async openOutput(id) {
      const output = await open(desktop.output(id).page);
      // Only the page in front is drawn at full speed.
      await page.bringToFront();
      return output;
    },
    close: () => context.close(),
  };
}

/** What the page asks and tells goes to the program; what the program pushes comes to the page. */
async function joinPage(page: Page, inside: InPage): Promise<void> {
  // Without a listener the tool answers the page's questions itself.
  page.on('dialog', () => {});
  page.on('load', () => inside.load());
  await page.exposeBinding('toProgram', (_, way: 'call' | 'send', channel: string, ...args) => inside[way](channel, ...args));
  await page.exposeFunction('pathsFromProgram', () => inside.pathsOf([]));
  for (const channel of Object.values(IPC)) {
    inside.on(channel, async (...values) => {
      try {
        await page.evaluate(([name, detail]) => window.dispatchEvent(new CustomEvent(name, { detail })), [channel, values] as const);
      } catch (problem) {
        // A page that has been closed misses what comes after.
        if (!page.isClosed()) throw problem;
      }
    });
  }
  await page.addInitScript(givePageLink);
  await page.addInitScript({ path: built('shell/bridge.js') });
}

/** Runs in the page, before the bridge. */
function givePageLink(): void {
  const pageLink: PageLink = {
    call: (channel, ...args) => window.toProgram('call', channel, ...args),
    send: (channel, ...args) => void window.toProgram('send', channel, ...args),
    pathsOf: () => window.pathsFromProgram(),
    on(channel, listener) {
      const hear = (push: Event) => push instanceof CustomEvent && listener(...push.detail);
      window.addEventListener(channel, hear);
      return () => window.removeEventListener(channel, hear);
    },
  };
  Object.assign(window, { pageLink });
}

/** The browser and the page server; started once for all tests of a file. */
let stage: Promise<{ browser: Browser; server: PageServer; script: string }> | null = null;

async function setStage(pages: string, heard: string | undefined) {
  const server = new PageServer({ pages, shell: built('shell') });
  await server.listen();
  const browser = await launchBrowser(server, heard ? hearing(heard) : []);
  const script = await readStartScript({ shell: built('shell'), bridge: built('shell/bridge.js'), key: server.key, development: false });
  return { browser, server, script };
}

afterAll(async () => {
  const { browser, server } = (await stage) ?? {};
  await browser?.close();
  server?.close();
});
