import { libraryIdOf, thumbUrl } from '../../../shared/library/mediaUrl.ts';
import { PictureCache } from '../../drawing/PictureCache.ts';

/** Of the studio's whole window; nothing is drawn larger in it. */
export const images = new PictureCache(1920);
/** What could not be had is not asked for at each drawing. */
const failed = new Set<string>();

/** Null when it cannot be had: its place then stays empty. */
export async function image(url: string): Promise<ImageBitmap | null> {
  if (failed.has(url)) return null;
  try {
    return await images.load(url);
  } catch {
    // A file may still be on its way, or not be measured yet.
    failed.add(url);
    return null;
  }
}

/** For when a file has come or was measured: what could not be had is asked for at the next drawing. */
export const retryThumbnails = (): void => failed.clear();

/** The still picture of a film. Those outside the library have none. */
export function thumbnailFor(mediaUrl: string): string | null {
  const id = libraryIdOf(mediaUrl);
  return id && thumbUrl(id);
}
