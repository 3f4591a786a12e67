import { describeError } from '../../../bridge/pageErrors.ts';
import type { ElementAnimation } from '../../../shared/library/slideDocs.ts';
import { LAYER_IDS, type LayerId } from '../../../shared/show/layers.ts';
import { fitInto } from '../../drawing/fitInto.ts';
import type { Point, SetLayer, Source, Transition } from './messages.ts';
import { exitPlacement, type Motion, type Placement, partPlacement, place, placementOf, progress } from './motion.ts';
import type { Rect, Surface, Texture } from './Surface.ts';

const BARELY_SEEN = 0.001;
/** When the browser's graphics process starts anew, a canvas that is not drawn on stays empty, and nobody is told. */
const REFRESH_MS = 2000;

interface Exit {
  animation: ElementAnimation;
  pivot: Point;
}

/** What a layer shows, as it can be drawn. */
type Picture =
  | { type: 'color'; color: [number, number, number] }
  | { type: 'bitmap'; texture: Texture; fit: 'contain' | 'cover' }
  | { type: 'parts'; parts: { texture: Texture; animation: ElementAnimation; pivot: Point }[] }
  | { type: 'ticker'; band: Texture; strip: Texture; y: number; speed: number; elapsedMs: number };

interface Visual extends Motion {
  picture: Picture;
  /** When it began to arrive. */
  cameAt: number;
  /** The way out that was designed for it; without one it leaves by a transition. */
  exit: Exit | null;
  /** One of two pictures of the same thing, which fade into each other. */
  dissolves: boolean;
}

interface Slot {
  /** Arriving or there. */
  current: Visual | null;
  leaving: Visual | null;
}

export interface CompositorNeeds {
  surface: Surface;
  /** In ms; the clock of the frames. */
  now(): number;
  report(problem: string): void;
}

/** Draws the layers that it is given, and how they come and go. */
export class Compositor {
  readonly #needs: CompositorNeeds;
  readonly #slots = LAYER_IDS.map((id): [LayerId, Slot] => [id, { current: null, leaving: null }]);
  #shown = false;
  /** The canvas does not show what it should, or will not at the next frame. */
  #stale = true;
  #drawnAt = 0;

  constructor(needs: CompositorNeeds) {
    this.#needs = needs;
  }

  /** From now on the layers are seen. */
  show(): void {
    this.#shown = true;
    this.#stale = true;
  }

  /** The canvas may have lost what was drawn. */
  redraw(): void {
    this.#stale = true;
  }

  resize(width: number, height: number): void {
    this.#needs.surface.resize(width, height);
    this.#stale = true;
  }

  set({ layer, source, transition, leave = transition, continuing = false }: Omit<SetLayer, 'type'>): void {
    const slot = this.#slot(layer);
    this.#retire(slot, leave, continuing);
    const now = this.#needs.now();
    slot.current = {
      picture: this.#keep(source),
      transition,
      startedAt: now,
      cameAt: now,
      leaving: false,
      fromOpacity: 1,
      exit: (source.type === 'parts' && source.exit) || null,
      dissolves: slot.leaving?.dissolves ?? false,
    };
  }

  clear(layer: LayerId, transition: Transition): void {
    this.#retire(this.#slot(layer), transition, false);
  }

  /** Leaves the canvas alone while nothing changes on it. True: the next frame will look different. */
  frame(now: number): boolean {
    const lasts = now - this.#drawnAt < REFRESH_MS || this.#slots.every(([, { current }]) => !current);
    if (!this.#stale && lasts) return false;
    this.#drawnAt = now;
    this.#needs.surface.clear();
    if (this.#shown) for (const [id, slot] of this.#slots) this.#drawSlot(id, slot, now);
    this.#stale = this.#shown && this.#slots.some(([, { current, leaving }]) => leaving || (current && moves(current, now)));
    return this.#stale;
  }

  #slot(layer: LayerId): Slot {
    const [, slot] = this.#slots.find(([id]) => id === layer) ?? [];
    if (!slot) throw new Error(`There is no layer ${layer}`);
    return slot;
  }

  #retire(slot: Slot, transition: Transition, continuing: boolean): void {
    this.#stale = true;
    if (slot.leaving) free(slot.leaving);
    slot.leaving = null;
    const { current } = slot;
    if (!current) return;
    slot.current = null;
    const exit = continuing ? null : current.exit;
    const way: Transition = exit
      ? { type: exit.animation.type === 'none' ? 'cut' : 'fade', durationMs: exit.animation.durationMs }
      : transition;
    if (way.type === 'cut' || way.durationMs <= 0) {
      free(current);
      return;
    }
    const now = this.#needs.now();
    // Of the same thing with other words nothing may get thinner, however fast the words change.
    const fromOpacity = continuing ? 1 : placementOf(current, now, this.#needs.surface.width).opacity;
    slot.leaving = { ...current, transition: way, startedAt: now, leaving: true, fromOpacity, exit, dissolves: continuing };
  }

  #keep(source: Source): Picture {
    const { surface } = this.#needs;
    switch (source.type) {
      case 'color':
        return source;
      case 'bitmap':
        return { type: 'bitmap', texture: surface.keep(source.bitmap), fit: source.fit };
      case 'parts':
        return { type: 'parts', parts: source.parts.map(({ bitmap, ...part }) => ({ ...part, texture: surface.keep(bitmap) })) };
      case 'ticker':
        return { ...source, band: surface.keep(source.band), strip: surface.keep(source.strip) };
    }
  }

