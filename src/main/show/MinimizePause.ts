import { LAYER_IDS, type LayerId, type VideoTransport } from '../../shared/show/layers.ts';
import { videoPosition } from '../../shared/show/videoPosition.ts';
import type { Clock } from '../base/clock.ts';
import type { Layers } from './Layers.ts';

export interface MinimizePauseNeeds {
  clock: Clock;
  layers: Layers;
  /** In seconds; not a number while it is unknown. */
  durationOf(mediaUrl: string): number;
}

/** Live videos stand still while the studio is minimised. */
export class MinimizePause {
  readonly #needs: MinimizePauseNeeds;
  readonly #pauses = new Map<LayerId, VideoTransport | undefined>();

  constructor(needs: MinimizePauseNeeds) {
    this.#needs = needs;
  }

  minimized(): void {
    const { clock, layers, durationOf } = this.#needs;
    const [contents, starts, transports] = [layers.get(), layers.starts(), layers.transports()];
    for (const layer of LAYER_IDS) {
      const content = contents[layer];
      if (content?.kind !== 'video') continue;
      const run = { duration: durationOf(content.mediaUrl), startedAt: starts[layer], transport: transports[layer] };
      const { at, ended, paused } = videoPosition(content, run, clock.now());
      if (ended || paused) continue;
      layers.transport(layer, { paused: true, at });
      this.#pauses.set(layer, layers.transports()[layer]);
    }
  }

  /** What was replaced, moved or paused by others meanwhile has another transport, and is left alone. */
  restored(): void {
    const { layers } = this.#needs;
    const transports = layers.transports();
    for (const [layer, pause] of this.#pauses)
      if (pause && pause === transports[layer]) layers.transport(layer, { paused: false, at: pause.at });
    this.#pauses.clear();
  }
}
