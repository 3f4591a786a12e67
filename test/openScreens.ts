import { mkdtempSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { startDisplays } from '../scripts/displays.mjs';
import { IPC } from '../src/bridge/channels.ts';
import type { Page, Size } from '../src/desktop/desktop.ts';
import { startDesktop } from '../src/desktop/startDesktop.ts';
import { serveFile } from '../src/main/library/media/serveFile.ts';
import { libraryIdOf } from '../src/shared/library/mediaUrl.ts';
import { emptyLayers, type OutputLayers } from '../src/shared/show/layers.ts';
import { removeFolder } from './removeFolder.ts';

const here = (path: string) => fileURLToPath(new URL(`../${path}`, import.meta.url));

interface Told {
  /** In ms since 1970. */
  at: number;
  channel: string;
  values: unknown[];
}

interface Shown {
  layers: OutputLayers;
  /** By the output's pages, the newest last. */
  told: Told[];
}

export interface ScreensWanted {
  sizes: Size[];
  /** The file that pages get under this id. They wait as long as this does. */
  media(id: string): string | Promise<string>;
  /** The folder of the pages: those of the program, if nothing is said. */
  pages?: string;
  /** More for the browser. */
  switches?: string[];
}

/** Output pages as they run in the program, in real windows on displays of their own. Whoever opens them plays the main process. */
export async function openScreens({ sizes, media, pages: folderOfPages = here('dist/renderer'), switches = [] }: ScreensWanted) {
  const displays = await startDisplays({ displays: 1, ground: '#ff00ff' });
  for (const [n, size] of sizes.entries()) await displays.plug(n + 1, size);
  process.env.DISPLAY = displays.display;
  const folder = mkdtempSync(join(tmpdir(), 'orvella-screens-'));
  let ended = () => {};
  const end = new Promise<void>((resolve) => {
    ended = resolve;
  });
  const desktop = await startDesktop({
    claim: null,
    folder,
    pages: folderOfPages,
    shell: here('dist/shell'),
    crashes: join(folder, 'crashes'),
    bridge: here('dist/shell/bridge.js'),
    environment: process.env,
    switches,
    development: false,
    log: (level, line) => console.log(level, line),
    onEnd: ended,
  });
  desktop.serveMedia(async (url, range) => serveFile(await media(libraryIdOf(url) ?? ''), range));

  const pages = new Map<number, Shown>();
  const shownBy = ({ id }: Page): Shown => pages.get(id) ?? { layers: emptyLayers(), told: [] };
  desktop.onCall(IPC.outputGetLayers, (from) => shownBy(from).layers);
  desktop.onCall(IPC.getCaptions, () => []);
  for (const channel of Object.values(IPC)) {
    desktop.onMessage(channel, (from, ...values) => shownBy(from).told.push({ at: Date.now(), channel, values }));
  }

  /** A full-screen output on a display, counted from 1 for the first of `sizes`. It draws as the program would here, if nothing is said. */
  function open(n: number, first: Partial<OutputLayers> = {}, canvas2d = !desktop.hasGraphicsCard) {
    const display = desktop.displays()[n];
    if (!display) throw new Error(`There is no display ${n}`);
    const window = desktop.openOutput({ id: `on-${n}`, title: 'Output', place: { fullScreenOn: display.id } });
    const shown: Shown = { layers: { ...emptyLayers(), ...first }, told: [] };
    const load = () => {
      const page = window.load({
        file: 'outputs/index.html',
        query: { output: `on-${n}`, ...(canvas2d && { canvas2d: '1' }) },
      });
      pages.set(page.id, shown);
      return page;
    };
    let page = load();
    desktop.on('processGone', (kind) => {
      if (kind === 'GPU') page.send(IPC.outputRedraw);
    });
    return {
      window,
      told: shown.told,
      area: display.bounds,
      push(layers: Partial<OutputLayers>) {
        shown.layers = { ...shown.layers, ...layers };
        page.send(IPC.outputLayers, shown.layers);
      },
      reload() {
        page = load();
      },
    };
  }

  async function close() {
    desktop.quit();
    await end;
    await displays.stop();
    await removeFolder(folder);
  }
  return { display: displays.display, open, close };
}
