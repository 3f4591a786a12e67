import { roundTo } from '../library/cleaning.ts';
import { SLIDE_HEIGHT, SLIDE_WIDTH } from '../show/slideCanvas.ts';
import { type SnapGuide, snap } from '../show/snap.ts';
import { MIN_CROP, MIN_FRAME, type PictureTransform } from './pictureTransforms.ts';

/** In pixels of the slide, or of a picture. */
export interface Size {
  w: number;
  h: number;
}

export const CANVAS: Size = { w: SLIDE_WIDTH, h: SLIDE_HEIGHT };

/** What the operator drags: a letter for each edge that moves. */
export const HANDLES = ['nw', 'n', 'ne', 'e', 'se', 's', 'sw', 'w'] as const;
export type Handle = (typeof HANDLES)[number];

export type Alignment = 'left' | 'hcenter' | 'right' | 'top' | 'vcenter' | 'bottom';

const FULL: PictureTransform['crop'] = { x: 0, y: 0, w: 1, h: 1 };
/** What stays when a picture is placed afresh. */
type Look = Pick<PictureTransform, 'rotation' | 'opacity' | 'lockAspect'>;
const PLAIN: Look = { rotation: 0, opacity: 1, lockAspect: true };

/** The whole picture inside the slide, or the whole slide covered by the middle of the picture. `natural` is the picture's own size. */
export function fitTransform(natural: Size, mode: 'fit' | 'fill', { rotation, opacity, lockAspect }: Look = PLAIN): PictureTransform {
  const look = { rotation, opacity, lockAspect };
  if (mode === 'fit') {
    const scale = Math.min(CANVAS.w / natural.w, CANVAS.h / natural.h);
    const [w, h] = [natural.w * scale, natural.h * scale];
    return { ...look, x: length((CANVAS.w - w) / 2), y: length((CANVAS.h - h) / 2), w: length(w), h: length(h), crop: FULL };
  }
  const wider = natural.w / natural.h / (CANVAS.w / CANVAS.h);
  const [w, h] = wider > 1 ? [1 / wider, 1] : [1, wider];
  return { ...look, x: 0, y: 0, ...CANVAS, crop: roundCrop({ x: (1 - w) / 2, y: (1 - h) / 2, w, h }) };
}

/** One pixel of the picture on one of the slide. */
export function originalSize({ w, h }: Size, { rotation, opacity, lockAspect }: Look = PLAIN): PictureTransform {
  return { x: length((CANVAS.w - w) / 2), y: length((CANVAS.h - h) / 2), w, h, crop: FULL, rotation, opacity, lockAspect };
}

/** Where a picture lies that nobody has placed yet. */
export const startingTransform = (natural: Size, fit: 'cover' | 'contain'): PictureTransform =>
  fitTransform(natural, fit === 'cover' ? 'fill' : 'fit');

export const moveBy = (t: PictureTransform, dx: number, dy: number): PictureTransform => ({
  ...t,
  x: length(t.x + dx),
  y: length(t.y + dy),
});

/** `dx` and `dy` are the pointer's way since the drag began, in pixels of the slide. The edges opposite to the handle stay where they are. */
export function resizeFrame(t: PictureTransform, handle: Handle, dx: number, dy: number, lockAspect = t.lockAspect): PictureTransform {
  const way = turned(dx, dy, -t.rotation);
  const side = sideOf(handle);
  const [w, h] = [t.w + side.x * way.x, t.h + side.y * way.y];
  const [wider, higher] = [w / t.w, h / t.h];
  const byWidth = side.y === 0 || (side.x !== 0 && Math.abs(wider - 1) >= Math.abs(higher - 1));
  const size = lockAspect ? scaled(t, byWidth ? wider : higher) : { w: Math.max(w, MIN_FRAME), h: Math.max(h, MIN_FRAME) };
  return reframed(t, size, (side.x * (size.w - t.w)) / 2, (side.y * (size.h - t.h)) / 2);
}

/** The picture stays where it is; its frame shows more or less of it. */
export function cropFrame(t: PictureTransform, handle: Handle, dx: number, dy: number): PictureTransform {
  const way = turned(dx, dy, -t.rotation);
  const [across, down] = [(way.x * t.crop.w) / t.w, (way.y * t.crop.h) / t.h];
  const side = sideOf(handle);
  let [left, top, right, bottom] = [t.crop.x, t.crop.y, t.crop.x + t.crop.w, t.crop.y + t.crop.h];
  if (side.x < 0) left = within(left + across, 0, right - MIN_CROP);
  if (side.x > 0) right = within(right + across, left + MIN_CROP, 1);
  if (side.y < 0) top = within(top + down, 0, bottom - MIN_CROP);
  if (side.y > 0) bottom = within(bottom + down, top + MIN_CROP, 1);
  return recropped(t, left, top, right, bottom);
}

/** Takes so much from each side, in fractions of the picture, which stays where it is. */
export function cropEdges(t: PictureTransform, cut: { left: number; top: number; right: number; bottom: number }): PictureTransform {
  const left = within(cut.left, 0, 1 - MIN_CROP);
  const top = within(cut.top, 0, 1 - MIN_CROP);
  return recropped(t, left, top, within(1 - cut.right, left + MIN_CROP, 1), within(1 - cut.bottom, top + MIN_CROP, 1));
}

