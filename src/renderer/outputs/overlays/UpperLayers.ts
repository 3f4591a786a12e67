import { NO_ANIMATION } from '../../../shared/library/slideDocs.ts';
import { LAYER_IDS, type LayerId, type OutputContent, type OutputLayers } from '../../../shared/show/layers.ts';
import type { CompositorLink } from '../compositor/CompositorLink.ts';
import type { SetLayer, Source, Transition } from '../compositor/messages.ts';
import type { Screen } from './bitmaps.ts';
import { type PreparedContent, type PreparingNeeds, prepareContent } from './prepareContent.ts';

const FADE: Transition = { type: 'fade', durationMs: 250 };
const CUT: Transition = { type: 'cut', durationMs: 0 };

export interface UpperLayersNeeds extends PreparingNeeds {
  compositor: Pick<CompositorLink, 'set' | 'clear'>;
  size(): Screen;
}

interface Layer {
  id: LayerId;
  /** As text, to tell what has changed. */
  applied: string;
  /** Grows with every content; a drawing that comes too late is dropped. */
  version: number;
  /** Of the band that stands there. */
  bandId: string | null;
  /** Until a clock is to be looked at again. */
  timer: number;
}

/** Turns what lies over the two lowest layers into pictures for the compositor. */
export class UpperLayers {
  readonly #needs: UpperLayersNeeds;
  readonly #layers = LAYER_IDS.slice(2).map((id): Layer => ({ id, applied: 'null', version: 0, bandId: null, timer: 0 }));
  #latest: OutputLayers | null = null;
  /** Nobody sees the page yet: everything is there at once. */
  #still = true;

  constructor(needs: UpperLayersNeeds) {
    this.#needs = needs;
  }

  /** From now on contents come and go as they were designed. */
  move(): void {
    this.#still = false;
  }

  /** Ends when all that has changed is drawn. */
  async apply(layers: OutputLayers): Promise<void> {
    this.#latest = layers;
    const changed = this.#layers.filter((layer) => {
      const before = layer.applied;
      layer.applied = JSON.stringify(layers[layer.id]);
      return layer.applied !== before;
    });
    await Promise.all(changed.map((layer) => this.#show(layer, layers[layer.id], this.#still)));
  }

  /** The same again, on a screen of another size or for a compositor that has lost it. */
  redraw(): void {
    for (const layer of this.#layers) {
      const content = this.#latest?.[layer.id];
      if (content) void this.#show(layer, content, true);
    }
  }

  async #show(layer: Layer, content: OutputContent | null, still: boolean): Promise<void> {
    const { compositor, size, logError } = this.#needs;
    const { id } = layer;
    const version = ++layer.version;
    clearTimeout(layer.timer);
    try {
      const prepared = content && (await prepareContent(id, content, this.#needs));
      if (version !== layer.version) return;
      const source = await prepared?.draw(size());
      if (version !== layer.version) return;
      const bandBefore = layer.bandId;
      layer.bandId = bandOf(content);
      if (!content || !prepared || !source) {
        compositor.clear(id, still || content ? CUT : FADE);
        return;
      }
      const how = wayOf(content, bandBefore);
      if (still) compositor.set(id, standing(source), { ...how, transition: CUT, leave: CUT });
      else compositor.set(id, how.continuing ? standing(source) : source, how);
      this.#keepTime(layer, prepared);
    } catch (problem) {
      logError(`Could not show ${content?.kind} on ${id}: ${problem instanceof Error ? problem.message : String(problem)}`);
      if (version === layer.version) compositor.clear(id, CUT);
    }
  }

  /** Looks at each whole second of the clock on the wall, so that all screens change together. */
  #keepTime(layer: Layer, { draw, time }: PreparedContent, shown = time?.()): void {
    if (!time) return;
    const { version } = layer;
    const look = async () => {
      const now = time();
      const source = now === shown ? null : await draw(this.#needs.size());
      if (version !== layer.version) return;
      if (source) this.#needs.compositor.set(layer.id, source, { transition: CUT });
      this.#keepTime(layer, { draw, time }, now);
    };
    layer.timer = window.setTimeout(look, 1000 - (Date.now() % 1000));
  }
}

const bandOf = (content: OutputContent | null): string | null => (content?.kind === 'slide' && content.slide.overlay?.id) || null;

/** How a content comes and the one before it goes. */
function wayOf(content: OutputContent, bandBefore: string | null): Pick<SetLayer, 'transition' | 'leave' | 'continuing'> {
  if (content.kind !== 'slide') return { transition: FADE };
  const { transition, overlay } = content.slide;
  if (!overlay) return { transition };
  // The band has its own way in.
  if (overlay.id !== bandBefore) return { transition: CUT, leave: transition };
  // It stays where it is, whatever slides do in this theme; only its words fade.
  return { transition: transition.type === 'cut' ? CUT : { type: 'fade', durationMs: transition.durationMs }, continuing: true };
}

/** With all its parts in their places from the start. */
const standing = (source: Source): Source =>
  source.type === 'parts' ? { ...source, parts: source.parts.map((part) => ({ ...part, animation: NO_ANIMATION })) } : source;
