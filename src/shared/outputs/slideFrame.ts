import { SLIDE_HEIGHT, SLIDE_WIDTH } from '../show/slideCanvas.ts';

/** Where a slide lies on a canvas: as large as it can be, in the middle. */
export interface SlideFrame {
  /** Pixels of the canvas to one of the slide. */
  scale: number;
  offsetX: number;
  offsetY: number;
}

export function frameFor(width: number, height: number): SlideFrame {
  const scale = Math.min(width / SLIDE_WIDTH, height / SLIDE_HEIGHT);
  return { scale, offsetX: (width - SLIDE_WIDTH * scale) / 2, offsetY: (height - SLIDE_HEIGHT * scale) / 2 };
}
