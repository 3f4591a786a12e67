/*
 * Draws a time in digits of equal width on the middle of the canvas, or a little lower when a
 * label stands above it. The time is measured at its full size first; the pen is then moved and
 * scaled, so the label must be written before that.
 */
import type { Size } from '../../shared/outputs/placePicture.ts';
import { castShadow } from './castShadow.ts';
import { figuresWidth, fillFigures } from './figures.ts';
import type { Pen } from './Pen.ts';
import { DISPLAY, INK, SANS } from './plainWords.ts';
import { directionOf } from './textStyle.ts';

/** Over the whole canvas. The label may be empty. */
export function drawCountdown(pen: Pen, label: string, time: string, { w, h }: Size): void {
  const u = h / 100;
  pen.direction = directionOf(label);
  pen.textAlign = 'center';
  pen.textBaseline = 'middle';
  pen.fillStyle = INK;
  castShadow(pen, { color: 'rgba(0, 0, 0, 0.6)', blur: 1.2 * u, offsetX: 0, offsetY: 0 });
  if (label) {
    pen.font = `500 ${6 * u}px ${DISPLAY}`;
    pen.fillText(label, w / 2, 0.32 * h, 0.9 * w);
  }
  pen.font = `700 ${24 * u}px ${SANS}`;
  const wide = figuresWidth(pen, time);
  // Figures 1880 px wide on a canvas of 1000 get 940 / 1880 = 0.5; shorter ones keep their size.
  const scale = Math.min(1, (0.94 * w) / wide);
  pen.translate(w / 2, (label ? 0.56 : 0.5) * h);
  pen.scale(scale, scale);
  fillFigures(pen, time, -wide / 2, 0);
}
