import type { Size } from '../../shared/outputs/placePicture.ts';
import type { Pen } from './Pen.ts';
import { BAND, wordFont } from './plainWords.ts';
import { directionOf } from './textStyle.ts';

/** All of a ticker is measured by the height of the canvas, in pixels. */
const sizeOn = (height: number): number => (4.2 * height) / 100;

export const tickerHeight = (height: number): number => Math.round(sizeOn(height) * 1.25 + (2.4 * height) / 100);

/** Of its words, with the room before and after them. */
export function tickerWidth(pen: Pen, text: string, height: number): number {
  pen.font = wordFont(sizeOn(height));
  return Math.ceil(pen.measureText(text).width + (12 * height) / 100);
}

/** Across the top. */
export function drawTickerBand(pen: Pen, width: number, height: number): void {
  pen.fillStyle = BAND.color;
  pen.fillRect(0, 0, width, tickerHeight(height));
}

/** They run over the band; here they stand at its beginning. */
export function drawTickerWords(pen: Pen, text: string, height: number): void {
  pen.font = wordFont(sizeOn(height));
  pen.direction = directionOf(text);
  pen.textAlign = 'left';
  pen.textBaseline = 'middle';
  pen.fillStyle = BAND.ink;
  pen.fillText(text, (6 * height) / 100, tickerHeight(height) / 2);
}

/** Before it runs. */
export function drawTicker(pen: Pen, text: string, { w, h }: Size): void {
  drawTickerBand(pen, w, h);
  drawTickerWords(pen, text, h);
}
