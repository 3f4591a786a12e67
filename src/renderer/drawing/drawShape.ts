/*
 * Draws a rectangle, an ellipse or a line of a slide. The outline becomes the pen's current path,
 * which is then filled and stroked, so nothing may begin another path in between. Lines are never
 * filled, only stroked.
 */
import type { TemplateBox, TemplatePanel } from '../../shared/library/templates.ts';
import { radians } from '../../shared/outputs/placePicture.ts';
import type { SlideFrame } from '../../shared/outputs/slideFrame.ts';
import type { DrawnElement } from '../../shared/show/drawnSlides.ts';
import { onSlide } from './onSlide.ts';
import type { Pen } from './Pen.ts';

type ShapeElement = Extract<DrawnElement, { type: 'shape' }>;

/** A line this thin is drawn along its box, any other from corner to corner. */
const THIN = 6;
const USUAL_LINE_WIDTH = 4;

export function drawShape(pen: Pen, element: ShapeElement, frame: SlideFrame): void {
  const { shape, box, fill, stroke, strokeWidth, gradient, opacity = 1 } = element;
  const isLine = shape === 'line';
  onSlide(pen, frame, () => {
    // Multiplied, so that an opacity already set on the pen still counts. The limits matter
    // because a canvas ignores an alpha outside 0 to 1.
    pen.globalAlpha *= Math.min(1, Math.max(0, opacity));
    outlineShape(pen, element);
    if (!isLine && (gradient || fill)) {
      pen.fillStyle = gradient ? gradientFill(pen, gradient, box) : (fill ?? '');
      pen.fill();
    }
    // A line without a stroke colour takes its fill colour, and with a width of 0 it still gets
    // the usual one. Other shapes then have no outline.
    const color = stroke ?? (isLine ? fill : null);
    if (color && (strokeWidth > 0 || isLine)) {
      pen.strokeStyle = color;
      // Never thinner than a pixel of the canvas.
      pen.lineWidth = Math.max(1 / frame.scale, strokeWidth || USUAL_LINE_WIDTH);
      pen.stroke();
    }
  });
}

function outlineShape(pen: Pen, { shape, box: { x, y, w, h }, radius }: ShapeElement): void {
  pen.beginPath();
  if (shape === 'ellipse') {
    pen.ellipse(x + w / 2, y + h / 2, w / 2, h / 2, 0, 0, 2 * Math.PI);
  } else if (shape === 'rect') {
    // No more than half the shorter side: a radius of 50 in a box of 100 × 20 becomes 10.
    pen.roundRect(x, y, w, h, Math.min(radius, w / 2, h / 2));
  } else if (h <= THIN) {
    pen.moveTo(x, y + h / 2);
    pen.lineTo(x + w, y + h / 2);
  } else if (w <= THIN) {
    pen.moveTo(x + w / 2, y);
    pen.lineTo(x + w / 2, y + h);
  } else {
    pen.moveTo(x, y);
    pen.lineTo(x + w, y + h);
  }
}

/** Across the whole box at its angle: 0 runs to the right, 90 down. */
export function gradientFill(pen: Pen, { from, to, angle }: NonNullable<TemplatePanel['gradient']>, box: TemplateBox): CanvasGradient {
  const [dx, dy] = [Math.cos(radians(angle)), Math.sin(radians(angle))];
  // Half the box's extent along the angle, so that the end colours fall on its outermost corners.
  // A box of 200 × 100 gives 100 at 0°, 50 at 90° and about 106 at 45°.
  const half = (Math.abs(box.w * dx) + Math.abs(box.h * dy)) / 2;
  const [x, y] = [box.x + box.w / 2, box.y + box.h / 2];
  const gradient = pen.createLinearGradient(x - dx * half, y - dy * half, x + dx * half, y + dy * half);
  gradient.addColorStop(0, from);
  gradient.addColorStop(1, to);
  return gradient;
}
