import { emptyLayers, type LayerContent, type LayerId, type LayerState } from '../../shared/show/layers.ts';
import type { Clock } from '../base/clock.ts';

export interface LayersNeeds {
  clock: Clock;
  /** After each change, once. */
  onChange(): void;
}

/** What every audience output shows at this moment. */
export class Layers {
  readonly #needs: LayersNeeds;
  #contents = emptyLayers();
  #starts: Partial<Record<LayerId, number>> = {};

  constructor(needs: LayersNeeds) {
    this.#needs = needs;
  }

  get(): LayerState {
    return { ...this.#contents };
  }

  /** When what a layer holds went live. */
  starts(): Partial<Record<LayerId, number>> {
    return { ...this.#starts };
  }

  set(layer: LayerId, content: LayerContent): void {
    // The same content again goes on as it is.
    if (JSON.stringify(content) !== JSON.stringify(this.#contents[layer])) {
      this.#contents[layer] = content;
      this.#starts[layer] = this.#needs.clock.now();
    }
    this.#needs.onChange();
  }

  clear(layer: LayerId): void {
    if (!this.#contents[layer]) return;
    this.#contents[layer] = null;
    delete this.#starts[layer];
    this.#needs.onChange();
  }

  clearAll(): void {
    this.#contents = emptyLayers();
    this.#starts = {};
    this.#needs.onChange();
  }
}
