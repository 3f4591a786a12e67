import type { SlideFrame } from '../../shared/outputs/slideFrame.ts';
import type { Pen } from './Pen.ts';

/** Draws in pixels of the slide and leaves the pen as it was. Only shadows are still measured on the canvas. */
export function onSlide(pen: Pen, { scale, offsetX, offsetY }: SlideFrame, draw: () => void): void {
  pen.save();
  pen.translate(offsetX, offsetY);
  pen.scale(scale, scale);
  draw();
  pen.restore();
}
