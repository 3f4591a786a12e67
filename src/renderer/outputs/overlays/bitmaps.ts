import type { Pen } from '../../drawing/Pen.ts';

/** In pixels. */
export interface Screen {
  width: number;
  height: number;
}

/** Kept: to make one as large as a screen can take longer than many frames. */
let canvas: OffscreenCanvas | undefined;

/** Transparent where nothing is drawn. */
export function bitmapOf({ width, height }: Screen, draw: (pen: Pen) => void): Promise<ImageBitmap> {
  canvas ??= new OffscreenCanvas(width, height);
  const pen = canvas.getContext('2d');
  if (!pen) throw new Error('This page cannot draw');
  if (canvas.width !== width || canvas.height !== height) Object.assign(canvas, { width, height });
  pen.reset();
  draw(pen);
  return createImageBitmap(canvas);
}
