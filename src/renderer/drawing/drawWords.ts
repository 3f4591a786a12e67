import type { Size } from '../../shared/outputs/placePicture.ts';
import { castShadow } from './castShadow.ts';
import { figuresWidth, fillFigures } from './figures.ts';
import { wrap } from './layoutText.ts';
import type { Pen } from './Pen.ts';
import { BAND, INK, PANEL, wordFont } from './plainWords.ts';
import { directionOf } from './textStyle.ts';

/** How large words may get, and the room for all their lines. In hundredths of the canvas height; `w` is a share of its width. */
interface Room extends Size {
  largest: number;
}

/** For words without a theme, by where they stand. */
export type WordRooms = Record<'corner' | 'banner' | 'whole', Room>;

export const ON_SCREENS: WordRooms = {
  corner: { largest: 6, w: 0.3, h: 12 },
  banner: { largest: 4.2, w: 0.9, h: 14 },
  whole: { largest: 11, w: 0.86, h: 78 },
};
/** A line of each. */
export const IN_THUMBNAILS: WordRooms = {
  corner: { largest: 5, w: 0.9, h: 6.1 },
  banner: { largest: 4, w: 0.94, h: 5.1 },
  whole: { largest: 6, w: 0.9, h: 7.6 },
};

const SMALLEST = 8;

/** A small panel, bottom right. */
export function drawCorner(pen: Pen, text: string, { corner }: WordRooms, canvas: Size): void {
  const u = canvas.h / 100;
  const { size, lines } = fitLines(pen, text, corner, canvas, 1.2);
  const widths = lines.map((line) => figuresWidth(pen, line));
  const w = Math.max(...widths) + 3 * u;
  const h = lines.length * size * 1.2 + 2 * u;
  const [x, y] = [canvas.w - w - 3 * u, canvas.h - h - 7 * u];
  pen.fillStyle = PANEL;
  pen.beginPath();
  pen.roundRect(x, y, w, h, u);
  pen.fill();
  pen.fillStyle = INK;
  for (const [i, line] of lines.entries()) {
    fillFigures(pen, line, x + w - 1.5 * u - (widths[i] ?? 0), y + u + size * (i * 1.2 + 0.95));
  }
}

/** Across the top. */
export function drawBanner(pen: Pen, text: string, { banner }: WordRooms, canvas: Size): void {
  const u = canvas.h / 100;
  const { size, lines } = fitLines(pen, text, banner, canvas, 1.25);
  pen.fillStyle = BAND.color;
  pen.fillRect(0, 0, canvas.w, lines.length * size * 1.25 + 2.4 * u);
  pen.fillStyle = BAND.ink;
  writeCentred(pen, lines, canvas.w / 2, 1.2 * u, size);
}

/** In the middle. */
export function drawWhole(pen: Pen, text: string, { whole }: WordRooms, canvas: Size): void {
  const { size, lines } = fitLines(pen, text, whole, canvas, 1.25);
  pen.fillStyle = INK;
  castShadow(pen, { color: 'rgba(0, 0, 0, 0.75)', blur: 0.18 * size, offsetX: 0, offsetY: 0.05 * size });
  writeCentred(pen, lines, canvas.w / 2, (canvas.h - lines.length * size * 1.25) / 2, size);
}

function writeCentred(pen: Pen, lines: string[], x: number, top: number, size: number): void {
  pen.textAlign = 'center';
  for (const [i, line] of lines.entries()) pen.fillText(line, x, top + size * (i + 0.95) * 1.25 - 0.2 * size);
}

/** The largest whole size at which the text wraps into its room; the pen then has it. What is too long for the smallest stays one line. */
function fitLines(pen: Pen, text: string, room: Room, canvas: Size, lineHeight: number): { size: number; lines: string[] } {
  const u = canvas.h / 100;
  const [w, h] = [room.w * canvas.w, room.h * u];
  let best = { size: SMALLEST, lines: [text] };
  pen.direction = directionOf(text);
  for (let [low, high] = [SMALLEST, Math.floor(room.largest * u)]; low <= high; ) {
    const size = Math.floor((low + high) / 2);
    pen.font = wordFont(size);
    const lines = wrap(pen, text, w);
    const fits = lines.length * size * lineHeight <= h && lines.every((line) => pen.measureText(line).width <= w);
    if (fits) best = { size, lines };
    if (fits) low = size + 1;
    else high = size - 1;
  }
  pen.font = wordFont(best.size);
  return best;
}
