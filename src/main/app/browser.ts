import { join } from 'node:path';
import type { BrowserCalls } from '../../bridge/calls/browser.ts';
import type { Answers } from '../../bridge/calls.ts';
import { IPC } from '../../bridge/channels.ts';
import type { Page } from '../../desktop/desktop.ts';
import { cleanText } from '../../shared/library/cleaning.ts';
import { cleanBrowserInput } from '../../shared/video/browserInput.ts';
import type { WebPagesNeeds } from '../video/WebPages.ts';
import { layersFor, soundOutput } from './outputPages.ts';
import type { Parts } from './parts.ts';
import { openPictures, viewerOf } from './pictures.ts';
import { forkWorker } from './thread.ts';

const LONGEST = 2000;
/** Browsing in the studio takes nothing from the screens. */
const VIEWS = {
  studio: { everyMs: 40, small: true, pointer: true },
  output: { everyMs: 0, small: false, pointer: false },
};

export const webPagesNeeds = (parts: Parts): WebPagesNeeds => ({
  clock: parts.clock,
  log: parts.log,
  start: () => forkWorker(parts, 'webPages', [join(parts.folder, 'webPages'), join(parts.application, 'dist/capture')]),
  onChange: () => parts.publish('browser'),
  openPictures: openPictures(parts),
});

/** Before each push: the web pages follow what is live and what the room hears. */
export function syncWeb(parts: Parts): void {
  const { media } = parts.layers.get();
  const url = media?.kind === 'web' ? media.url : null;
  parts.webPages.setLive(url);
  const output = url && soundOutput(parts);
  const heard = output ? layersFor(parts, output).media : null;
  parts.webPages.setAudible(heard?.kind === 'web' && heard.audible && heard.gain !== 0 ? heard.url : null);
}

export const browserAnswers = ({ webPages }: Parts): Answers<BrowserCalls> => ({
  'browser.navigate': (typed) => webPages.navigate(cleanText(typed, LONGEST)),
  'browser.back': () => webPages.step('back'),
  'browser.forward': () => webPages.step('forward'),
  'browser.reload': () => webPages.step('reload'),
  'browser.stop': () => webPages.step('stop'),
  'browser.zoom': (factor) => webPages.zoom(Number(factor)),
});

/** The studio and the outputs show web pages; the studio alone uses the one on Live. */
export const webMessages = (parts: Parts) => ({
  [IPC.openWeb]: (page: Page, url: unknown, viewId: unknown) => {
    const viewer = viewerOf(parts, page);
    if (viewer && typeof url === 'string' && typeof viewId === 'string') parts.webPages.open(url, page, viewId, VIEWS[viewer]);
  },
  [IPC.browserInput]: (page: Page, raw: unknown) => {
    const input = viewerOf(parts, page) === 'studio' && cleanBrowserInput(raw);
    if (input) parts.webPages.input(input);
  },
});
