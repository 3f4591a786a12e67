import { pageAddress } from '../../bridge/pageAddress.ts';

const MOST_BYTES = 300 * 2 ** 20;
const BYTES_A_PIXEL = 4;

/**
 * Decoded pictures by their address, for the life of a page. Those that were not asked for lately make room for others; whoever still draws one
 * keeps it until then.
 */
export class PictureCache {
  readonly #longestSide: number;
  /** The one that was used last comes last. */
  readonly #pictures = new Map<string, { picture: Promise<ImageBitmap>; bytes: number }>();

  /** Larger pictures are made smaller: a camera's would take 100 MB each. `longestSide` is that of the canvas, in pixels. */
  constructor(longestSide: number) {
    this.#longestSide = longestSide;
  }

  /** A picture that could not be had is tried again the next time. */
  load(url: string): Promise<ImageBitmap> {
    const held = this.#pictures.get(url) ?? { picture: this.#fetch(url), bytes: 0 };
    this.#pictures.delete(url);
    this.#pictures.set(url, held);
    return held.picture;
  }

  async #fetch(url: string): Promise<ImageBitmap> {
    try {
      const answer = await fetch(pageAddress(url));
      if (!answer.ok) throw new Error(`HTTP ${answer.status}`);
      const picture = await smaller(await createImageBitmap(await answer.blob()), this.#longestSide);
      this.#makeRoom(url, picture.width * picture.height * BYTES_A_PIXEL);
      return picture;
    } catch (problem) {
      this.#pictures.delete(url);
      throw problem;
    }
  }

  #makeRoom(url: string, bytes: number): void {
    const loaded = this.#pictures.get(url);
    if (loaded) loaded.bytes = bytes;
    let held = [...this.#pictures.values()].reduce((sum, picture) => sum + picture.bytes, 0);
    for (const [old, { bytes: freed }] of this.#pictures) {
      if (held <= MOST_BYTES) return;
      if (old === url || freed === 0) continue;
      this.#pictures.delete(old);
      held -= freed;
    }
  }
}

async function smaller(picture: ImageBitmap, longestSide: number): Promise<ImageBitmap> {
  const scale = longestSide / Math.max(picture.width, picture.height);
  if (scale >= 1) return picture;
  const size = { resizeWidth: Math.round(picture.width * scale) || 1, resizeHeight: Math.round(picture.height * scale) || 1 };
  const reduced = await createImageBitmap(picture, { ...size, resizeQuality: 'high' });
  picture.close();
  return reduced;
}
