import type { PlainKey } from '../../../i18n/keys.ts';
import type { Translator } from '../../../i18n/translator.ts';
import type { SlideElement } from '../../../shared/library/slideDocs.ts';
import type { Box } from '../canvasKeys.ts';
import { inPercent } from '../texts.ts';

type Described = { type: 'text'; text: string } | Pick<Extract<SlideElement, { type: 'shape' }>, 'type' | 'shape'> | { type: 'image' };

const SHAPES: Record<'rect' | 'ellipse' | 'line', PlainKey> = { rect: 'a11y.rectangle', ellipse: 'a11y.ellipse', line: 'a11y.line' };

/** The first line that says something, cut to `longest` characters. */
export function excerpt(text: string, longest = 60): string {
  const line = text.trim().split('\n', 1)[0]?.trim() ?? '';
  return line.length > longest ? `${line.slice(0, longest - 1).trimEnd()}…` : line;
}

export function describeSlideKind(t: Translator, element: Described): string {
  if (element.type === 'image') return t('a11y.image');
  if (element.type === 'shape') return t(SHAPES[element.shape]);
  const text = excerpt(element.text);
  return text ? t('a11y.textBox', { text }) : t('a11y.textBoxEmpty');
}

/** Pixels as they are spoken and typed, without marks between the thousands. */
export const whole = (pixels: number): string => String(Math.round(pixels));

/** With its place on the slide, in pixels. */
export function describeSlideElement(t: Translator, element: Described & { box: Box }): string {
  const { x, y, w, h } = element.box;
  return t('a11y.element', { element: describeSlideKind(t, element), x: whole(x), y: whole(y), w: whole(w), h: whole(h) });
}

/** Places and sizes are in percent of the stage screen. */
export function describeStageBox(t: Translator, name: string, { x, y, w, h }: Box): string {
  const part = (percent: number) => inPercent(percent, t);
  return t('a11y.stageBox', { name, x: part(x), y: part(y), w: part(w), h: part(h) });
}
