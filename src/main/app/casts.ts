import { IPC } from '../../bridge/channels.ts';
import type { Page } from '../../desktop/desktop.ts';
import { LAYER_IDS } from '../../shared/show/layers.ts';
import type { CastsNeeds } from '../video/Casts.ts';
import type { Parts } from './parts.ts';
import { viewerOf } from './pictures.ts';

export const castsNeeds = (parts: Parts): CastsNeeds => ({
  log: parts.log,
  studio: () => parts.studio?.page ?? null,
  onChange: () => parts.publish('liveInputs'),
  onGone(id) {
    const layers = parts.layers.get();
    const showing = LAYER_IDS.filter((layer) => {
      const content = layers[layer];
      return content?.kind === 'live' && content.source === 'cast' && content.id === id;
    });
    parts.layers.apply(Object.fromEntries(showing.map((layer) => [layer, null])));
  },
});

export const castMessages = (parts: Parts) => ({
  [IPC.castSignal]: (page: Page, signal: unknown) => {
    if (viewerOf(parts, page)) parts.casts.fromViewer(page, signal);
  },
});
