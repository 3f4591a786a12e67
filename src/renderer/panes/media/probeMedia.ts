import { pageAddress } from '../../../bridge/pageAddress.ts';
import { type MediaItem, type MediaProbe, NO_PICTURE } from '../../../shared/library/media.ts';
import { frameToPng } from './frameToPng.ts';
import type { PictureReport } from './pictureWorker.ts';

/** A file that says nothing of itself for so long keeps those after it waiting. */
const LONGEST_MS = 15_000;
const LONGEST_SEEK_MS = 4000;

/** Measures a library file by the page's own players. Fails when it cannot be read; one that only cannot be decoded has no width. */
export function probeMedia({ kind, url }: Pick<MediaItem, 'kind' | 'url'>): Promise<MediaProbe> {
  const limit = AbortSignal.timeout(LONGEST_MS);
  return kind === 'image' ? probePicture(url, limit) : probeRecording(document.createElement(kind), url, limit);
}

/** Beside the page: the picture of a camera would hold it up. */
async function probePicture(url: string, limit: AbortSignal): Promise<MediaProbe> {
  const worker = new Worker(new URL('./pictureWorker.ts', import.meta.url), { type: 'module' });
  const reported = new Promise<PictureReport>((resolve) => {
    worker.addEventListener('message', ({ data }: MessageEvent<PictureReport>) => resolve(data));
    worker.addEventListener('error', ({ message }) => resolve(message));
  });
  worker.postMessage(new URL(pageAddress(url), location.href).href);
  try {
    const report = await before(limit, reported);
    if (typeof report === 'string') throw new Error(report);
    return report;
  } finally {
    worker.terminate();
  }
}

async function probeRecording(player: HTMLVideoElement | HTMLAudioElement, url: string, limit: AbortSignal): Promise<MediaProbe> {
  player.muted = true;
  player.preload = 'auto';
  player.crossOrigin = 'anonymous';
  player.src = pageAddress(url);
  try {
    await before(limit, happens(player, 'loadedmetadata'));
    const durationMs = Number.isFinite(player.duration) ? Math.round(player.duration * 1000) : null;
    if (!(player instanceof HTMLVideoElement)) return { width: null, height: null, durationMs, thumbnail: null };

    // The browser decodes its sound alone: no picture will ever come.
    if (player.videoWidth === 0) return { ...NO_PICTURE, durationMs };

    // It may have found the place, and still have no picture of it.
    const pictured = new Promise((resolve) => player.requestVideoFrameCallback(resolve));
    // A film often begins in the dark.
    player.currentTime = Math.min(player.duration * 0.1, 5) || 0;
    const there = Promise.all([happens(player, 'seeked'), pictured]);
    await Promise.race([there, new Promise((resolve) => setTimeout(resolve, LONGEST_SEEK_MS))]);
    const { videoWidth: width, videoHeight: height } = player;
    return { width, height, durationMs, thumbnail: await frameToPng(player, width, height) };
  } catch (problem) {
    const undecodable = player instanceof HTMLVideoElement && player.error && player.error.code >= MediaError.MEDIA_ERR_DECODE;
    if (!undecodable) throw problem;
    return NO_PICTURE;
  } finally {
    // Else the file stays open.
    player.removeAttribute('src');
    player.load();
  }
}

function happens(player: HTMLMediaElement, event: 'loadedmetadata' | 'seeked'): Promise<unknown> {
  return new Promise((resolve, reject) => {
    player.addEventListener(event, resolve, { once: true });
    player.addEventListener('error', () => reject(new Error(player.error?.message || 'cannot be played')), { once: true });
  });
}

const before = <Answer>(limit: AbortSignal, answer: Promise<Answer>): Promise<Answer> =>
  Promise.race([answer, new Promise<never>((_, reject) => limit.addEventListener('abort', () => reject(limit.reason)))]);