/** About the middle. With a locked aspect the other side follows; of two given sides it follows the width. */
export function setSize(t: PictureTransform, { w, h }: Partial<Size>): PictureTransform {
  if (!t.lockAspect) return reframed(t, { w: Math.max(w ?? t.w, MIN_FRAME), h: Math.max(h ?? t.h, MIN_FRAME) }, 0, 0);
  return reframed(t, scaled(t, w === undefined ? (h ?? t.h) / t.h : w / t.w), 0, 0);
}

/** By what is seen: the bounds of the turned frame. */
export function align(t: PictureTransform, to: Alignment): PictureTransform {
  const { x, y, w, h } = bounds(t);
  switch (to) {
    case 'left':
      return moveBy(t, -x, 0);
    case 'hcenter':
      return moveBy(t, (CANVAS.w - w) / 2 - x, 0);
    case 'right':
      return moveBy(t, CANVAS.w - w - x, 0);
    case 'top':
      return moveBy(t, 0, -y);
    case 'vcenter':
      return moveBy(t, 0, (CANVAS.h - h) / 2 - y);
    case 'bottom':
      return moveBy(t, 0, CANVAS.h - h - y);
  }
}

/** Moves a picture that lies within `tolerance` of an edge or the middle of the slide onto it, by what is seen. */
export function snapMove(t: PictureTransform, tolerance: number): { t: PictureTransform; guides: SnapGuide[] } {
  const seen = bounds(t);
  const { box, guides } = snap(seen, [], tolerance);
  return { t: moveBy(t, box.x - seen.x, box.y - seen.y), guides };
}

/** The upright box around the turned frame. */
export function bounds({ x, y, w, h, rotation }: PictureTransform): PictureTransform['crop'] {
  const angle = radians(rotation);
  const [sin, cos] = [Math.abs(Math.sin(angle)), Math.abs(Math.cos(angle))];
  const [width, height] = [w * cos + h * sin, w * sin + h * cos];
  return { x: x + (w - width) / 2, y: y + (h - height) / 2, w: width, h: height };
}

/** For page elements: a frame that cuts off what is outside of it, and in it the whole picture, stretched. */
export function cssPlacement({ crop, rotation, opacity, ...frame }: PictureTransform) {
  return {
    frame: {
      ...cssBox(frame),
      transform: rotation ? `rotate(${rotation}deg)` : 'none',
      opacity: String(opacity),
    },
    picture: {
      left: percent(-crop.x / crop.w),
      top: percent(-crop.y / crop.h),
      width: percent(1 / crop.w),
      height: percent(1 / crop.h),
    },
  };
}

/** Where a box of the slide lies in an element that shows the slide, however large that is. */
export const cssBox = ({ x, y, w, h }: PictureTransform['crop']) => ({
  left: percent(x / CANVAS.w),
  top: percent(y / CANVAS.h),
  width: percent(w / CANVAS.w),
  height: percent(h / CANVAS.h),
});

/** Clockwise; the slide's y axis points down. */
export const radians = (degrees: number): number => (degrees * Math.PI) / 180;

/** A way along the edges of something that is turned, as one on the slide. */
export function turned(x: number, y: number, degrees: number): { x: number; y: number } {
  const [sin, cos] = [Math.sin(radians(degrees)), Math.cos(radians(degrees))];
  return { x: x * cos - y * sin, y: x * sin + y * cos };
}

/** Which edges move with a handle: -1 is left or top. */
export const sideOf = (handle: Handle) => ({
  x: Number(handle.includes('e')) - Number(handle.includes('w')),
  y: Number(handle.includes('s')) - Number(handle.includes('n')),
});

/** Both sides by the same factor, however small they become. */
function scaled({ w, h }: Size, by: number): Size {
  const scale = Math.max(by, MIN_FRAME / w, MIN_FRAME / h);
  return { w: w * scale, h: h * scale };
}

/** A frame of another size. Its middle moves by `dx` and `dy`, along the edges of the frame. */
function reframed(t: PictureTransform, { w, h }: Size, dx: number, dy: number): PictureTransform {
  const moved = turned(dx, dy, t.rotation);
  return { ...t, x: length(t.x + (t.w - w) / 2 + moved.x), y: length(t.y + (t.h - h) / 2 + moved.y), w: length(w), h: length(h) };
}

function recropped(t: PictureTransform, left: number, top: number, right: number, bottom: number): PictureTransform {
  const picture = { w: t.w / t.crop.w, h: t.h / t.crop.h };
  const crop = { x: left, y: top, w: right - left, h: bottom - top };
  const dx = (left + crop.w / 2 - t.crop.x - t.crop.w / 2) * picture.w;
  const dy = (top + crop.h / 2 - t.crop.y - t.crop.h / 2) * picture.h;
  return { ...reframed(t, { w: crop.w * picture.w, h: crop.h * picture.h }, dx, dy), crop: roundCrop(crop) };
}

const within = (value: number, min: number, max: number): number => Math.min(max, Math.max(min, value));

/** A picture without a size, one that has not been loaded, gives 0. */
const length = (value: number): number => roundTo(value, 2) || 0;
const fraction = (value: number): number => roundTo(value, 5) || 0;
const percent = (value: number): string => `${roundTo(value * 100, 4) || 0}%`;

const roundCrop = ({ x, y, w, h }: PictureTransform['crop']) => ({ x: fraction(x), y: fraction(y), w: fraction(w), h: fraction(h) });
