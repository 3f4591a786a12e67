import type { OrvOutput } from '../../bridge/orvOutput.ts';
import type { OutputVideoState } from '../../shared/outputs/pageReports.ts';
import type { OutputLayers } from '../../shared/show/layers.ts';
import { onceAMinute, reportUncaughtErrors } from './drawing/pageErrors.ts';
import { fontsReady, ScreenPicture } from './drawing/ScreenPicture.ts';
import { BaseLane } from './lanes/BaseLane.ts';
import { nextFrame } from './nextFrame.ts';

declare global {
  const orvOutput: OrvOutput;
}

const BEAT_MS = 250;
const FIRST_FRAME_MS = 2500;
/** Longer than any lane should need for its first picture. */
const BASE_WAIT_MS = 15_000;

const { logError } = orvOutput;
reportUncaughtErrors(onceAMinute(logError));
if (new URLSearchParams(location.search).get('alpha') === '1') document.body.classList.add('alpha');

const lane = (layer: 'background' | 'media') =>
  new BaseLane({
    root: elementOf(`lane-${layer}`),
    layer,
    onEnded: (url) => orvOutput.mediaEnded(layer, url),
    onLevel: orvOutput.reportLevel,
    logError,
    makeLive: null,
  });
const lanes = { background: lane('background'), media: lane('media') };
const words = new ScreenPicture();
words.element.style.background = 'none';
elementOf('stage').replaceWith(words.element);
let layers: OutputLayers | null = null;

// Beats with the pictures that the browser draws: a page that lives while its picture stands still is dead for the audience.
setInterval(() => {
  if (document.hidden) orvOutput.beat(videoState());
  else requestAnimationFrame(() => orvOutput.beat(videoState()));
}, BEAT_MS);

await fontsReady();
window.addEventListener('resize', draw);
orvOutput.onLayers(take);
orvOutput.getLayers().then(take, (error) => logError(`Could not get the live layers: ${error}`));

async function take(next: OutputLayers): Promise<void> {
  const first = layers === null;
  layers = next;
  lanes.background.show(next.background);
  lanes.media.show(next.media);
  draw();
  if (first) await showFirst();
}

async function showFirst(): Promise<void> {
  const root = document.documentElement;
  const shown = Promise.all([lanes.background.whenShown(BASE_WAIT_MS), lanes.media.whenShown(BASE_WAIT_MS)]);
  const inTime = await Promise.race([shown, new Promise<null>((resolve) => setTimeout(resolve, FIRST_FRAME_MS, null))]);
  if (!inTime) {
    root.classList.add('base-pending');
    shown.then(() => root.classList.remove('base-pending'));
  }
  root.classList.remove('pending');
  await nextFrame();
  await nextFrame();
  orvOutput.ready();
}

function draw(): void {
  if (layers) words.draw({ ...layers, background: null, media: null }, { width: window.innerWidth, height: window.innerHeight });
}

function videoState(): OutputVideoState {
  const playing = [...document.querySelectorAll('video')].filter((video) => !video.paused && !video.ended);
  if (playing.length === 0) return 'none';
  const starts = playing.some((video) => video.seeking || video.readyState < HTMLMediaElement.HAVE_FUTURE_DATA);
  return starts ? 'starting' : 'playing';
}

function elementOf(id: string): HTMLElement {
  const element = document.getElementById(id);
  if (!element) throw new Error(`The page has no ${id}`);
  return element;
}
