import { onceAMinute } from '../../bridge/pageErrors.ts';
import type { OutputVideoState } from '../../shared/outputs/pageReports.ts';
import type { OutputLayers } from '../../shared/show/layers.ts';
import { cast } from '../drawing/cast.ts';
import { createLive } from '../drawing/createLive.ts';
import { addFonts } from '../drawing/fonts.ts';
import type { LiveContents, LiveView, LiveViewNeeds } from '../drawing/LiveView.ts';
import { PictureCache } from '../drawing/PictureCache.ts';
import { CompositorLink } from './compositor/CompositorLink.ts';
import { BaseLane } from './lanes/BaseLane.ts';
import { listenForClickers } from './listenForClickers.ts';
import { nextFrame } from './nextFrame.ts';
import { UpperLayers } from './overlays/UpperLayers.ts';
import { showCaptions } from './showCaptions.ts';

const BEAT_MS = 250;
/** Then the page shows itself, whether its first picture is whole or not. */
const FIRST_FRAME_MS = 2500;
/** For the words after that. A slow computer needs some of it, and loses nothing: the picture that lies below is good. */
const CANVAS_MS = 4000;
/** Longer than any video should need to start. */
const BASE_WAIT_MS = 15_000;
const RESIZED_AFTER_MS = 100;
/** Two browsers find each other: that may hold up the page. */
const CONNECT_MS = 3000;

const query = new URLSearchParams(location.search);
const root = document.documentElement;
const logError = onceAMinute(orvOutput.logError);
listenForClickers(orvOutput);
addFonts();
document.body.classList.toggle('alpha', query.get('alpha') === '1');

const lanes = (['background', 'media'] as const).map(
  (layer) =>
    [
      layer,
      new BaseLane({
        root: elementOf(`lane-${layer}`, HTMLElement),
        layer,
        onEnded: (url) => orvOutput.mediaEnded(layer, url),
        onLevel: orvOutput.reportLevel,
        logError,
        makeLive,
      }),
    ] as const,
);
const compositor = new CompositorLink({
  canvas: elementOf('stage', HTMLCanvasElement),
  size: screenSize,
  canvas2d: query.has('canvas2d'),
  onStats: orvOutput.reportStats,
  onRestart: () => {
    compositor.show();
    upper.redraw();
  },
  logError,
  logInfo: orvOutput.logInfo,
});
const upper = new UpperLayers({
  compositor,
  pictures: new PictureCache(Math.max(screen.width, screen.height) * devicePixelRatio),
  size: screenSize,
  logError,
});

let resized = 0;
addEventListener('resize', () => {
  clearTimeout(resized);
  resized = window.setTimeout(() => {
    compositor.resize();
    upper.redraw();
  }, RESIZED_AFTER_MS);
});
orvOutput.onRedraw(() => compositor.redraw());
showCaptions(orvOutput);

let isFirst = true;
let changing = false;
let next: OutputLayers | null = null;
orvOutput.onLayers(take);
orvOutput.getLayers().then(take, (problem) => logError(`Could not get the live layers: ${problem}`));

setInterval(async () => {
  // A page that lives while its picture stands still is dead for the audience. Hidden pages draw nothing.
  if (!document.hidden) await Promise.all([new Promise(requestAnimationFrame), compositor.drawn()]);
  orvOutput.beat(videoState());
}, BEAT_MS);

/** One change a frame: what comes faster than the screen can show it is passed over. */
async function take(layers: OutputLayers): Promise<void> {
  next = layers;
  if (changing) return;
  changing = true;
  try {
    while (next) {
      const drawn = apply(next);
      next = null;
      if (isFirst) void showFirst(drawn);
      isFirst = false;
      await nextFrame();
    }
  } finally {
    changing = false;
  }
}

/** Ends when the upper layers are drawn. */
function apply(layers: OutputLayers): Promise<void> {
  document.body.classList.toggle('masked', layers.logo !== null);
  for (const [layer, lane] of lanes) lane.show(layers[layer]);
  return upper.apply(layers);
}

/** The page is nearly invisible until its first picture is whole: that of the page before it lies below. */
async function showFirst(upperDrawn: Promise<void>): Promise<void> {
  let baseShown = false;
  const base = Promise.all(lanes.map(([, lane]) => lane.whenShown(BASE_WAIT_MS))).then(() => {
    baseShown = true;
    root.classList.remove('base-pending');
  });
  const whole = Promise.all([upperDrawn, base]);
  await Promise.race([whole, after(FIRST_FRAME_MS)]);
  root.classList.toggle('base-pending', !baseShown);
  const wordsBy = performance.now() + CANVAS_MS;
  await Promise.race([upperDrawn, after(CANVAS_MS)]);
  upper.move();
  compositor.show();
  await compositor.drawn(wordsBy - performance.now());
  root.classList.remove('pending');
  await nextFrame();
  await nextFrame();
  orvOutput.ready();
}

function makeLive(content: LiveContents, needs: LiveViewNeeds): LiveView {
  // A page that is sent to the network stands in a browser of its own, and the studio's has the cameras.
  const isSent = content.kind === 'live' && (content.source === 'cast' || (content.source === 'device' && query.has('ndi')));
  if (!isSent) return createLive(content, orvOutput, needs);
  orvOutput.expectPause(CONNECT_MS);
  return cast(content, orvOutput, needs);
}

const after = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

function screenSize(): { width: number; height: number } {
  const pixels = (length: number) => Math.max(1, Math.round(length * devicePixelRatio));
  return { width: pixels(innerWidth), height: pixels(innerHeight) };
}

function videoState(): OutputVideoState {
  const playing = [...document.querySelectorAll('video')].filter(({ paused, ended, srcObject, readyState }) => {
    // A source that moves may never send a picture: the window would wait for it with its own.
    const isSilent = srcObject && readyState < HTMLMediaElement.HAVE_CURRENT_DATA;
    return !paused && !ended && !isSilent;
  });
  if (playing.length === 0) return 'none';
  const starts = playing.some((video) => !video.srcObject && (video.seeking || video.readyState < HTMLMediaElement.HAVE_FUTURE_DATA));
  if (starts || lanes.some(([, lane]) => !lane.settled)) return 'starting';
  return playing.every(({ srcObject }) => srcObject) ? 'live' : 'playing';
}

function elementOf<E extends HTMLElement>(id: string, kind: new () => E): E {
  const element = document.getElementById(id);
  if (!(element instanceof kind)) throw new Error(`The page has no ${id}`);
  return element;
}
