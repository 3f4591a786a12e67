import type { ElementAnimation } from '../../../shared/library/slideDocs.ts';
import type { Point, Transition } from './messages.ts';
import type { Rect } from './Surface.ts';

/** How a picture comes or goes. Times are those of the page's steady clock, in ms. */
export interface Motion {
  transition: Transition;
  startedAt: number;
  leaving: boolean;
  /** Of one that leaves: how much of it was seen when it began to. */
  fromOpacity: number;
}

/** Of a picture against its place, in pixels of the canvas. */
export interface Placement {
  opacity: number;
  dx: number;
  dy: number;
  scale: number;
}

const IN_PLACE: Placement = { opacity: 1, dx: 0, dy: 0, scale: 1 };
/** The motions of parts are measured on a canvas of this height. */
const DESIGN_HEIGHT = 1080;

const within = (t: number): number => Math.min(1, Math.max(0, t));
const ease = (t: number): number => 1 - (1 - t) ** 3;

/** From 0 to 1. */
export const progress = ({ transition: { type, durationMs }, startedAt }: Motion, now: number): number =>
  type === 'cut' || durationMs <= 0 ? 1 : within((now - startedAt) / durationMs);

export function placementOf(motion: Motion, now: number, canvasWidth: number): Placement {
  const { transition, leaving, fromOpacity } = motion;
  const done = progress(motion, now);
  const t = ease(done);
  switch (transition.type) {
    case 'cut':
      return { ...IN_PLACE, opacity: leaving ? 0 : 1 };
    case 'slide-left':
      return { ...IN_PLACE, dx: (leaving ? -t : 1 - t) * canvasWidth };
    case 'scale':
      return leaving
        ? { ...IN_PLACE, opacity: fromOpacity * (1 - t), scale: 1 + 0.04 * t }
        : { ...IN_PLACE, opacity: t, scale: 0.94 + 0.06 * t };
    default:
      return { ...IN_PLACE, opacity: leaving ? fromOpacity * (1 - done) : done };
  }
}

/** A band that goes by the way that was designed for it. */
export function exitPlacement(motion: Motion, type: ElementAnimation['type'], now: number, canvasHeight: number): Placement {
  const t = ease(progress(motion, now));
  return { ...moved(type, t, canvasHeight), scale: type === 'scale' ? 1 - 0.4 * t : 1, opacity: motion.fromOpacity * (1 - t) };
}

/** A part of a slide that comes in by itself. */
export function partPlacement(
  { type, durationMs, delayMs }: ElementAnimation,
  startedAt: number,
  now: number,
  canvasHeight: number,
): Placement {
  if (type === 'none' || durationMs <= 0) return IN_PLACE;
  const t = ease(within((now - startedAt - delayMs) / durationMs));
  return { ...moved(type, 1 - t, canvasHeight), scale: type === 'scale' ? 0.6 + 0.4 * t : 1, opacity: t };
}

function moved(type: ElementAnimation['type'], away: number, canvasHeight: number): Placement {
  const unit = canvasHeight / DESIGN_HEIGHT;
  return { ...IN_PLACE, dx: type === 'slide-left' ? away * 160 * unit : 0, dy: type === 'slide-up' ? away * 80 * unit : 0 };
}

export function place({ x, y, w, h }: Rect, { dx, dy, scale }: Placement, [px, py]: Point): Rect {
  return { x: px + (x - px) * scale + dx, y: py + (y - py) * scale + dy, w: w * scale, h: h * scale };
}
