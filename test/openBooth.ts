import { type ChildProcess, spawn } from 'node:child_process';
import { once } from 'node:events';
import { lstatSync, mkdtempSync, readFileSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import type { BrowserContext, Page } from 'playwright-core';
import { onTestFinished, vi } from 'vitest';
import { savePictures } from '../scripts/monitors.mjs';
import { findBrowser } from '../src/desktop/findPrograms.mjs';
import { freePort, joinBrowser } from './joinBrowser.ts';
import { hearing } from './launchBrowser.ts';
import { removeFolder } from './removeFolder.ts';
import { type DisplaysWanted, openDisplays } from './rig/openDisplays.ts';
import { installLengthenedModel } from './smallModels.ts';

const here = (path: string) => fileURLToPath(new URL(`../${path}`, import.meta.url));

interface BoothWanted extends DisplaysWanted {
  /** What the system speaks, such as `de_DE:es_MX`. */
  languages?: string;
  /** A sound file that its microphones hear. Then the program has a speech model, too. */
  heard?: string;
}

/** The program as its users start it, on displays and a data folder of its own, used through its windows as a person would. */
export async function openBooth({ languages = 'en', heard, ...wanted }: BoothWanted) {
  const displays = await openDisplays(wanted);
  const folder = mkdtempSync(join(tmpdir(), 'orvella-booth-'));
  const port = await freePort();
  const env = {
    ...process.env,
    DISPLAY: displays.display,
    LANGUAGE: languages,
    ORVELLA_USER_DATA: folder,
    ORVELLA_DEBUG_PORT: String(port),
    ...(heard && { CHROMIUM: browserThatHears(heard, folder) }),
  };
  if (heard) installLengthenedModel(folder);
  const copies: { program: ChildProcess; ended: Promise<unknown> }[] = [];
  const start = () => {
    const program = spawn(process.execPath, [here('scripts/start.mjs')], { env, stdio: ['ignore', 'pipe', 'ignore'] });
    // Nobody may read it, and it must not fill up.
    program.stdout.resume();
    copies.push({ program, ended: once(program, 'exit') });
    return program;
  };
  const program = start();
  const ended = once(program, 'exit');
  const log = () => readFileSync(join(folder, 'logs/main.log'), 'utf8');

  onTestFinished(async ({ task }) => {
    if (task.result?.state === 'fail') console.log(log(), await savePictures(displays.display, here('.cache/pictures')));
    for (const copy of copies) copy.program.kill();
    await Promise.all(copies.map((copy) => copy.ended));
    // A browser that lost its program goes on writing until it lets go of its folder.
    await vi.waitUntil(() => !lstatSync(join(folder, 'browser/SingletonLock'), { throwIfNoEntry: false }), 10_000);
    await removeFolder(folder);
  });
  const joinStudio = async () => studioPage(await joinBrowser(port));
  return { displays, program, ended, start, log, studio: await joinStudio(), joinStudio };
}

/** The program holds its browser by pipes, which only `exec` hands on. */
function browserThatHears(heard: string, folder: string): string {
  const script = join(folder, 'hearing-browser');
  const words = [findBrowser() ?? 'chromium', ...hearing(heard)].map((word) => `'${word}'`);
  writeFileSync(script, `#!/bin/sh\nexec ${words.join(' ')} "$@"\n`, { mode: 0o755 });
  return script;
}

/** Once it shows the studio and no longer the dark page before it. */
function studioPage(context: BrowserContext): Promise<Page> {
  const find = () => context.pages().find((page) => /^http:\/\/studio\.localhost\/.+\/index\.html/.test(page.url()));
  return vi.waitUntil(find, 20_000);
}
