import { failure } from '../../i18n/said.ts';
import { mediaIdOf } from '../../shared/library/mediaUrl.ts';
import {
  emptyLayers,
  LAYER_IDS,
  type LayerContent,
  type LayerId,
  type LayerState,
  sameContent,
  type VideoContent,
  type VideoTransport,
} from '../../shared/show/layers.ts';
import type { Clock } from '../base/clock.ts';

export interface LayersNeeds {
  clock: Clock;
  /** After each change, once. */
  onChange(): void;
}

/** A stack of live layers: what screens show at this moment. */
export class Layers {
  readonly #needs: LayersNeeds;
  #contents = emptyLayers();
  #starts: Partial<Record<LayerId, number>> = {};
  #transports: Partial<Record<LayerId, VideoTransport>> = {};

  constructor(needs: LayersNeeds) {
    this.#needs = needs;
  }

  get(): LayerState {
    return { ...this.#contents };
  }

  /** When what a layer holds went live, for pages that open in the middle of it. */
  starts(): Partial<Record<LayerId, number>> {
    return { ...this.#starts };
  }

  /** Of videos that were moved or paused since. */
  transports(): Partial<Record<LayerId, VideoTransport>> {
    return { ...this.#transports };
  }

  set(layer: LayerId, content: LayerContent): void {
    this.#put(layer, content);
    this.#needs.onChange();
  }

  clear(layer: LayerId): void {
    if (this.#put(layer, null)) this.#needs.onChange();
  }

  /** What goes live at once; layers that are not named stay as they are. */
  apply(changes: Partial<LayerState>): void {
    const changed = LAYER_IDS.filter((layer) => {
      const content = changes[layer];
      return content !== undefined && this.#put(layer, content);
    });
    if (changed.length > 0) this.#needs.onChange();
  }

  clearAll(): void {
    this.#contents = emptyLayers();
    this.#starts = {};
    this.#transports = {};
    this.#needs.onChange();
  }

  transport(layer: LayerId, { paused, at }: Pick<VideoTransport, 'paused' | 'at'>): void {
    if (this.#contents[layer]?.kind !== 'video') throw failure('errors.noVideoLive');
    this.#transports[layer] = { paused, at, since: this.#needs.clock.now() };
    this.#needs.onChange();
  }

  /** A film that is played once leaves its layer when it is over. */
  endFilm(layer: LayerId, mediaUrl: string): void {
    const content = this.#contents[layer];
    if (content?.kind === 'video' && content.mediaUrl === mediaUrl && content.play?.playMode === 'once') this.clear(layer);
  }

  /** The same content again goes on from where it is. */
  #put(layer: LayerId, content: LayerContent | null): boolean {
    const before = this.#contents[layer];
    if (sameContent(content, before)) return false;
    this.#contents[layer] = content;
    if (content?.kind === 'video' && before?.kind === 'video' && sameContent(asPlayed(content), asPlayed(before))) return true;
    delete this.#transports[layer];
    if (content) this.#starts[layer] = this.#needs.clock.now();
    else delete this.#starts[layer];
    return true;
  }
}

/** Without what the operator may change while it plays: the name of its file, which is also in the address, and how loud it is. */
const asPlayed = ({ play, ...video }: VideoContent): VideoContent => ({
  ...video,
  mediaUrl: mediaIdOf(video.mediaUrl) ?? video.mediaUrl,
  name: '',
  ...(play && { play: { ...play, volume: 1 } }),
});
