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
  #slides = new Map<string, ThemedSlide>();
  #isDrawing = false;

  constructor(needs: ThemedSlidesNeeds) {
    this.#needs = needs;
  }

  /** The live layers have changed, and the slides are still those from before. */
  get isDrawing(): boolean {
    return this.#isDrawing;
  }

  get(themeId: string | null): ThemedSlide | null {
    return this.#slides.get(themeId ?? '') ?? null;
  }

  /** False when it was overtaken: whoever asked last hears when the slides are there. */
  async refresh(themeIds: ReadonlySet<string>): Promise<boolean> {
    const isNewest = this.#runs.take();
    this.#isDrawing = true;
    const draw = async (id: string) => [id, await this.#needs.themedLive(id).catch(() => null)] as const;
    const slides = await Promise.all([...themeIds].map(draw));
    if (!isNewest()) return false;
    this.#isDrawing = false;
    this.#slides = new Map(slides.map(([id, slide]) => [id, over(slide, this.#slides.get(id))]));
    return true;
  }
}

/** A name or a small countdown goes live over a slide and leaves it where it is: in its theme. */
const over = (slide: ThemedSlide | null, before: ThemedSlide | undefined): ThemedSlide => ({
  base: { ...before?.base, ...slide?.base },
  themed: { ...before?.themed, ...slide?.themed },
});
