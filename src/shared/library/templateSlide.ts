/*
 * Turns a template's layout and the words of the moment into a drawn slide. The panel goes first
 * and the fields follow in the order set for their kind, so the words lie over the panel. The
 * elements themselves stand still: entrance, exit and holding time belong to the overlay, which
 * moves the band as one.
 */
import type { DrawnElement, DrawnSlide, SlideOverlay } from '../show/drawnSlides.ts';
import { type ElementAnimation, NO_ANIMATION } from './slideDocs.ts';
import type { TemplateLayout } from './templates.ts';
import {
  fieldText,
  TEMPLATE_FIELDS,
  type TemplateBox,
  type TemplateContent,
  type TemplateField,
  type TemplateFieldName,
  type TemplateMotion,
} from './templates.ts';
import type { ThemeDef } from './themes.ts';

/** A designed band with its words. Only for a theme that has a layout. */
export function templateSlide(
  { layout, transition }: ThemeDef,
  content: TemplateContent,
  overlayId: string,
): DrawnSlide & { overlay: SlideOverlay } {
  // The type lets a theme come without a layout, so callers have to pick templates beforehand.
  if (!layout) throw new Error('The theme is no template');
  const { box, entrance, exit, holdSec } = layout;
  return {
    elements: [...panelOf(layout), ...TEMPLATE_FIELDS[layout.kind].flatMap((name) => fieldOf(layout, name, content))],
    transition,
    overlay: {
      id: overlayId,
      box,
      entrance: animationOf(entrance),
      exit: animationOf(exit),
      holdMs: holdSec === null ? null : Math.round(holdSec * 1000),
    },
  };
}

function panelOf({ panel, box }: TemplateLayout): DrawnElement[] {
  const { show, color, gradient, opacity, radius, border } = panel;
  if (!show) return [];
  // A border of width 0 counts as none and gets no stroke colour. Gradient and opacity are left
  // out when they change nothing, so at an opacity of 1 the property is missing.
  return [
    {
      id: 'panel',
      type: 'shape',
      shape: 'rect',
      box,
      animation: NO_ANIMATION,
      fill: color,
      stroke: border?.width ? border.color : null,
      strokeWidth: border?.width ?? 0,
      radius,
      ...(gradient && { gradient }),
      ...(opacity < 1 && { opacity }),
    },
  ];
}

function fieldOf(layout: TemplateLayout, name: TemplateFieldName, content: TemplateContent): DrawnElement[] {
  const field = layout.fields[name];
  // A hidden field is treated like one without words. Blanks alone also count as empty, so a
  // missing version leaves no empty box behind.
  const text = field?.show ? fieldText(name, field.text, content) : '';
  if (!field || !text.trim()) return [];
  return [{ id: name, type: 'text', box: fieldBox(layout, field), animation: NO_ANIMATION, text, style: field.style }];
}

/** On the slide. */
export const fieldBox = ({ box, padding }: TemplateLayout, field: Pick<TemplateField, 'box'>): TemplateBox => ({
  ...field.box,
  x: box.x + padding + field.box.x,
  y: box.y + padding + field.box.y,
});

/**
 * Both ways of asking for no motion end in the same value: the type "none" with any duration, and
 * any type that lasts 0 milliseconds.
 */
const animationOf = ({ type, durationMs }: TemplateMotion): ElementAnimation =>
  type === 'none' || durationMs === 0 ? NO_ANIMATION : { type, durationMs, delayMs: 0 };
