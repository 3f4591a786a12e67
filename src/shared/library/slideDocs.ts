import { cleanChoice, cleanColor, cleanLines, cleanList, cleanNumber, cleanText, isRecord, partOf } from './cleaning.ts';
import { cleanTextStyle } from './cleanTextStyle.ts';
import { cleanBackground } from './cleanTheme.ts';
import type { FieldStyle, TemplateBox, TemplateMotion, TemplatePanel } from './templates.ts';
import type { TextStyle } from './textStyles.ts';
import { type Background, DEFAULT_THEME_DEF } from './themes.ts';

/** How an element enters when its slide is shown. */
export interface ElementAnimation extends TemplateMotion {
  delayMs: number;
}

export const NO_ANIMATION: ElementAnimation = { type: 'none', durationMs: 0, delayMs: 0 };

/** Something on a slide of 1920 × 1080 pixels; it may stand partly off it. */
export type SlideElement = { id: string; box: TemplateBox; animation: ElementAnimation } & (
  | { type: 'text'; text: string; style: TextStyle & Partial<FieldStyle> }
  | ShapeElement
  | { type: 'image'; mediaId: string; fit: 'contain' | 'cover' }
);

interface ShapeElement {
  type: 'shape';
  shape: 'rect' | 'ellipse' | 'line';
  /** Null leaves it open. */
  fill: string | null;
  /** Null draws no line around it. */
  stroke: string | null;
  strokeWidth: number;
  radius: number;
  /** These two only on the panel of a template. */
  gradient?: NonNullable<TemplatePanel['gradient']>;
  opacity?: number;
}

/** A designed slide. */
export interface SlideDoc {
  id: string;
  /** The lowest first. */
  elements: SlideElement[];
  /** Null shows that of the theme. */
  background: Background | null;
  notes: string;
  /** A film that plays behind the slide. */
  videoMediaId: string | null;
}

export const MOST_ELEMENTS = 200;
/** In characters. */
export const LONGEST_TEXT = 5000;
export const LONGEST_NOTES = 20_000;

/** Its id stays with whoever knows where the slide comes from. `newId` names the elements that have no id yet. */
export function cleanSlideDoc(value: unknown, newId: () => string): Omit<SlideDoc, 'id'> {
  const { elements, background, notes, videoMediaId } = partOf(value);
  return {
    elements: cleanList(elements, MOST_ELEMENTS, (element) => cleanElement(element, newId)),
    background: cleanBackground(background),
    notes: cleanLines(notes, LONGEST_NOTES),
    videoMediaId: typeof videoMediaId === 'string' && videoMediaId ? videoMediaId : null,
  };
}

/** Null for a picture without a file, and for what is no element. */
export function cleanElement(value: unknown, newId: () => string): SlideElement | null {
  const given = partOf(value);
  const common = { id: cleanText(given.id, 64) || newId(), box: cleanBox(given.box), animation: cleanAnimation(given.animation) };
  switch (given.type) {
    case 'text':
      return {
        ...common,
        type: 'text',
        text: cleanLines(given.text, LONGEST_TEXT),
        style: cleanTextStyle(given.style, DEFAULT_THEME_DEF.text),
      };
    case 'shape':
      return {
        ...common,
        type: 'shape',
        shape: cleanChoice(given.shape, ['ellipse', 'line'], 'rect'),
        fill: given.fill === null ? null : cleanColor(given.fill, '#8b5cf6'),
        stroke: given.stroke === null || given.stroke === undefined ? null : cleanColor(given.stroke, '#ffffff'),
        strokeWidth: cleanNumber(given.strokeWidth, 0, 100, 0),
        radius: cleanNumber(given.radius, 0, 1000, 0),
      };
    case 'image':
      if (typeof given.mediaId !== 'string' || !given.mediaId) return null;
      return { ...common, type: 'image', mediaId: given.mediaId, fit: cleanChoice(given.fit, ['cover'], 'contain') };
    default:
      return null;
  }
}

/** Partly off the slide at most, so that it can be brought back. */
export function cleanBox(value: unknown): TemplateBox {
  const given = partOf(value);
  return {
    x: cleanNumber(given.x, -1920, 3840, 0),
    y: cleanNumber(given.y, -1080, 2160, 0),
    w: cleanNumber(given.w, 4, 3840, 400),
    h: cleanNumber(given.h, 4, 2160, 200),
  };
}

export function cleanAnimation(value: unknown): ElementAnimation {
  if (!isRecord(value)) return { ...NO_ANIMATION };
  return {
    type: cleanChoice(value.type, ['fade', 'slide-up', 'slide-left', 'scale'], 'none'),
    durationMs: cleanNumber(value.durationMs, 0, 5000, 500),
    delayMs: cleanNumber(value.delayMs, 0, 20_000, 0),
  };
}
