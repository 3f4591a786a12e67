/*
 * Builds the elements that an operator adds to a slide, with their first look and place, and
 * changes how an element enters. Text, shapes and pictures get their id, box and animation from
 * one helper, which centres the box by aligning it along one axis and then along the other. Each
 * builder then spreads its own fields over that. Nothing is kept between calls, and boxes are
 * copied, not changed in place.
 */
import type { PlainKey } from '../../../i18n/keys.ts';
import type { MediaItem } from '../../../shared/library/media.ts';
import { type ElementAnimation, NO_ANIMATION, type SlideElement } from '../../../shared/library/slideDocs.ts';
import type { Shadow } from '../../../shared/library/textStyles.ts';
import { type Alignment, CANVAS } from '../../../shared/outputs/placePicture.ts';
import type { Box } from '../../kit/canvasKeys.ts';
import { uid } from '../../kit/texts.ts';
import { TEXT_STYLE } from './elements.ts';

type ShapeElement = Extract<SlideElement, { type: 'shape' }>;

/**
 * The size is kept apart from the look because an element holds its size in its box, not among its
 * own fields.
 */
interface NewShape extends Pick<ShapeElement, 'fill' | 'stroke' | 'strokeWidth' | 'radius'> {
  size: readonly [w: number, h: number];
}

export const NEW_FILL = '#8b5cf6';
export const NEW_SHADOW: Shadow = { color: '#000000b3', blur: 14, offsetX: 0, offsetY: 4 };

const SHAPES: Record<ShapeElement['shape'], NewShape> = {
  rect: { size: [600, 340], fill: NEW_FILL, stroke: null, strokeWidth: 0, radius: 24 },
  ellipse: { size: [400, 400], fill: '#f06292', stroke: null, strokeWidth: 0, radius: 0 },
  line: { size: [900, 4], fill: '#ffffff', stroke: '#ffffff', strokeWidth: 6, radius: 0 },
};

export const newText = (text: string, fontFamily = TEXT_STYLE.fontFamily): SlideElement => ({
  ...inTheMiddle(1400, 260),
  type: 'text',
  text,
  style: { ...TEXT_STYLE, fontFamily },
});

export function newShape(shape: ShapeElement['shape']): SlideElement {
  // Taking the size out here keeps it from ending up as a stray field of the element; it only
  // serves to make the box.
  const { size, ...look } = SHAPES[shape];
  return { ...inTheMiddle(...size), type: 'shape', shape, ...look };
}

/** In the proportions of the picture; one that has not been measured is taken for a wide one. */
export function newImage({ id: mediaId, width, height }: Pick<MediaItem, 'id' | 'width' | 'height'>): SlideElement {
  // A width or height of null or 0 leads to 16 / 9, so there is never a division by zero.
  const ratio = width && height ? width / height : 16 / 9;
  // The longer side is fixed and the other follows: a tall picture is 600 high, a wide or square
  // one 1100 wide. At 16 / 9 that gives 1100 by 618.75; a square one becomes 1100 by 1100.
  const common = ratio < 1 ? inTheMiddle(600 * ratio, 600) : inTheMiddle(1100, 1100 / ratio);
  return { ...common, type: 'image', mediaId, fit: 'contain' };
}

function inTheMiddle(w: number, h: number): Pick<SlideElement, 'id' | 'box' | 'animation'> {
  // The zeros are only there to make a whole box; each of the two alignments replaces one of them.
  const middle = { x: 0, y: 0, w, h };
  return { id: uid(), box: alignBox(alignBox(middle, 'hcenter'), 'vcenter'), animation: NO_ANIMATION };
}

/** To the slide. */
export function alignBox(box: Box, to: Alignment): Box {
  const { w, h } = box;
  switch (to) {
    case 'left':
      return { ...box, x: 0 };
    case 'hcenter':
      return { ...box, x: (CANVAS.w - w) / 2 };
    case 'right':
      return { ...box, x: CANVAS.w - w };
    case 'top':
      return { ...box, y: 0 };
    case 'vcenter':
      return { ...box, y: (CANVAS.h - h) / 2 };
    case 'bottom':
      return { ...box, y: CANVAS.h - h };
  }
}

/** How an element can enter its slide. */
export const ENTRANCES: readonly { value: ElementAnimation['type']; text: PlainKey }[] = [
  { value: 'none', text: 'slideEditor.animNone' },
  { value: 'fade', text: 'slideEditor.animFade' },
  { value: 'slide-up', text: 'slideEditor.animRise' },
  { value: 'slide-left', text: 'slideEditor.animSlide' },
  { value: 'scale', text: 'slideEditor.animZoom' },
];
/**
 * Stands in when the entrance before had a duration of 0, as after "none". A delay of 0 is an
 * ordinary value and is kept.
 */
const USUAL_MS = 600;

/** Another entrance keeps the times of the one before. */
export const withEntrance = ({ durationMs, delayMs }: ElementAnimation, type: ElementAnimation['type']): ElementAnimation =>
  type === 'none' ? NO_ANIMATION : { type, durationMs: durationMs || USUAL_MS, delayMs };
