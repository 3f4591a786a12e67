import { roundTo } from '../../../shared/library/cleaning.ts';
import type { TemplateBox } from '../../../shared/library/templates.ts';
import { child, numAttr, type XmlNode } from '../xml.ts';

/** From the coordinates inside nested groups to those of the slide, in EMU. */
export interface Transform {
  sx: number;
  sy: number;
  tx: number;
  ty: number;
}

/** How a slide of PowerPoint stands in the middle of one of 1920 × 1080 pixels. */
export interface SlidePlace {
  /** In EMU. */
  slideW: number;
  slideH: number;
  /** Pixels to one EMU. */
  scale: number;
  offsetX: number;
  offsetY: number;
}

export const IDENTITY: Transform = { sx: 1, sy: 1, tx: 0, ty: 0 };

/** Ten by seven and a half inches, in EMU. */
const [DEFAULT_SLIDE_W, DEFAULT_SLIDE_H] = [9_144_000, 6_858_000];
const FULL_TURN = 21_600_000;

export function placeSlide(size: XmlNode | null): SlidePlace {
  const slideW = positive(numAttr(size, 'cx')) ?? DEFAULT_SLIDE_W;
  const slideH = positive(numAttr(size, 'cy')) ?? DEFAULT_SLIDE_H;
  const scale = Math.min(1920 / slideW, 1080 / slideH);
  return { slideW, slideH, scale, offsetX: (1920 - slideW * scale) / 2, offsetY: (1080 - slideH * scale) / 2 };
}

const positive = (value: number | null): number | null => (value !== null && value > 0 ? value : null);

/** `xfrm` is where a shape stands. Null when it does not say so, and for what is entirely beside the slide. */
export function place(xfrm: XmlNode | null, { sx, sy, tx, ty }: Transform, slide: SlidePlace): TemplateBox | null {
  const [off, ext] = [child(xfrm, 'a:off'), child(xfrm, 'a:ext')];
  if (!off || !ext) return null;
  const [x, y] = [sx * number(off, 'x') + tx, sy * number(off, 'y') + ty];
  const [w, h] = [sx * number(ext, 'cx'), sy * number(ext, 'cy')];
  if (x > slide.slideW || y > slide.slideH || x + w < 0 || y + h < 0) return null;
  return roundBox({
    x: slide.offsetX + x * slide.scale,
    y: slide.offsetY + y * slide.scale,
    w: w * slide.scale,
    h: h * slide.scale,
  });
}

/** For what stands in a group, whose own coordinates are stretched to its place. */
export function insideGroup(xfrm: XmlNode | null, outer: Transform): Transform {
  if (!xfrm) return outer;
  const [off, ext, chOff, chExt] = ['a:off', 'a:ext', 'a:chOff', 'a:chExt'].map((name) => child(xfrm, name));
  const stretch = (side: string) => {
    const inner = number(chExt, side);
    return inner > 0 ? (numAttr(ext ?? null, side) ?? inner) / inner : 1;
  };
  const [sx, sy] = [stretch('cx'), stretch('cy')];
  const [tx, ty] = [number(off, 'x') - number(chOff, 'x') * sx, number(off, 'y') - number(chOff, 'y') * sy];
  return { sx: outer.sx * sx, sy: outer.sy * sy, tx: outer.sx * tx + outer.tx, ty: outer.sy * ty + outer.ty };
}

export const isRotated = (xfrm: XmlNode | null): boolean => number(xfrm, 'rot') % FULL_TURN !== 0;

export const roundBox = ({ x, y, w, h }: TemplateBox): TemplateBox => ({
  x: roundTo(x, 2),
  y: roundTo(y, 2),
  w: roundTo(w, 2),
  h: roundTo(h, 2),
});

const number = (node: XmlNode | null | undefined, name: string): number => numAttr(node ?? null, name) ?? 0;
