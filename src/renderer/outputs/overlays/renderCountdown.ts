/*
 * Draws a countdown, with its label above if there is one, centred on a bitmap of the screen's
 * size. Lengths follow the screen's height; the widths only set limits.
 */
import { DISPLAY, INK, SANS } from '../../drawing/plainWords.ts';
import { directionOf } from '../../drawing/textStyle.ts';
import { bitmapOf, type Screen } from './bitmaps.ts';
import { figuresWidth, fillFigures } from './figures.ts';

/** Over the whole screen. The label may be empty. */
export function renderCountdown(label: string, time: string, screen: Screen): Promise<ImageBitmap> {
  const { width, height } = screen;
  const u = height / 100;
  return bitmapOf(screen, (pen) => {
    pen.direction = directionOf(label);
    pen.textAlign = 'center';
    pen.textBaseline = 'middle';
    pen.fillStyle = INK;
    pen.shadowColor = 'rgba(0, 0, 0, 0.6)';
    pen.shadowBlur = 1.2 * u;
    if (label) {
      pen.font = `500 ${6 * u}px ${DISPLAY}`;
      pen.fillText(label, width / 2, 0.32 * height, 0.9 * width);
    }
    pen.font = `700 ${24 * u}px ${SANS}`;
    const wide = figuresWidth(pen, time);
    // It only shrinks: on a screen 1920 wide, figures of 2256 px get 1804.8 / 2256 = 0.8.
    const scale = Math.min(1, (0.94 * width) / wide);
    pen.translate(width / 2, (label ? 0.56 : 0.5) * height);
    pen.scale(scale, scale);
    // The origin now lies in the middle, and the scale applies to this offset too, so it takes the
    // unscaled width.
    fillFigures(pen, time, -wide / 2, 0);
  });
}
