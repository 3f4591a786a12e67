import { FlatSurface } from './FlatSurface.ts';
import { GpuSurface } from './GpuSurface.ts';
import type { Surface } from './Surface.ts';

interface Opened {
  surface: Surface;
  renderer: 'webgl2' | 'canvas2d';
  /** Why the graphics card is not used; null when it is. */
  reason: string | null;
}

/** Drawing on the graphics card; where there is none, the plain way is several times faster than a card that is only played by the processor. */
export function openSurface(canvas: OffscreenCanvas, canvas2d: boolean): Opened {
  const reason = canvas2d ? 'asked for' : whyNoCard();
  const gl =
    reason === null && canvas.getContext('webgl2', { alpha: true, antialias: false, premultipliedAlpha: true, desynchronized: true });
  if (gl) return { surface: new GpuSurface(gl), renderer: 'webgl2', reason: null };
  const pen = canvas.getContext('2d', { alpha: true, desynchronized: true });
  if (!pen) throw new Error('This screen can draw neither with WebGL2 nor with a 2D canvas');
  return { surface: new FlatSurface(pen), renderer: 'canvas2d', reason: reason ?? NO_WEBGL };
}

const NO_WEBGL = 'WebGL2 is not available';
const PLAYED_CARDS = /swiftshader|llvmpipe|softpipe|software|basic render/i;

/** Asked of another canvas: one that has drawn in one way can never draw in another. */
function whyNoCard(): string | null {
  const gl = new OffscreenCanvas(1, 1).getContext('webgl2');
  if (!gl) return NO_WEBGL;
  const about = gl.getExtension('WEBGL_debug_renderer_info');
  const card = String(about && gl.getParameter(about.UNMASKED_RENDERER_WEBGL));
  gl.getExtension('WEBGL_lose_context')?.loseContext();
  return PLAYED_CARDS.test(card) ? 'there is no graphics card' : null;
}
