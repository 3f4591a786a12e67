import type { ThemedSlide } from '../../shared/outputs/outputView.ts';
import { Tickets } from '../base/Tickets.ts';

export interface ThemedSlidesNeeds {
  /** Draws the live slide in this theme; null when what is live has none. */
  themedLive(themeId: string): Promise<ThemedSlide | null>;
}

/** The live slide in the themes of those outputs that have one of their own. */
export class ThemedSlides {
  readonly #needs: ThemedSlidesNeeds;
  readonly #runs = new Tickets();
  #slides = new Map<string, ThemedSlide | null>();

  constructor(needs: ThemedSlidesNeeds) {
    this.#needs = needs;
  }

  get(themeId: string | null): ThemedSlide | null {
    return this.#slides.get(themeId ?? '') ?? null;
  }

  /** False when it was overtaken: whoever asked last hears when the slides are there. */
  async refresh(themeIds: ReadonlySet<string>): Promise<boolean> {
    const isNewest = this.#runs.take();
    const draw = async (id: string) => [id, await this.#needs.themedLive(id).catch(() => null)] as const;
    const slides = await Promise.all([...themeIds].map(draw));
    if (!isNewest()) return false;
    this.#slides = new Map(slides);
    return true;
  }
}
