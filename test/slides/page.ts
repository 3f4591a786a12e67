/*
 * Draws the samples on canvases in a browser page, one after the other, either here or through a
 * worker, as the query of the address says. With `?measured` it loads the measuring code in place
 * of the loop. `data-drawn` is set only after everything awaited has ended.
 */
import { addFonts } from '../../src/renderer/drawing/fonts.ts';
import { drawSample } from './drawSample.ts';
import { SAMPLES } from './samples.ts';

declare global {
  interface Window {
    /** Draws one more sample below the others. */
    show(name: string, width: number): Promise<HTMLCanvasElement>;
  }
}

const { search } = window.location;
const worker = search === '?worker' ? new Worker(new URL('./worker.ts', import.meta.url), { type: 'module' }) : null;

window.show = async (name, width) => {
  const canvas = document.createElement('canvas');
  canvas.id = name;
  canvas.width = width;
  canvas.height = (width * 9) / 16;
  document.body.append(canvas);
  const sample = SAMPLES[name];
  if (worker) await drawThere(worker, name, canvas.transferControlToOffscreen());
  else if (sample) await drawSample(canvas.getContext('2d'), sample);
  return canvas;
};

if (search === '?measured') {
  await import('./measure.ts');
} else {
  addFonts();
  for (const name of Object.keys(SAMPLES)) await window.show(name, window.innerWidth);
}
document.body.dataset.drawn = 'all';

function drawThere(worker: Worker, name: string, canvas: OffscreenCanvas): Promise<unknown> {
  worker.postMessage({ name, canvas }, [canvas]);
  // The answer is not matched by name, so only one drawing may be under way at a time.
  return new Promise((drawn) => worker.addEventListener('message', drawn, { once: true }));
}
