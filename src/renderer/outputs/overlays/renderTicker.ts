import { BAND, wordFont } from '../../drawing/plainWords.ts';
import { directionOf } from '../../drawing/textStyle.ts';
import { bitmapOf, type Screen } from './bitmaps.ts';

/** A band across the top, and the words that run over it. */
export async function renderTicker(text: string, screen: Screen): Promise<{ band: ImageBitmap; strip: ImageBitmap }> {
  const u = screen.height / 100;
  const size = 4.2 * u;
  const height = Math.round(size * 1.25 + 2.4 * u);
  let width = 0;
  const band = await bitmapOf({ width: 1, height }, (pen) => {
    pen.fillStyle = BAND.color;
    pen.fillRect(0, 0, 1, height);
    pen.font = wordFont(size);
    width = Math.ceil(pen.measureText(text).width + 12 * u);
  });
  const strip = await bitmapOf({ width, height }, (pen) => {
    pen.font = wordFont(size);
    pen.direction = directionOf(text);
    pen.textAlign = 'left';
    pen.textBaseline = 'middle';
    pen.fillStyle = BAND.ink;
    pen.fillText(text, 6 * u, height / 2);
  });
  return { band, strip };
}
