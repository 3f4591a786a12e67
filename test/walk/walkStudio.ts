/*
 * Builds the renderer's pages in production mode, opens the studio on them and calls `see` at one
 * place after another, with a short name for each. A helper script is bundled with those pages and
 * loaded before the walk, because the clicks, menus and dialogs go through `studioHands` in the
 * page. Menus are found by selector and walked by recursion, with one shared set of those already
 * seen. The output becomes a stage only at the end, and the studio is returned still open.
 */
import { fileURLToPath } from 'node:url';
import type { Page } from 'playwright-core';
import { build } from 'vite';
import { vi } from 'vitest';
import { IPC } from '../../src/bridge/channels.ts';
import type { Command } from '../../src/shared/app/commands.ts';
import { SHOWN_ITEMS } from '../church.ts';
import { freePorts } from '../freePorts.ts';
import { openChurchStudio } from '../openChurchStudio.ts';
import type { StudioWanted } from '../openStudio.ts';
import { emptyFolder } from '../startProgram.ts';
import { DIALOGS } from './dialogs.ts';

/** At each place, with the way to it in words. */
type See = (page: Page, place: string) => Promise<unknown>;

const MENUS = '[aria-haspopup=menu]';
const IN_MENU = `[role=menu] ${MENUS}`;

const here = (path: string) => fileURLToPath(new URL(path, import.meta.url));

/**
 * Goes through the sample church's studio: panes, layouts, tabs, menus, dialogs and the band's screen. It finds them in the program, so that
 * what is built later is seen by itself.
 */
export async function walkStudio(see: See, wanted?: StudioWanted, fill?: Parameters<typeof openChurchStudio>[0]) {
  // `pages` stands after the spread, so the fresh build wins over any `pages` in `wanted`.
  const studio = await openChurchStudio(fill, { ...wanted, pages: await buildPages() });
  const { page, desktop, openOutput } = studio;
  await page.addScriptTag({ type: 'module', url: 'assets/inStudio.js' });
  // Runs in the browser, where this module's variables do not exist, so the port is handed over as
  // an argument.
  await page.evaluate(
    async (port) => {
      await orv.settings.set('remote.port', port);
      await orv.settings.set('remote.enabled', true);
      const lobby = await orv.channels.create('');
      await orv.channels.addToLoop(lobby, { serviceItemId: 'notices' });
      await orv.channels.startLoop(lobby);
    },
    await freePorts(),
  );
  const click = (selector: string, at?: number) =>
    page.evaluate(([what, which]) => studioHands.click(what, which), [selector, at] as const);
  const seenMenus = new Set<string>();

  // Counts once, then opens by index. Each menu is closed before the next opens, since `seeMenu`
  // reads the text of a single open menu and Playwright rejects a locator that matches two.
  async function seeMenus(within: string): Promise<void> {
    const count = await page.locator(`${within} ${MENUS}`).count();
    for (let at = 0; at < count; at++) {
      await click(`${within} ${MENUS}`, at);
      await seeMenu();
      await page.evaluate(() => studioHands.closeMenu());
    }
  }

  /** Rows of one kind have the same menu. */
  async function seeMenu(): Promise<void> {
    const menu = page.getByRole('menu');
    const words = (await menu.textContent()) ?? '';
    // The caller still closes a repeated menu or goes back from it. Adding the words before the
    // submenus are walked also ends the recursion where a submenu has the same words as one above
    // it.
    if (seenMenus.has(words)) return;
    seenMenus.add(words);
    await see(page, `menu ${seenMenus.size}`);
    const count = await page.locator(IN_MENU).count();
    for (let at = 0; at < count; at++) {
      await click(IN_MENU, at);
      await seeMenu();
      // `at` counts within the parent menu, so that one has to be back before the next index is
      // used.
      await click('[data-menu-item=__back]');
    }
  }

  // The command goes out a second time after the look, so that one which toggles its pane does not
  // leave it open for the next place.
  async function seeCommand(command: Command): Promise<void> {
    desktop.studio.page.send(IPC.menu, command);
    await page.evaluate(() => studioHands.settle());
    await see(page, command);
    desktop.studio.page.send(IPC.menu, command);
  }

  await see(page, 'start');
  for (const item of SHOWN_ITEMS) {
    await page.evaluate((id) => studioHands.show(id), item);
    await see(page, `item ${item}`);
  }
  // Ends with 0, so the menus below are walked in the first layout. The places are called layout
  // 2, layout 3 and layout 1.
  for (const layout of [1, 2, 0]) {
    await click('header [role=radio]', layout);
    await see(page, `layout ${layout + 1}`);
  }
  await seeMenus('body');
  const tabs = await page.getByRole('tab').count();
  for (let tab = 0; tab < tabs; tab++) {
    await click('[role=tab]', tab);
    await see(page, `resources ${tab + 1}`);
    await seeMenus('[role=tabpanel]');
  }
  for (const command of ['notifications', 'scriptures', 'palette'] as const) await seeCommand(command);
  await click('[data-up]');
  await click('[popover] [aria-expanded]');
  await see(page, 'message');
  await click('[data-up]');

  for (const dialog of DIALOGS) {
    await page.evaluate((request) => studioHands.openDialog(request), dialog);
    // Names the dialog by its texts alone: `{ kind: 'edit', ids: ['a', 'b'], at: 3 }` would give
    // "dialog edit a b".
    const about = Object.values(dialog)
      .flat()
      .filter((value) => typeof value === 'string');
    await see(page, `dialog ${about.join(' ')}`);
  }
  await page.evaluate(() => studioHands.closeDialog());

  const stage = await openOutput(await page.evaluate(turnToStage));
  await stage.getByText('Youth group').waitFor();
  await see(stage, 'stage');
  return studio;
}

/** Runs in the page. */
async function turnToStage(): Promise<string> {
  const [output] = (await orv.getState()).outputs;
  if (!output) throw new Error('There is no output');
  await orv.outputs.update(output.id, { kind: 'stage' });
  await orv.show.liveAt('notices', 0);
  return output.id;
}

/** The program's own pages, with hands in the studio; gives their folder. */
async function buildPages(): Promise<string> {
  // As the studio's own code ships.
  vi.stubEnv('NODE_ENV', 'production');
  const root = here('../../src/renderer');
  const outDir = emptyFolder();
  const pages = ['index.html', 'outputs/index.html', 'outputs/stage.html'].map((page) => `${root}/${page}`);
  // File names without a hash, so that `walkStudio` can load `assets/inStudio.js` by a fixed path.
  const bundles = { input: [...pages, here('inStudio.ts')], output: { entryFileNames: 'assets/[name].js' } };
  const ways = { target: 'chrome120', cssMinify: false, chunkSizeWarningLimit: Number.POSITIVE_INFINITY };
  await build({
    configFile: false,
    logLevel: 'warn',
    root,
    base: './',
    build: { outDir, emptyOutDir: true, rolldownOptions: bundles, ...ways },
  });
  return outDir;
}
