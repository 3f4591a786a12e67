import { NO_ANIMATION } from '../library/slideDocs.ts';
import type { TemplateBox } from '../library/templates.ts';
import type { TextStyle } from '../library/textStyles.ts';
import type { ThemeDef } from '../library/themes.ts';
import type { DrawnElement, DrawnSlide } from './drawnSlides.ts';
import { SLIDE_HEIGHT, SLIDE_WIDTH } from './slideCanvas.ts';

/** Between the words and the footer, in pixels of the slide. */
export const FOOTER_GAP = 16;
/** Between two translations: one under the other, or side by side. */
const GAP_ABOVE = SLIDE_HEIGHT * 0.02;
const GAP_BESIDE = SLIDE_WIDTH * 0.03;
/** Two translations side by side are never larger. */
const LARGEST_BESIDE = 72;

/** What the theme's margins leave of the slide. */
export function safeBox({ safeArea: { top, right, bottom, left } }: ThemeDef): TemplateBox {
  const x = (SLIDE_WIDTH * left) / 100;
  const y = (SLIDE_HEIGHT * top) / 100;
  return { x, y, w: SLIDE_WIDTH - x - (SLIDE_WIDTH * right) / 100, h: SLIDE_HEIGHT - y - (SLIDE_HEIGHT * bottom) / 100 };
}

export const element = (id: string, box: TemplateBox, text: string, style: TextStyle): DrawnElement => ({
  id,
  type: 'text',
  box,
  animation: NO_ANIMATION,
  text,
  style,
});

/** A footer may take two lines. */
export const footerHeight = ({ footer }: ThemeDef): number => footer.fontSize * footer.lineHeight * 2;

export function textSlide(theme: ThemeDef, text: string, footer: string | null): DrawnSlide {
  const { room, below } = withFooter(theme, footer);
  return { elements: [element('body', room, text, theme.text), ...below], transition: theme.transition };
}

/** The words, and under them the same in a second language. */
export function translatedSlide(theme: ThemeDef, text: string, translation: string, footer: string | null): DrawnSlide {
  const { room, below } = withFooter(theme, footer);
  const top = (room.h - GAP_ABOVE) * 0.58;
  const under = { ...room, y: room.y + top + GAP_ABOVE, h: room.h - top - GAP_ABOVE };
  const style: TextStyle = { ...theme.text, autoFit: true, valign: 'bottom' };
  const smaller: TextStyle = { ...style, fontSize: Math.round(style.fontSize * 0.72), italic: true, bold: false, valign: 'top' };
  return {
    elements: [element('body', { ...room, h: top }, text, style), element('translation', under, translation, smaller), ...below],
    transition: theme.transition,
  };
}

export function sideBySideSlide(theme: ThemeDef, left: string, right: string, footer: string): DrawnSlide {
  const { room, below } = withFooter(theme, footer);
  const half = { ...room, w: (room.w - GAP_BESIDE) / 2 };
  const style = { ...theme.text, fontSize: Math.min(theme.text.fontSize, LARGEST_BESIDE), autoFit: true };
  return {
    elements: [element('left', half, left, style), element('right', { ...half, x: room.x + half.w + GAP_BESIDE }, right, style), ...below],
    transition: theme.transition,
  };
}

/** Lays a theme's picture under everything that is on the slide. */
export function withGraphic(slide: DrawnSlide, graphicUrl: string | null): DrawnSlide {
  if (!graphicUrl) return slide;
  const box = { x: 0, y: 0, w: SLIDE_WIDTH, h: SLIDE_HEIGHT };
  const graphic: DrawnElement = { id: 'graphic', type: 'image', box, animation: NO_ANIMATION, mediaUrl: graphicUrl, fit: 'contain' };
  return { ...slide, elements: [graphic, ...slide.elements] };
}

/** The room that a footer leaves for the words, and the footer itself. */
function withFooter(theme: ThemeDef, footer: string | null): { room: TemplateBox; below: DrawnElement[] } {
  const safe = safeBox(theme);
  if (!footer) return { room: safe, below: [] };
  const h = footerHeight(theme);
  const { show: _, ...style } = theme.footer;
  return {
    room: { ...safe, h: safe.h - h - FOOTER_GAP },
    below: [element('footer', { ...safe, y: safe.y + safe.h - h, h }, footer, style)],
  };
}
