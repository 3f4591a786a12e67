import type { SlideFrame } from '../../shared/outputs/slideFrame.ts';
import type { DrawnElement } from '../../shared/show/drawnSlides.ts';
import { castShadow } from './castShadow.ts';
import { layoutText } from './layoutText.ts';
import { onSlide } from './onSlide.ts';
import type { Pen } from './Pen.ts';
import { directionOf, fontFor } from './textStyle.ts';

type TextElement = Extract<DrawnElement, { type: 'text' }>;

/** Farther than any canvas is wide, in its pixels. */
const OUT_OF_SIGHT = 20_000;

/**
 * All shadows and outlines lie under all letters, because lines may stand so close that those of one reach into the next. A text that shrinks
 * is drawn at its full size and made smaller as a whole: a font of yet another size is slow.
 */
export function drawText(pen: Pen, { text, style, box }: Pick<TextElement, 'text' | 'style' | 'box'>, frame: SlideFrame): void {
  onSlide(pen, frame, () => {
    const { size, lines } = layoutText(pen, text, style, box);
    const { align, valign, outline, shadow, fontSize } = style;
    const spare = box.h - lines.length * size * style.lineHeight;
    const shrunk = size / fontSize;
    // Pixels of the canvas to one of the slide.
    const scale = pen.getTransform().a;
    pen.translate(
      box.x + { left: 0, center: box.w / 2, right: box.w }[align],
      box.y + { top: 0, middle: spare / 2, bottom: spare }[valign],
    );
    pen.scale(shrunk, shrunk);
    const pixel = 1 / (scale * shrunk);
    const placed = lines.map((line, i) => ({ line, y: fontSize * style.lineHeight * (i + 0.5) }));

    pen.font = fontFor(style, fontSize);
    pen.letterSpacing = `${(style.letterSpacing ?? 0) / shrunk}px`;
    pen.direction = directionOf(text);
    pen.textAlign = align;
    pen.textBaseline = 'middle';
    pen.fillStyle = style.color;

    if (outline && outline.width > 0) {
      if (shadow) castShadow(pen, shadow, scale);
      pen.strokeStyle = outline.color;
      // The letters cover the inner half.
      pen.lineWidth = (outline.width * 2) / shrunk;
      pen.lineJoin = 'round';
      for (const { line, y } of placed) pen.strokeText(line, 0, y);
    } else if (shadow) {
      // The letters themselves are drawn where nobody sees them.
      castShadow(pen, shadow, scale, OUT_OF_SIGHT);
      for (const { line, y } of placed) pen.fillText(line, -OUT_OF_SIGHT * pixel, y);
    }
    pen.shadowColor = 'transparent';
    for (const { line, y } of placed) {
      pen.fillText(line, 0, y);
      if (!style.underline || !line) continue;
      const { width } = pen.measureText(line);
      const left = { left: 0, center: -width / 2, right: -width }[align];
      pen.fillRect(left, y + fontSize * 0.42, width, Math.max(pixel, fontSize * 0.06));
    }
  });
}
