import type { Shadow } from '../../shared/library/textStyles.ts';
import type { Pen } from './Pen.ts';

/** Under all that is drawn next. A pen measures shadows in pixels of the canvas, whatever its scale; `away` is in these too. */
export function castShadow(pen: Pen, { color, blur, offsetX, offsetY }: Shadow, scale = pen.getTransform().a, away = 0): void {
  pen.shadowColor = color;
  pen.shadowBlur = blur * scale;
  pen.shadowOffsetX = offsetX * scale + away;
  pen.shadowOffsetY = offsetY * scale;
}
