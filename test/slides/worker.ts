/*
 * Draws the sample named in a message on the canvas sent with it, then answers, even for an
 * unknown name.
 */
import { addFonts } from '../../src/renderer/drawing/fonts.ts';
import { drawSample } from './drawSample.ts';
import { SAMPLES } from './samples.ts';

addFonts();
addEventListener('message', async ({ data: { name, canvas } }: MessageEvent<{ name: string; canvas: OffscreenCanvas }>) => {
  const sample = SAMPLES[name];
  if (sample) await drawSample(canvas.getContext('2d'), sample);
  postMessage(name);
});
