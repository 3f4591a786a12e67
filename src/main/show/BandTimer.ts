import { type LayerContent, sameContent } from '../../shared/show/layers.ts';
import type { ResolvedSlide } from '../../shared/show/showState.ts';
import type { Clock, Stop } from '../base/clock.ts';
import type { Layers } from './Layers.ts';

export interface BandTimerNeeds {
  clock: Clock;
  layers: Layers;
}

/** Takes a band of words off the screens after the time that its theme gives it. */
export class BandTimer {
  readonly #needs: BandTimerNeeds;
  /** The slide whose time runs. */
  #key: string | null = null;
  /** As it stands on the screens now. */
  #band: LayerContent | null = null;
  #stop: Stop = () => {};

  constructor(needs: BandTimerNeeds) {
    this.#needs = needs;
  }

  /** A slide was taken, or nothing is live any more. */
  restart(slide: ResolvedSlide | null): void {
    this.#key = null;
    this.follow(slide);
  }

  /** The live slide has changed: its time runs on. Once it is off the screens it has none. */
  follow(slide: ResolvedSlide | null): void {
    const { clock, layers } = this.#needs;
    const band = slide?.layers.slide ?? null;
    const holdMs = band?.kind === 'slide' ? band.slide.overlay?.holdMs : null;
    const key = slide && holdMs && sameContent(layers.get().slide, band) ? slide.key : null;
    this.#band = band;
    if (key === this.#key) return;
    this.#stop();
    this.#key = key;
    if (!key || !holdMs) return;
    this.#stop = clock.after(holdMs, () => {
      this.#key = null;
      // The operator may have put something else there.
      if (sameContent(layers.get().slide, this.#band)) layers.clear('slide');
    });
  }
}
