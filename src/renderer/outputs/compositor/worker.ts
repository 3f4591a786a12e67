import { describeError, reportUncaughtErrors } from '../../../bridge/pageErrors.ts';
import { Compositor } from './Compositor.ts';
import type { CompositorMessage, CompositorReport } from './messages.ts';
import { openSurface } from './openSurface.ts';

const STATS_EVERY_MS = 1000;
/** Nobody tells when the browser's next graphics process is there. What was drawn before that is lost. */
const REDRAW_MS = 3000;

const post = (report: CompositorReport) => postMessage(report);
const reportError = (message: string) => post({ type: 'error', message });

let compositor: Compositor | null = null;
const flushes: number[] = [];
/** Flushes whose picture was handed to the screen with the last frame: it stands there at the next one. */
let drawn: number[] = [];
let awake = false;
let lastFrameAt = 0;
let redrawUntil = 0;
/** Frames that followed each other without a rest. */
let counted = { frames: 0, ms: 0 };
let reportedAt = 0;

reportUncaughtErrors(reportError);
addEventListener('message', ({ data }: MessageEvent<CompositorMessage>) => {
  try {
    take(data);
    wake();
  } catch (problem) {
    reportError(describeError(problem));
  }
});

function take(message: CompositorMessage): void {
  switch (message.type) {
    case 'init': {
      const { canvas, width, height, canvas2d } = message;
      Object.assign(canvas, { width, height });
      begin(canvas, canvas2d);
      // The graphics card may start anew and has then forgotten everything.
      canvas.addEventListener('webglcontextlost', (event) => event.preventDefault());
      canvas.addEventListener('webglcontextrestored', () => begin(canvas, canvas2d));
      break;
    }
    case 'resize':
      compositor?.resize(message.width, message.height);
      break;
    case 'set':
      compositor?.set(message);
      break;
    case 'clear':
      compositor?.clear(message.layer, message.transition);
      break;
    case 'flush':
      flushes.push(message.id);
      break;
    case 'redraw':
      redrawUntil = performance.now() + REDRAW_MS;
      break;
    case 'show':
      compositor?.show();
      break;
  }
}

function begin(canvas: OffscreenCanvas, canvas2d: boolean): void {
  const { surface, reason } = openSurface(canvas, canvas2d);
  compositor = new Compositor({ surface, now: () => performance.now(), report: reportError });
  post({ type: 'renderer', reason });
}

/** Frames come only while something moves or waits: sixty a second cost something even when nothing is drawn. */
function wake(): void {
  if (awake) return;
  awake = true;
  lastFrameAt = 0;
  requestAnimationFrame(frame);
}

function frame(now: number): void {
  const redraws = now < redrawUntil;
  if (redraws) compositor?.redraw();
  const moves = compositor?.frame(now) ?? false;
  for (const id of drawn) post({ type: 'drawn', id });
  drawn = flushes.splice(0);
  count(now);
  // The page flushes four times a second: also while nothing moves, two frames follow each other then and tell the rate.
  awake = moves || redraws || drawn.length > 0;
  if (awake) requestAnimationFrame(frame);
}

function count(now: number): void {
  if (lastFrameAt > 0) {
    counted.frames++;
    counted.ms += now - lastFrameAt;
  }
  lastFrameAt = now;
  const { frames, ms } = counted;
  if (frames === 0 || now - reportedAt < STATS_EVERY_MS) return;
  post({ type: 'stats', fps: (frames * 1000) / ms, frameMs: ms / frames });
  counted = { frames: 0, ms: 0 };
  reportedAt = now;
}
