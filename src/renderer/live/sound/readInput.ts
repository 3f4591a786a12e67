import { toDb } from './loudness.ts';
import { AT_REST, Needle, type Reading } from './Needle.ts';

const READ_MS = 80;
const SAMPLES = 2048;
/** At this rate the samples of a reading reach back to the one before; at the usual ones half of the sound would go by unheard. */
const SAMPLE_RATE = 24_000;

/** Tells how loud a microphone is, until the answer is called. Then it is let go, even if it opens later. */
export function readInput(deviceId: string, name: string, show: (reading: Reading) => void): () => void {
  const life = new AbortController();
  listen(deviceId, show, life.signal).catch((error) => {
    if (life.signal.aborted) return;
    life.abort();
    orv.logError(`Audio meter for "${name}" could not open: ${error}`);
    show({ ...AT_REST, state: 'off' });
  });
  return () => life.abort();
}

async function listen(deviceId: string, show: (reading: Reading) => void, life: AbortSignal): Promise<void> {
  const audio = { deviceId: { exact: deviceId }, echoCancellation: false, noiseSuppression: false, autoGainControl: false };
  const stream = await navigator.mediaDevices.getUserMedia({ audio });
  const letGo = () => {
    for (const track of stream.getTracks()) track.stop();
  };
  if (life.aborted) return letGo();
  life.addEventListener('abort', letGo);

  const context = audioContext();
  const source = new MediaStreamAudioSourceNode(context, { mediaStream: stream });
  const analyser = new AnalyserNode(context, { fftSize: SAMPLES });
  source.connect(analyser);
  const samples = new Float32Array(SAMPLES);
  const needle = new Needle();
  const [track] = stream.getAudioTracks();
  const stop = onEachReading((now) => {
    analyser.getFloatTimeDomainData(samples);
    const muted = !track?.enabled || track.muted || track.readyState === 'ended';
    show(needle.read(toDb(peakOf(samples)), now, muted));
  });
  life.addEventListener('abort', () => {
    stop();
    source.disconnect();
  });
}

function peakOf(samples: Float32Array): number {
  let peak = 0;
  for (const sample of samples) peak = Math.max(peak, Math.abs(sample));
  return peak;
}

declare global {
  /** Not every browser knows it, and the types of none do. */
  interface AudioContextOptions {
    sinkId?: { type: 'none' };
  }
}

/** One for all inputs. It rests while there are none. */
let shared: AudioContext | null = null;

function audioContext(): AudioContext {
  // It plays nothing. With no place to play it, loudspeakers that are switched off do not silence the meters.
  shared ??= new AudioContext({ sampleRate: SAMPLE_RATE, latencyHint: 'playback', sinkId: { type: 'none' } });
  // The next reading tries again.
  if (shared.state === 'suspended') shared.resume().catch(() => {});
  return shared;
}

/** All in one turn: the page is then drawn once for all meters. */
const readers = new Set<(now: number) => void>();
let timer: ReturnType<typeof setInterval> | undefined;

function readAll(): void {
  audioContext();
  const now = performance.now();
  for (const read of readers) read(now);
}

function onEachReading(read: (now: number) => void): () => void {
  readers.add(read);
  timer ??= setInterval(readAll, READ_MS);
  return () => {
    readers.delete(read);
    if (readers.size > 0) return;
    clearInterval(timer);
    timer = undefined;
    void shared?.suspend();
  };
}
