/*
 * Draws pictures in two ways. A slide's picture is fitted into its box and cut off at the edges,
 * in slide coordinates that `onSlide` sets up. A picture placed by hand is cropped, turned and
 * faded, and its place is converted to canvas pixels here.
 */
import type { PictureTransform } from '../../shared/outputs/pictureTransforms.ts';
import { CANVAS, radians, type Size } from '../../shared/outputs/placePicture.ts';
import type { SlideFrame } from '../../shared/outputs/slideFrame.ts';
import type { DrawnElement } from '../../shared/show/drawnSlides.ts';
import { fitInto } from './fitInto.ts';
import { onSlide } from './onSlide.ts';
import type { Pen } from './Pen.ts';

type ImageElement = Extract<DrawnElement, { type: 'image' }>;

/** Inside its box; nothing without a picture. */
export function drawImage(
  pen: Pen,
  { box, fit }: Pick<ImageElement, 'box' | 'fit'>,
  frame: SlideFrame,
  picture: ImageBitmap | undefined,
): void {
  if (!picture?.width || !picture.height) return;
  const { x, y, w, h } = fitInto(picture, box, fit);
  onSlide(pen, frame, () => {
    pen.imageSmoothingQuality = 'high';
    pen.beginPath();
    pen.rect(box.x, box.y, box.w, box.h);
    // With `cover`, a picture of 200 × 100 in a box of 100 × 100 sticks out by 50 on the left and
    // right; the clip cuts that off.
    pen.clip();
    pen.drawImage(picture, x, y, w, h);
  });
}

/** A picture that was placed by hand, on a canvas of `width` × `height` that shows the whole slide. `natural` is the picture's own size. */
export function drawTransformed(
  pen: Pen,
  picture: CanvasImageSource,
  natural: Size,
  { x, y, w, h, crop, rotation, opacity }: PictureTransform,
  width: number,
  height: number,
): void {
  pen.save();
  pen.globalAlpha *= opacity;
  pen.imageSmoothingEnabled = true;
  pen.imageSmoothingQuality = 'high';
  const [across, down] = [width / CANVAS.w, height / CANVAS.h];
  // The origin moves to the middle of the picture, so that it turns about its own centre. The pen
  // itself is not scaled: unequal factors would skew a turned picture.
  pen.translate((x + w / 2) * across, (y + h / 2) * down);
  pen.rotate(radians(rotation));
  // The crop is in shares of the picture: 0.25 of a width of 800 starts at pixel 200.
  const source = [crop.x * natural.w, crop.y * natural.h, crop.w * natural.w, crop.h * natural.h] as const;
  pen.drawImage(picture, ...source, (-w / 2) * across, (-h / 2) * down, w * across, h * down);
  pen.restore();
}
