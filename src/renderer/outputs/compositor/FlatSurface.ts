/*
 * Draws on a 2D canvas context. Each bitmap is copied into a canvas of its own, from which the
 * returned texture draws until it is freed. Freed canvases of the screen's size go to a pool, and
 * the next bitmap of that size takes one from there.
 */
import type { Rect, Surface, Texture } from './Surface.ts';

/** Without a graphics card. */
export class FlatSurface implements Surface {
  readonly #pen: OffscreenCanvasRenderingContext2D;
  /** As large as the screen: to make one can take longer than many frames. */
  #spares: OffscreenCanvas[] = [];

  constructor(pen: OffscreenCanvasRenderingContext2D) {
    this.#pen = pen;
  }

  get width(): number {
    return this.#pen.canvas.width;
  }

  get height(): number {
    return this.#pen.canvas.height;
  }

  resize(width: number, height: number): void {
    Object.assign(this.#pen.canvas, { width, height });
    // Spares of the old size would no longer fit. Textures still in use keep their canvas, and
    // free() compares its size with the new one.
    this.#spares = [];
  }

  clear(): void {
    this.#pen.clearRect(0, 0, this.width, this.height);
  }

  addUp(on: boolean): void {
    this.#pen.globalCompositeOperation = on ? 'lighter' : 'source-over';
  }

  keep(bitmap: ImageBitmap): Texture {
    const { width, height } = bitmap;
    const fills = width === this.width && height === this.height;
    const canvas = (fills && this.#spares.pop()) || new OffscreenCanvas(width, height);
    const pen = canvas.getContext('2d');
    if (!pen) throw new Error('This page cannot draw');
    // A spare still holds its last picture; 'copy' replaces every pixel, so none of it shows
    // through transparent places.
    pen.globalCompositeOperation = 'copy';
    pen.drawImage(bitmap, 0, 0);
    bitmap.close();
    return {
      width,
      height,
      draw: ({ x, y, w, h }, opacity) => {
        this.#pen.globalAlpha = opacity;
        this.#pen.drawImage(canvas, x, y, w, h);
      },
      free: () => {
        if (canvas.width === this.width && canvas.height === this.height) this.#spares.push(canvas);
      },
    };
  }

  fill(color: readonly [number, number, number], { x, y, w, h }: Rect, opacity: number): void {
    this.#pen.globalAlpha = opacity;
    // CSS counts to 255: 0.5 becomes 128.
    this.#pen.fillStyle = `rgb(${color.map((part) => Math.round(part * 255)).join()})`;
    this.#pen.fillRect(x, y, w, h);
  }
}
