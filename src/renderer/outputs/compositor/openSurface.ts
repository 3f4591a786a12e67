import { FlatSurface } from './FlatSurface.ts';
import { GpuSurface } from './GpuSurface.ts';
import type { Surface } from './Surface.ts';

interface Opened {
  surface: Surface;
  /** Why the graphics card is not used although it was wanted; else null. */
  reason: string | null;
}

/** Drawing on the graphics card, or on a plain canvas when that was asked for or there is no other way. */
export function openSurface(canvas: OffscreenCanvas, canvas2d: boolean): Opened {
  const gl = !canvas2d && canvas.getContext('webgl2', { alpha: true, antialias: false, premultipliedAlpha: true, desynchronized: true });
  if (gl) return { surface: new GpuSurface(gl), reason: null };
  // Drawn on by this process alone: otherwise the browser keeps every picture that was ever drawn, a megabyte or two each.
  const pen = canvas.getContext('2d', { alpha: true, willReadFrequently: true });
  if (!pen) throw new Error('This screen can draw neither with WebGL2 nor with a 2D canvas');
  return { surface: new FlatSurface(pen), reason: canvas2d ? null : 'WebGL2 is not available' };
}
