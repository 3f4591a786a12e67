import type { Rect, Surface, Texture } from './Surface.ts';

/** Without a graphics card. */
export class FlatSurface implements Surface {
  readonly #pen: OffscreenCanvasRenderingContext2D;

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
  }

  clear(): void {
    this.#pen.clearRect(0, 0, this.width, this.height);
  }

  addUp(on: boolean): void {
    this.#pen.globalCompositeOperation = on ? 'lighter' : 'source-over';
  }

  keep(bitmap: ImageBitmap): Texture {
    return {
      width: bitmap.width,
      height: bitmap.height,
      draw: ({ x, y, w, h }, opacity) => {
        this.#pen.globalAlpha = opacity;
        this.#pen.drawImage(bitmap, x, y, w, h);
      },
      free: () => bitmap.close(),
    };
  }

  fill(color: readonly [number, number, number], { x, y, w, h }: Rect, opacity: number): void {
    this.#pen.globalAlpha = opacity;
    this.#pen.fillStyle = `rgb(${color.map((part) => Math.round(part * 255)).join()})`;
    this.#pen.fillRect(x, y, w, h);
  }
}