  #drawSlot(id: LayerId, slot: Slot, now: number): void {
    const { surface, report } = this.#needs;
    const { current, leaving } = slot;
    const dissolve = leaving?.dissolves && current?.dissolves;
    if (dissolve) surface.addUp(true);
    for (const [place, visual] of [
      ['leaving', leaving],
      ['current', current],
    ] as const) {
      if (!visual) continue;
      try {
        this.#draw(visual, now);
        if (!visual.leaving || progress(visual, now) < 1) continue;
      } catch (problem) {
        report(`The ${id} layer failed to draw and was taken off: ${describeError(problem)}`);
      }
      slot[place] = null;
      free(visual);
    }
    if (dissolve) surface.addUp(false);
  }

  #draw(visual: Visual, now: number): void {
    const { surface } = this.#needs;
    const { width, height } = surface;
    const { picture, leaving, exit, startedAt, cameAt } = visual;
    const whole: Rect = { x: 0, y: 0, w: width, h: height };
    const exits = leaving && exit;
    const way = exits ? exitPlacement(visual, exit.animation.type, now, height) : placementOf(visual, now, width);
    const placed = (rect: Rect) => place(rect, way, exits ? exit.pivot : [width / 2, height / 2]);
    switch (picture.type) {
      case 'color':
        surface.fill(picture.color, placed(whole), way.opacity);
        return;
      case 'bitmap':
        draw(picture.texture, placed(fitInto(picture.texture, whole, picture.fit)), way.opacity);
        return;
      case 'parts':
        for (const { texture, animation, pivot } of picture.parts) {
          // What leaves before all of it has come stays as far as it came.
          const own = partPlacement(animation, cameAt, leaving ? startedAt : now, height);
          draw(texture, placed(place(whole, own, pivot)), way.opacity * own.opacity);
        }
        return;
      case 'ticker':
        draw(picture.band, placed({ x: 0, y: picture.y, w: width, h: picture.band.height }), way.opacity);
        this.#drawStrip(picture, now - cameAt, way);
        return;
    }
  }

  /** It enters from the right again when it has left on the other side. */
  #drawStrip({ strip, y, speed, elapsedMs }: Extract<Picture, { type: 'ticker' }>, ranMs: number, { dx, dy, opacity }: Placement): void {
    const { width } = this.#needs.surface;
    const span = strip.width + width;
    const x = width - ((((ranMs + elapsedMs) / 1000) * speed) % span);
    draw(strip, { x: x + dx, y: y + dy, w: strip.width, h: strip.height }, opacity);
  }
}

function draw(texture: Texture, rect: Rect, opacity: number): void {
  if (opacity > BARELY_SEEN) texture.draw(rect, Math.min(1, opacity));
}

/** It will look different at the next frame. */
function moves(visual: Visual, now: number): boolean {
  const { picture, cameAt } = visual;
  if (picture.type === 'ticker' || progress(visual, now) < 1) return true;
  if (picture.type !== 'parts') return false;
  return picture.parts.some(({ animation: { type, durationMs, delayMs } }) => type !== 'none' && now - cameAt < delayMs + durationMs);
}

function free({ picture }: Visual): void {
  if (picture.type === 'bitmap') picture.texture.free();
  if (picture.type === 'parts') for (const { texture } of picture.parts) texture.free();
  if (picture.type === 'ticker') for (const texture of [picture.band, picture.strip]) texture.free();
}
