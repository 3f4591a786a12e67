/*
 * Draws a ticker as two bitmaps of equal height: a band one pixel wide and a strip as long as its
 * words.
 */
import { drawTickerBand, drawTickerWords, tickerHeight, tickerWidth } from '../../drawing/drawTicker.ts';
import { bitmapOf, type Screen } from './bitmaps.ts';

/** A band across the top, and the words that run over it. */
export async function renderTicker(text: string, screen: Screen): Promise<{ band: ImageBitmap; strip: ImageBitmap }> {
  const height = tickerHeight(screen.height);
  let width = 0;
  const band = await bitmapOf({ width: 1, height }, (pen) => {
    drawTickerBand(pen, 1, screen.height);
    // Measuring needs a pen, so the width is found while the band is drawn, and the strip has to
    // come second.
    width = tickerWidth(pen, text, screen.height);
  });
  const strip = await bitmapOf({ width, height }, (pen) => drawTickerWords(pen, text, screen.height));
  return { band, strip };
}
