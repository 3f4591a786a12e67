import { fileURLToPath } from 'node:url';
import type { Page } from 'playwright-core';
import { build } from 'vite';
import { vi } from 'vitest';
import { IPC } from '../../src/bridge/channels.ts';
import type { Command } from '../../src/shared/app/commands.ts';
import { ITEM_IDS } from '../church.ts';
import type { TestDesktop } from '../TestDesktop.ts';
import { DIALOGS } from './dialogs.ts';

const here = (path: string) => fileURLToPath(new URL(path, import.meta.url));

/** The program's pages with a way to open any dialog; gives their folder. */
export async function buildPages(): Promise<string> {
  // As the studio's own code ships.
  vi.stubEnv('NODE_ENV', 'production');
  const outDir = here('../../.cache/walk');
  const root = here('../../src/renderer');
  const pages = ['index.html', 'outputs/index.html', 'outputs/stage.html'].map((page) => `${root}/${page}`);
  const bundles = { input: [...pages, here('inStudio.ts')], output: { entryFileNames: 'assets/[name].js' } };
  const ways = { outDir, emptyOutDir: true, cssMinify: false, chunkSizeWarningLimit: Number.POSITIVE_INFINITY, rolldownOptions: bundles };
  await build({ configFile: false, logLevel: 'warn', root, base: './', build: { target: 'chrome120', ...ways } });
  return outDir;
}

/** Goes to every place of the studio with the sample church, and calls `see` at each. Its name tells the way to it. */
export async function walkStudio(page: Page, desktop: TestDesktop, see: (place: string) => Promise<unknown>): Promise<void> {
  await page.addScriptTag({ type: 'module', url: 'assets/inStudio.js' });
  await page.evaluate(countCalls);
  const settled = () => page.evaluate(() => studioSettled());
  const times = { settled: 0, see: 0, all: performance.now() };
  const look = async (place: string) => {
    const a = performance.now();
    await settled();
    const b = performance.now();
    await see(place);
    times.settled += b - a;
    times.see += performance.now() - b;
    console.log(place, Math.round(a - times.all), Math.round(b - a), Math.round(performance.now() - b));
  };
  const run = (command: Command) => desktop.studio.page.send(IPC.menu, command);

  await look('start');

  for (const item of ITEM_IDS) {
    await page.evaluate((id) => orv.show.liveAt(id, 0).catch(() => {}), item);
    await look(`live ${item}`);
  }

  const layouts = page.getByRole('banner').getByRole('radio');
  for (const layout of [1, 2, 0]) {
    await layouts.nth(layout).click();
    await page.waitForFunction(
      (at) => document.querySelectorAll('header [role=radio]')[at]?.getAttribute('aria-checked') === 'true',
      layout,
    );
    await look(`layout ${layout + 1}`);
  }
  await seeMenus('frame');

  for (const [index, tab] of (await page.getByRole('tab').all()).entries()) {
    await tab.click();
    await look(`resources ${index + 1}`);
    await seeMenus(`resources ${index + 1}`, page.getByRole('tabpanel'));
  }

  for (const command of ['notifications', 'scriptures'] as const) {
    run(command);
    await look(command);
    run(command);
  }

  for (const requests of Object.values(DIALOGS)) {
    for (const [index, request] of requests.entries()) {
      await page.evaluate((wanted) => openDialog(wanted), request);
      await page.getByRole('dialog').waitFor();
      await look(`dialog ${request.kind} ${index + 1}`);
      await page.evaluate(() => openDialog(null));
    }
  }

  async function seeMenus(place: string, within: Pick<Page, 'locator'> = page) {
    for (const [index, button] of (await within.locator('[aria-haspopup=menu]').all()).entries()) {
      await button.dispatchEvent('click');
      await look(`${place} menu ${index + 1}`);
      const inner = page.locator('[role=menu] [aria-haspopup=menu]');
      for (let at = 0; at < (await inner.count()); at++) {
        await inner.nth(at).dispatchEvent('click');
        await look(`${place} menu ${index + 1} within ${at + 1}`);
        await page.locator('[data-menu-item=__back]').dispatchEvent('click');
      }
      await page.keyboard.press('Escape');
    }
  }
}

declare global {
  /** When the program has answered all that the page has asked, and the page shows it. */
  var studioSettled: () => Promise<void>;
}

/** Runs in the page. */
function countCalls(): void {
  const ask = window.toProgram;
  let waiting = 0;
  window.toProgram = async (...call) => {
    waiting++;
    try {
      return await ask(...call);
    } finally {
      waiting--;
    }
  };
  const frame = () => new Promise(requestAnimationFrame);
  globalThis.studioSettled = async () => {
    do {
      await frame();
      await frame();
    } while (waiting > 0);
  };
}
