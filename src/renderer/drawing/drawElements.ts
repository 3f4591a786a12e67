import type { SlideFrame } from '../../shared/outputs/slideFrame.ts';
import type { DrawnElement } from '../../shared/show/drawnSlides.ts';
import { drawImage } from './drawImage.ts';
import { drawShape } from './drawShape.ts';
import { drawText } from './drawText.ts';
import type { Pictures } from './loadImages.ts';
import type { Pen } from './Pen.ts';

/**
 * Draws a slide, its lowest element first. It never waits: `fontsFor` and `loadImages` must have been through the same elements; a picture
 * that could not be had leaves its place empty.
 */
export function drawElements(pen: Pen, elements: readonly DrawnElement[], frame: SlideFrame, pictures: Pictures): void {
  for (const element of elements) {
    if (element.type === 'text') drawText(pen, element, frame);
    if (element.type === 'shape') drawShape(pen, element, frame);
    if (element.type === 'image') drawImage(pen, element, frame, pictures.get(element.mediaUrl));
  }
}
