import { type Handle, type Size, sideOf } from '../../../shared/outputs/placePicture.ts';
import type { Box } from '../canvasKeys.ts';

/** By a handle that was dragged so far. The edges opposite to it stay where they are; no side gets shorter than that of `least`. */
export function resizeBox({ x, y, w, h }: Box, handle: Handle, { dx, dy }: { dx: number; dy: number }, least: Size): Box {
  const side = sideOf(handle);
  const width = side.x === 0 ? w : Math.max(least.w, w + side.x * dx);
  const height = side.y === 0 ? h : Math.max(least.h, h + side.y * dy);
  return { x: side.x < 0 ? x + w - width : x, y: side.y < 0 ? y + h - height : y, w: width, h: height };
}
