const EVERY_MS = 100;
const SAMPLES = 1024;
const UNUSED_MS = 5000;

/** Not every browser knows it, and the types of none do. */
declare global {
  interface HTMLMediaElement {
    captureStream?(): MediaStream;
  }
}

/** Of all meters of the page: one of its own would stay with each film until the browser cleans up, which may take a hundred of them. */
let shared: AudioContext | null = null;
let running = 0;

function startContext(): AudioContext {
  running++;
  if (shared) return shared;
  const context = new AudioContext();
  // Its sound device has failed: the next meter tries anew.
  context.addEventListener('error', () => {
    if (shared === context) shared = null;
  });
  shared = context;
  return context;
}

/** It waits for the film that follows. Closed then, it lets go of what it has kept of all that were heard. */
function stopContext(): void {
  running--;
  setTimeout(() => {
    if (running > 0) return;
    shared?.close().catch(() => {});
    shared = null;
  }, UNUSED_MS);
}

/**
 * Tells how loud an element is, from 0 to 1 and ten times a second, from when it plays until `alive` says no or the returned function is
 * called; then once more that it is silent. An element whose sound cannot be had is never told of.
 */
export function meterElement(
  el: HTMLMediaElement,
  onLevel: (level: number) => void,
  alive: () => boolean = () => el.isConnected,
): () => void {
  const life = new AbortController();

  function start(): void {
    const stream = el.captureStream?.();
    if (!stream) return;
    // Then it has the tracks of the camera or cast itself, which go on when the meter ends.
    const isLive = el.srcObject !== null;
    const context = startContext();
    const analyser = new AnalyserNode(context, { fftSize: SAMPLES });
    const samples = new Float32Array(SAMPLES);
    let track: MediaStreamTrack | undefined;
    let source: AudioNode | undefined;

    const timer = setInterval(() => {
      if (!alive()) return life.abort();
      const newest = stream.getAudioTracks().findLast(({ readyState }) => readyState === 'live');
      if (newest !== track) {
        track = newest;
        source?.disconnect();
        source = track && new MediaStreamAudioSourceNode(context, { mediaStream: new MediaStream([track]) });
        source?.connect(analyser);
      }
      if (track) analyser.getFloatTimeDomainData(samples);
      const peak = track ? samples.reduce((most, sample) => Math.max(most, Math.abs(sample)), 0) : 0;
      onLevel(el.muted || el.paused ? 0 : Math.min(1, peak * el.volume));
    }, EVERY_MS);
    life.signal.addEventListener('abort', () => {
      clearInterval(timer);
      source?.disconnect();
      if (!isLive) for (const captured of stream.getTracks()) captured.stop();
      stopContext();
      onLevel(0);
    });
  }

  if (!el.paused && el.readyState >= HTMLMediaElement.HAVE_CURRENT_DATA) start();
  else el.addEventListener('playing', start, { once: true, signal: life.signal });
  return () => life.abort();
}
