import { pageAddress } from '../../../bridge/pageAddress.ts';
import type { MediaItem, MediaProbe } from '../../../shared/library/media.ts';

/** A file that says nothing of itself for so long keeps those after it waiting. */
const LONGEST_MS = 15_000;
const LONGEST_SEEK_MS = 4000;
const THUMBNAIL_WIDTH = 480;

/** Measures a library file by the page's own players. Fails when it cannot be read. */
export function probeMedia({ kind, url }: Pick<MediaItem, 'kind' | 'url'>): Promise<MediaProbe> {
  const limit = AbortSignal.timeout(LONGEST_MS);
  return kind === 'image' ? probePicture(url, limit) : probeRecording(document.createElement(kind), url, limit);
}

async function probePicture(url: string, limit: AbortSignal): Promise<MediaProbe> {
  const picture = new Image();
  picture.crossOrigin = 'anonymous';
  picture.src = pageAddress(url);
  await before(limit, picture.decode());
  const { naturalWidth: width, naturalHeight: height } = picture;
  return { width, height, durationMs: null, thumbnail: await frameToPng(picture, width, height) };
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

    // A film often begins in the dark.
    player.currentTime = Math.min(player.duration * 0.1, 5) || 0;
    await Promise.race([happens(player, 'seeked'), new Promise((resolve) => setTimeout(resolve, LONGEST_SEEK_MS))]);
    const { videoWidth: width, videoHeight: height } = player;
    return { width, height, durationMs, thumbnail: await frameToPng(player, width, height) };
  } finally {
    // Else the file stays open.
    player.removeAttribute('src');
    player.load();
  }
}

/** As a PNG of 480 pixels width at most; null for a film without a picture. */
export async function frameToPng(source: CanvasImageSource, width: number, height: number): Promise<Uint8Array | null> {
  if (!width || !height) return null;
  const scale = Math.min(1, THUMBNAIL_WIDTH / width);
  const canvas = new OffscreenCanvas(Math.round(width * scale), Math.round(height * scale));
  canvas.getContext('2d')?.drawImage(source, 0, 0, canvas.width, canvas.height);
  const png = await canvas.convertToBlob();
  return new Uint8Array(await png.arrayBuffer());
}

function happens(player: HTMLMediaElement, event: 'loadedmetadata' | 'seeked'): Promise<unknown> {
  return new Promise((resolve, reject) => {
    player.addEventListener(event, resolve, { once: true });
    player.addEventListener('error', () => reject(new Error(player.error?.message || 'cannot be played')), { once: true });
  });
}

const before = <Answer>(limit: AbortSignal, answer: Promise<Answer>): Promise<Answer> =>
  Promise.race([answer, new Promise<never>((_, reject) => limit.addEventListener('abort', () => reject(limit.reason)))]);
