import type { DrawnElement } from '../../shared/show/drawnSlides.ts';
import type { PictureCache } from './PictureCache.ts';

/** By address. */
export type Pictures = ReadonlyMap<string, ImageBitmap>;

/** The pictures of a slide, all fetched at the same time. One that cannot be had is reported and left out. */
export async function loadImages(
  elements: readonly DrawnElement[],
  cache: PictureCache,
  onError: (problem: string) => void,
): Promise<Pictures> {
  const pictures = new Map<string, ImageBitmap>();
  const urls = new Set(elements.flatMap((element) => (element.type === 'image' ? element.mediaUrl : [])));
  const load = async (url: string) => {
    try {
      pictures.set(url, await cache.load(url));
    } catch (problem) {
      onError(`Image ${url} could not be loaded: ${problem instanceof Error ? problem.message : String(problem)}`);
    }
  };
  await Promise.all([...urls].map(load));
  return pictures;
}
