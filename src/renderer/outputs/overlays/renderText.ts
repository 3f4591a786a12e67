/*
 * Draws plain words on a bitmap of the screen's size, in a form that depends on the layer. Apart
 * from the lower third, which is drawn elsewhere, each form first lets `fitLines` choose size and
 * lines, then sizes its panel or places its words by them. `fitLines` also leaves its font on the
 * pen, and the measuring and writing that follow rely on it.
 */
import { DEFAULT_LOWER_THIRD_STYLE, type LowerThirdStyle } from '../../../shared/library/lowerThirds.ts';
import type { Size } from '../../../shared/outputs/placePicture.ts';
import type { LayerId } from '../../../shared/show/layers.ts';
import { drawLowerThird } from '../../drawing/drawLowerThird.ts';
import { wrap } from '../../drawing/layoutText.ts';
import type { Pen } from '../../drawing/Pen.ts';
import { BAND, INK, PANEL, wordFont } from '../../drawing/plainWords.ts';
import { directionOf } from '../../drawing/textStyle.ts';
import { bitmapOf, type Screen } from './bitmaps.ts';
import { figuresWidth, fillFigures } from './figures.ts';

const SMALLEST = 8;

/** Plain words as their layer shows them. */
export function renderText(layer: LayerId, text: string, screen: Screen, style?: LowerThirdStyle): Promise<ImageBitmap> {
  const { width, height } = screen;
  return bitmapOf(screen, (pen) => {
    pen.direction = directionOf(text);
    if (layer === 'props') drawCorner(pen, text, screen);
    else if (layer === 'lowerThird') drawLowerThird(pen, text, style ?? DEFAULT_LOWER_THIRD_STYLE, width, height);
    else if (layer === 'messages') drawBanner(pen, text, screen);
    else drawWhole(pen, text, screen);
  });
}

/** A small panel, bottom right. */
function drawCorner(pen: Pen, text: string, { width, height }: Screen): void {
  const u = height / 100;
  const { size, lines } = fitLines(pen, text, { w: 0.3 * width, h: 12 * u }, 6 * u, 1.2);
  const widths = lines.map((line) => figuresWidth(pen, line));
  const w = Math.max(...widths) + 3 * u;
  // The same 1.2 as given to `fitLines`: two lines at size 50 on a screen 1080 high take 120 px,
  // and the padding makes it 141.6.
  const h = lines.length * size * 1.2 + 2 * u;
  const [x, y] = [width - w - 3 * u, height - h - 7 * u];
  pen.fillStyle = PANEL;
  pen.beginPath();
  pen.roundRect(x, y, w, h, u);
  pen.fill();
  pen.fillStyle = INK;
  for (const [i, line] of lines.entries()) {
    // Each line's own width is taken off, so that lines of different length end together, 1.5 u
    // inside the panel.
    fillFigures(pen, line, x + w - 1.5 * u - (widths[i] ?? 0), y + u + size * (i * 1.2 + 0.95));
  }
}

/** Across the top. */
function drawBanner(pen: Pen, text: string, { width, height }: Screen): void {
  const u = height / 100;
  const { size, lines } = fitLines(pen, text, { w: 0.9 * width, h: 14 * u }, 4.2 * u, 1.25);
  pen.fillStyle = BAND.color;
  // The band grows with its lines and leaves 1.2 u above and below them.
  pen.fillRect(0, 0, width, lines.length * size * 1.25 + 2.4 * u);
  pen.fillStyle = BAND.ink;
  writeCentred(pen, lines, width / 2, 1.2 * u, size);
}

function drawWhole(pen: Pen, text: string, { width, height }: Screen): void {
  const { size, lines } = fitLines(pen, text, { w: 0.86 * width, h: 0.78 * height }, (11 * height) / 100, 1.25);
  pen.fillStyle = INK;
  pen.shadowColor = 'rgba(0, 0, 0, 0.75)';
  pen.shadowBlur = 0.18 * size;
  pen.shadowOffsetY = 0.05 * size;
  writeCentred(pen, lines, width / 2, (height - lines.length * size * 1.25) / 2, size);
}

function writeCentred(pen: Pen, lines: string[], x: number, top: number, size: number): void {
  pen.textAlign = 'center';
  // The 1.25 must match the line height that both callers fit and measure with, or the words leave
  // their band or their middle. At size 80 the first baseline lies 79 px below the top and the
  // next one 100 px further.
  for (const [i, line] of lines.entries()) pen.fillText(line, x, top + size * (i + 0.95) * 1.25 - 0.2 * size);
}

/** The largest whole size at which the text wraps into the box; the pen then has it. What is too long for the smallest stays one line. */
function fitLines(pen: Pen, text: string, box: Size, largest: number, lineHeight: number): { size: number; lines: string[] } {
  let best = { size: SMALLEST, lines: [text] };
  // Halves the range at each try, which takes for granted that a text that fits at one size fits
  // at smaller ones. From 8 to 64 it tries 36; if that fits, 50 is next. When `largest` is below 8
  // nothing is tried, and the text stays one line at size 8.
  for (let [low, high] = [SMALLEST, Math.floor(largest)]; low <= high; ) {
    const size = Math.floor((low + high) / 2);
    pen.font = wordFont(size);
    const lines = wrap(pen, text, box.w);
    // The width is checked line by line as well, so a line that is still too wide after wrapping
    // rules the size out.
    const fits = lines.length * size * lineHeight <= box.h && lines.every((line) => pen.measureText(line).width <= box.w);
    if (fits) best = { size, lines };
    if (fits) low = size + 1;
    else high = size - 1;
  }
  // The last size tried may be one that did not fit.
  pen.font = wordFont(best.size);
  return best;
}
