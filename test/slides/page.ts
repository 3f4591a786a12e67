import { addFonts } from '../../src/renderer/outputs/drawing/fonts.ts';
import { drawSample } from './drawSample.ts';
import { SAMPLES } from './samples.ts';

const { search } = window.location;
if (search === '?measured') await import('./measure.ts');
else await showSamples(search === '?worker' ? new Worker(new URL('./worker.ts', import.meta.url), { type: 'module' }) : null);
document.body.dataset.drawn = 'all';

/** All of them, one below the other, drawn here or in a worker. */
async function showSamples(worker: Worker | null): Promise<void> {
  addFonts();
  for (const [name, sample] of Object.entries(SAMPLES)) {
    const canvas = document.createElement('canvas');
    canvas.id = name;
    canvas.width = window.innerWidth;
    canvas.height = (window.innerWidth * 9) / 16;
    document.body.append(canvas);
    if (worker) await drawThere(worker, name, canvas.transferControlToOffscreen());
    else await drawSample(canvas.getContext('2d'), sample);
  }
}

function drawThere(worker: Worker, name: string, canvas: OffscreenCanvas): Promise<unknown> {
  worker.postMessage({ name, canvas }, [canvas]);
  return new Promise((drawn) => worker.addEventListener('message', drawn, { once: true }));
}
