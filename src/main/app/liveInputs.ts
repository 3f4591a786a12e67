import { IPC } from '../../bridge/channels.ts';
import type { Page } from '../../desktop/desktop.ts';
import type { LiveInputsNeeds } from '../video/LiveInputs.ts';
import type { Parts } from './parts.ts';
import { openPictures, viewerOf } from './pictures.ts';
import { forkWorker } from './thread.ts';

/** The studio's monitors take nothing from the screens. */
const STUDIO_NDI_EVERY_MS = 100;

export const liveInputsNeeds = (parts: Parts): LiveInputsNeeds => ({
  clock: parts.clock,
  log: parts.log,
  casts: parts.casts,
  ndi: parts.ndi,
  startNdi: () => forkWorker(parts, 'ndiInputs', [parts.ndi.path ?? '']),
  onChange: () => parts.publish('liveInputs'),
  openPictures: openPictures(parts),
});

export const liveMessages = (parts: Parts) => ({
  [IPC.openLive]: (page: Page, sourceId: unknown, viewId: unknown) => {
    const viewer = viewerOf(parts, page);
    if (!viewer || typeof sourceId !== 'string' || typeof viewId !== 'string') return;
    parts.liveInputs.openNdi(sourceId, page, viewId, viewer === 'studio' ? STUDIO_NDI_EVERY_MS : 0);
  },
});
