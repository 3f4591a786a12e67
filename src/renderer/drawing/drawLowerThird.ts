/*
 * Works out the box of a name strap from its text and style, then paints it: band, accent bar,
 * title and subtitle. Measuring needs only a ruler, so the box can be had without drawing. Sizes
 * follow the canvas height, while the place and the greatest width are shares of the canvas.
 */
import { DEFAULT_LOWER_THIRD_STYLE, type LowerThirdStyle } from '../../shared/library/lowerThirds.ts';
import { castShadow } from './castShadow.ts';
import type { Pen, Ruler } from './Pen.ts';
import { SANS } from './plainWords.ts';
import { directionOf } from './textStyle.ts';

const TITLE_WEIGHT = 700;
const SUBTITLE_WEIGHT = 500;

/** A name strap on a canvas, in its pixels. */
interface LowerThirdBox {
  x: number;
  y: number;
  w: number;
  h: number;
  /** A hundredth of the canvas height. */
  u: number;
  title: string;
  /** May be empty. */
  subtitle: string;
  titleSize: number;
  subSize: number;
}

/** The pen keeps the font with which this measures. */
export function lowerThirdBox(pen: Ruler, text: string, style: LowerThirdStyle, width: number, height: number): LowerThirdBox {
  // The first line is the title; all others are joined by spaces into one subtitle.
  const [title = '', ...more] = text.split(/\r?\n/);
  const subtitle = more.join(' ');
  const u = height / 100;
  const titleSize = u * style.size;
  const subSize = (titleSize * 3) / 4.6;

  const widest = Math.max(widthOf(pen, title, TITLE_WEIGHT, titleSize), widthOf(pen, subtitle, SUBTITLE_WEIGHT, subSize));
  // The 6 `u` are 3 on each side, the same inset at which the words are written.
  const w = Math.min(width * style.width, widest + 6 * u);
  const h = 1.25 * titleSize + (subtitle ? 1.4 * subSize : 0) + 2.4 * u;
  const left = width * style.x - { left: 0, center: w / 2, right: w }[style.align];
  // `style.x` is the left edge, middle or right edge, by alignment. On a canvas of 1600, a strap
  // 129 wide at 0.94 would start at 1504 and is moved back to 1471.
  const x = Math.max(0, Math.min(left, width - w));
  // `style.y` marks the lower edge, so the strap grows upwards with a subtitle. At 0.05 of 1000,
  // one that is 81.5 high would start at -31.5 and is held at 0.
  const y = Math.max(0, Math.min(height * style.y - h, height - h));
  return { x, y, w, h, u, title, subtitle, titleSize, subSize };
}

/** The font must be there. */
export function drawLowerThird(
  pen: Pen,
  text: string,
  style: LowerThirdStyle = DEFAULT_LOWER_THIRD_STYLE,
  width: number,
  height: number,
): void {
  // Saved before measuring, because that already changes the font and letter spacing.
  pen.save();
  const { x, y, w, h, u, title, subtitle, titleSize, subSize } = lowerThirdBox(pen, text, style, width, height);
  if (style.opacity > 0) {
    pen.fillStyle = rgba(style.background, style.opacity);
    pen.beginPath();
    pen.roundRect(x, y, w, h, 0.8 * u);
    pen.fill();
  }
  if (style.accent) {
    const colors = pen.createLinearGradient(0, y, 0, y + h);
    colors.addColorStop(0, '#8b5cf6');
    colors.addColorStop(0.55, '#f06292');
    colors.addColorStop(1, '#f5b454');
    pen.fillStyle = colors;
    pen.fillRect(style.align === 'right' ? x + w - 0.7 * u : x, y, 0.7 * u, h);
  }
  // Without a dark band behind them the words need a shadow.
  if (style.opacity < 0.35) {
    // Set after the band and the bar are filled, so that only the words cast it.
    castShadow(pen, { color: 'rgba(0, 0, 0, 0.8)', blur: 0.18 * titleSize, offsetX: 0, offsetY: 0.05 * titleSize });
  }
  const inside = { left: x + 3 * u, center: x + w / 2, right: x + w - 3 * u }[style.align];
  pen.direction = directionOf(text);
  pen.textAlign = style.align;
  pen.textBaseline = 'alphabetic';
  pen.fillStyle = style.text;
  pen.font = `${TITLE_WEIGHT} ${titleSize}px ${SANS}`;
  // The last argument squeezes a title that is too long. It matters only where `style.width` has
  // capped the box; otherwise the words need no more than `w` less 6 `u`.
  pen.fillText(title, inside, y + 1.2 * u + titleSize, w - 4.5 * u);
  pen.fillStyle = style.subText;
  pen.font = `${SUBTITLE_WEIGHT} ${subSize}px ${SANS}`;
  pen.fillText(subtitle, inside, y + 1.2 * u + 1.25 * titleSize + subSize, w - 4.5 * u);
  pen.restore();
}

function widthOf(pen: Ruler, text: string, weight: number, size: number): number {
  pen.font = `${weight} ${size}px ${SANS}`;
  // Spacing left over from earlier text would widen the result.
  pen.letterSpacing = '0px';
  return pen.measureText(text).width;
}

/** Of a colour as `#rrggbb`. */
export function rgba(color: string, alpha: number): string {
  const part = (from: number) => Number.parseInt(color.slice(from, from + 2), 16);
  return `rgba(${part(1)}, ${part(3)}, ${part(5)}, ${alpha})`;
}
