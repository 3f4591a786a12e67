import type { ShowFeedNeeds } from '../remote/ShowFeed.ts';
import { captionLanguages } from './claude.ts';
import type { Parts } from './parts.ts';
import { serviceDetail } from './services.ts';

export const showFeedNeeds = (parts: Parts): ShowFeedNeeds => ({
  clock: parts.clock,
  log: parts.log,
  sources() {
    const { show, layers, settings, songs } = parts;
    return {
      show: show.state(),
      following: show.followingItem(),
      layers: layers.get(),
      service: serviceDetail(parts),
      captions: { on: settings.get('ai.captions'), languages: captionLanguages(parts) },
      songKey: (id) => songs.outline(id)?.key ?? null,
    };
  },
});
