/*
 * Paints one text element onto a slide, line by line. layoutText settles the letter size and the
 * line breaks for the box; the style's two alignments then turn the box into one anchor x and the
 * top of the first line. Each line is painted from back to front: outline, letters, underline,
 * with a shadow under the first of them only.
 */
import type { Shadow } from '../../../shared/library/themes.ts';
import type { SlideFrame } from '../../../shared/outputs/slideFrame.ts';
import type { DrawnElement } from '../../../shared/show/drawnSlides.ts';
import { layoutText } from './layoutText.ts';
import { onSlide } from './onSlide.ts';
import type { Pen } from './Pen.ts';
import { fontFor } from './textStyle.ts';

type TextElement = Extract<DrawnElement, { type: 'text' }>;

export function drawText(pen: Pen, { text, style, box }: Pick<TextElement, 'text' | 'style' | 'box'>, frame: SlideFrame): void {
  onSlide(pen, frame, () => {
    const { size, lines } = layoutText(pen, text, style, box);
    const { align, valign, outline, shadow, color } = style;
    const lineHeight = size * style.lineHeight;
    // Negative when the lines are higher than the box. With y 100, h 200 and two lines of 50,
    // spare is 100, so top is 100, 150 or 200.
    const spare = box.h - lines.length * lineHeight;
    const top = box.y + { top: 0, middle: spare / 2, bottom: spare }[valign];
    const x = box.x + { left: 0, center: box.w / 2, right: box.w }[align];

    pen.font = fontFor(style, size);
    pen.letterSpacing = `${style.letterSpacing ?? 0}px`;
    pen.textAlign = align;
    pen.textBaseline = 'middle';
    pen.lineJoin = 'round';
    pen.fillStyle = color;
    for (const [i, line] of lines.entries()) {
      // The middle of the line, to match the baseline set above.
      const y = top + lineHeight * (i + 0.5);
      if (shadow) castShadow(pen, shadow, frame.scale);
      if (outline && outline.width > 0) {
        pen.strokeStyle = outline.color;
        // The letters cover the inner half.
        pen.lineWidth = outline.width * 2;
        pen.strokeText(line, x, y);
        // The outline has cast the shadow already; the letters would cast another onto it.
        pen.shadowColor = 'transparent';
      }
      pen.fillText(line, x, y);
      pen.shadowColor = 'transparent';
      if (style.underline && line) {
        const width = pen.measureText(line).width;
        const left = x - { left: 0, center: width / 2, right: width }[align];
        // Never thinner than 1 / scale: size 40 at scale 0.25 gives 4, not 2.4.
        pen.fillRect(left, y + size * 0.42, width, Math.max(1 / frame.scale, size * 0.06));
      }
    }
  });
}

/**
 * A canvas does not apply its transform to shadows, so blur and offsets are scaled here: a blur of
 * 8 at scale 0.5 becomes 4.
 */
function castShadow(pen: Pen, { color, blur, offsetX, offsetY }: Shadow, scale: number): void {
  pen.shadowColor = color;
  pen.shadowBlur = blur * scale;
  pen.shadowOffsetX = offsetX * scale;
  pen.shadowOffsetY = offsetY * scale;
}
