import type { ElementAnimation } from '../../../shared/library/slideDocs.ts';
import type { ThemeDef } from '../../../shared/library/themes.ts';
import type { LayerId } from '../../../shared/show/layers.ts';

export type Transition = ThemeDef['transition'];

/** In pixels of the canvas. */
export type Point = readonly [x: number, y: number];

/** A picture of the canvas's size that comes in by itself. */
export interface Part {
  bitmap: ImageBitmap;
  animation: ElementAnimation;
  /** About which it grows. */
  pivot: Point;
}

/** What a layer shows. Bitmaps are premultiplied and handed over. */
export type Source =
  /** Red, green and blue, from 0 to 1. */
  | { type: 'color'; color: [number, number, number] }
  | { type: 'bitmap'; bitmap: ImageBitmap; fit: 'contain' | 'cover' }
  /** The lowest first. With an `exit` they leave by that as one. */
  | { type: 'parts'; parts: Part[]; exit?: { animation: ElementAnimation; pivot: Point } }
  /** The strip runs over the band from right to left, in pixels a second, and has already run for a while. */
  | { type: 'ticker'; band: ImageBitmap; strip: ImageBitmap; y: number; speed: number; elapsedMs: number };

export interface SetLayer {
  type: 'set';
  layer: LayerId;
  source: Source;
  transition: Transition;
  /** How that which was there goes; as the new one comes, if nothing is said. */
  leave?: Transition;
  /** The same thing with other words: it does not go away in between. */
  continuing?: boolean;
}

/** From the page. */
export type CompositorMessage =
  | { type: 'init'; canvas: OffscreenCanvas; width: number; height: number; canvas2d: boolean }
  | { type: 'resize'; width: number; height: number }
  | SetLayer
  | { type: 'clear'; layer: LayerId; transition: Transition }
  /** To be answered when everything before it is on the screen. */
  | { type: 'flush'; id: number }
  /** The canvas may lose what it shows, now or in a moment. */
  | { type: 'redraw' }
  /** Before, nothing is drawn. */
  | { type: 'show' };

/** To the page. */
export type CompositorReport =
  | { type: 'drawn'; id: number }
  | { type: 'stats'; fps: number; frameMs: number }
  | { type: 'renderer'; reason: string | null }
  | { type: 'error'; message: string };
