import type { ThemedSlide } from '../../shared/outputs/outputView.ts';
import { emptyLayers, LAYER_IDS, type LayerId, type LayerState, type VideoTransport } from '../../shared/show/layers.ts';
import { Tickets } from '../base/Tickets.ts';

/** What is live at one moment. */
export interface LiveLayers {
  contents: LayerState;
  starts: Partial<Record<LayerId, number>>;
  transports: Partial<Record<LayerId, VideoTransport>>;
}

/** Black, the logo and messages: they look the same in every theme. */
const WITHOUT_THEME: readonly LayerId[] = ['messages', 'logo'];

export interface ThemedSlidesNeeds {
  /** Asked when the slides are there. */
  liveLayers(): LiveLayers;
  /** Draws the live slide in this theme; null when what is live has none. */
  themedLive(themeId: string): Promise<ThemedSlide | null>;
}

/** The live slide in the themes of those outputs that have one of their own. */
export class ThemedSlides {
  readonly #needs: ThemedSlidesNeeds;
  readonly #runs = new Tickets();
  #slides = new Map<string, ThemedSlide>();
  #layers: LiveLayers = { contents: emptyLayers(), starts: {}, transports: {} };

  constructor(needs: ThemedSlidesNeeds) {
    this.#needs = needs;
  }

  /** Those to which the slides belong: while the next ones are drawn, what was live before. */
  get layers(): LiveLayers {
    return this.#layers;
  }

  get(themeId: string | null): ThemedSlide | null {
    return this.#slides.get(themeId ?? '') ?? null;
  }

  /**
   * Goes along with what is live when that needs no other slides: something was cleared, paused or covered. Nobody waits then for a slide that
   * comes over the network.
   */
  follow(): boolean {
    const live = this.#needs.liveLayers();
    const isKnown = (layer: LayerId) =>
      WITHOUT_THEME.includes(layer) || live.contents[layer] === null || live.contents[layer] === this.#layers.contents[layer];
    if (!LAYER_IDS.every(isKnown)) return false;
    this.#layers = live;
    return true;
  }

  /** False when it was overtaken: whoever asked last hears when the slides are there. */
  async refresh(themeIds: ReadonlySet<string>): Promise<boolean> {
    const isNewest = this.#runs.take();
    const draw = async (id: string) => [id, await this.#needs.themedLive(id).catch(() => null)] as const;
    const slides = await Promise.all([...themeIds].map(draw));
    if (!isNewest()) return false;
    this.#layers = this.#needs.liveLayers();
    this.#slides = new Map(slides.map(([id, slide]) => [id, over(slide, this.#slides.get(id))]));
    return true;
  }
}

/** A name or a small countdown goes live over a slide and leaves it where it is: in its theme. */
const over = (slide: ThemedSlide | null, before: ThemedSlide | undefined): ThemedSlide => ({
  base: { ...before?.base, ...slide?.base },
  themed: { ...before?.themed, ...slide?.themed },
});
