/*
 * Draws one sample onto the canvas of a pen, from back to front: background, placed pictures,
 * elements, and lower thirds on top. The fonts and the elements' pictures are awaited before the
 * first stroke, because a canvas does not redraw itself when a font arrives later.
 */
import { drawElements } from '../../src/renderer/drawing/drawElements.ts';
import { drawImage, drawTransformed } from '../../src/renderer/drawing/drawImage.ts';
import { drawLowerThird } from '../../src/renderer/drawing/drawLowerThird.ts';
import { fontLoaded, fontsFor } from '../../src/renderer/drawing/fonts.ts';
import { loadImages } from '../../src/renderer/drawing/loadImages.ts';
import type { Pen } from '../../src/renderer/drawing/Pen.ts';
import { PictureCache } from '../../src/renderer/drawing/PictureCache.ts';
import { frameFor } from '../../src/shared/outputs/slideFrame.ts';
import { lake, type Sample } from './samples.ts';

/**
 * In pixels of the slide; the frame brings it to the size of the canvas.
 */
const WHOLE = { x: 0, y: 0, w: 1920, h: 1080 };
/**
 * Shared by the samples, for backgrounds, placed pictures and elements alike.
 */
const cache = new PictureCache(1920);

export async function drawSample(pen: Pen | null, { background, elements, placed = [], straps = [] }: Sample): Promise<void> {
  if (!pen) throw new Error('This canvas cannot be drawn on');
  const { width, height } = pen.canvas;
  const frame = frameFor(width, height);
  const fail = (problem: string) => console.error(problem);
  // The words are passed too, since a font can be split into files by the characters they cover.
  const strapFonts = straps.map(({ text }) => fontLoaded('48px "Inter Tight Variable"', text));
  const [pictures] = await Promise.all([loadImages(elements, cache, fail), fontsFor(elements), ...strapFonts]);
  // A value that starts with # is a colour, anything else is loaded as a picture.
  if (background.startsWith('#')) {
    pen.fillStyle = background;
    pen.fillRect(0, 0, width, height);
  } else {
    drawImage(pen, { box: WHOLE, fit: 'cover' }, frame, await cache.load(background));
  }
  for (const transform of placed) {
    const picture = await cache.load(lake);
    drawTransformed(pen, picture, { w: picture.width, h: picture.height }, transform, width, height);
  }
  drawElements(pen, elements, frame, pictures);
  for (const { text, style } of straps) drawLowerThird(pen, text, style, width, height);
}
