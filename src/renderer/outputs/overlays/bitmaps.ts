import { SANS as OWN_SANS } from '../../../shared/library/themes.ts';
import { fontLoaded } from '../drawing/fonts.ts';
import type { Pen } from '../drawing/Pen.ts';

export const SANS = `"${OWN_SANS}", "Inter Tight", system-ui, sans-serif`;
export const DISPLAY = '"Fraunces Variable", Fraunces, Georgia, serif';
export const INK = '#ffffff';

/** Of messages. */
export const BAND = { color: 'rgba(245, 180, 84, 0.95)', ink: '#06050d' };

/** What all plain words are written in. */
export const wordFont = (size: number): string => `600 ${size}px ${SANS}`;

/** The words can be measured and drawn. */
export const fontsReady = (text: string): Promise<unknown> =>
  Promise.all([fontLoaded(wordFont(48), text), fontLoaded(`500 48px ${DISPLAY}`, text)]);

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
