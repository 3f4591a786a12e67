import type { OrvOutput } from '../../bridge/orvOutput.ts';
import type { OutputLayers } from '../../shared/show/layers.ts';
import { fontsReady, ScreenPicture } from './drawing/ScreenPicture.ts';

declare global {
  const orvOutput: OrvOutput;
}

const BEAT_MS = 250;

const picture = new ScreenPicture();
let layers: OutputLayers | null = null;

// Beats with the pictures that the browser draws: a page that lives while its picture stands still is dead for the audience.
setInterval(() => {
  if (document.hidden) orvOutput.beat();
  else requestAnimationFrame(() => orvOutput.beat());
}, BEAT_MS);

await fontsReady();
window.addEventListener('resize', draw);
orvOutput.onLayers(take);
orvOutput.getLayers().then(take, (error) => orvOutput.logError(`Could not get the live layers: ${error}`));

async function take(next: OutputLayers): Promise<void> {
  const first = layers === null;
  layers = next;
  draw();
  if (!first) return;

  document.documentElement.style.background = '#000';
  document.body.append(picture.element);
  await frame();
  await frame();
  orvOutput.ready();
}

function draw(): void {
  if (layers) picture.draw(layers, { width: window.innerWidth, height: window.innerHeight });
}

/** The next frame on the screen. A window that shows none is not waited for. */
function frame(): Promise<unknown> {
  return new Promise((shown) => {
    requestAnimationFrame(shown);
    setTimeout(shown, 250);
  });
}
