import { randomUUID } from 'node:crypto';
import { isDeepStrictEqual } from 'node:util';
import { failure } from '../../i18n/said.ts';
import { mediaIdOf } from '../../shared/library/mediaUrl.ts';
import type { LayersNow } from '../../shared/remote/remoteMessages.ts';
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
  /** Of this running program. */
  readonly #id = randomUUID();
  /** Of the one in which they were changed last. */
  #origin: string = this.#id;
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

  /** For a computer that follows this one. */
  now(): LayersNow {
    return { layers: this.get(), starts: this.starts(), transports: this.transports(), origin: this.#origin };
  }

  /** Shows what another computer does, in the times of this one. */
  mirror({ layers, starts, transports, origin }: LayersNow): void {
    if (origin === this.#id) return;
    this.#origin = origin;
    if (isDeepStrictEqual([layers, starts, transports], [this.#contents, this.#starts, this.#transports])) return;
    this.#contents = { ...layers };
    this.#starts = { ...starts };
    this.#transports = { ...transports };
    this.#needs.onChange();
  }

  set(layer: LayerId, content: LayerContent): void {
    this.#put(layer, content);
    this.#changed();
  }

  clear(layer: LayerId): void {
    if (this.#put(layer, null)) this.#changed();
  }

  /** What goes live at once; layers that are not named stay as they are. */
  apply(changes: Partial<LayerState>): void {
    const changed = LAYER_IDS.filter((layer) => {
      const content = changes[layer];
      return content !== undefined && this.#put(layer, content);
    });
    if (changed.length > 0) this.#changed();
  }

  clearAll(): void {
    this.#contents = emptyLayers();
    this.#starts = {};
    this.#transports = {};
    this.#changed();
  }

  transport(layer: LayerId, { paused, at }: Pick<VideoTransport, 'paused' | 'at'>): void {
    if (this.#contents[layer]?.kind !== 'video') throw failure('errors.noVideoLive');
    this.#transports[layer] = { paused, at, since: this.#needs.clock.now() };
    this.#changed();
  }

  /** A film that is played once leaves its layer when it is over. */
  endFilm(layer: LayerId, mediaUrl: string): void {
    const content = this.#contents[layer];
    if (content?.kind === 'video' && content.mediaUrl === mediaUrl && content.play?.playMode === 'once') this.clear(layer);
  }

  #changed(): void {
    this.#origin = this.#id;
    this.#needs.onChange();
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
