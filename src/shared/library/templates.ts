import { SANS, type TextStyle } from './textStyles.ts';

export const TEMPLATE_KINDS = ['scripture', 'lyrics', 'quotation'] as const;
export type TemplateKind = (typeof TEMPLATE_KINDS)[number];

/** In the order in which they are drawn. */
export const TEMPLATE_FIELDS = {
  scripture: ['heading', 'reference', 'version', 'body'],
  lyrics: ['title', 'author', 'body', 'credit'],
  quotation: ['heading', 'body', 'attribution'],
} as const satisfies Record<TemplateKind, readonly string[]>;
export type TemplateFieldName = (typeof TEMPLATE_FIELDS)[TemplateKind][number];

/** Their words are typed into the template; those of the others come from what is shown. */
export const TEMPLATE_TEXT_FIELDS: readonly TemplateFieldName[] = ['heading', 'credit'];

/** Characters of those words. */
export const MAX_FIELD_TEXT = 300;

/** Which part of what is shown a field takes. */
export const FIELD_ROLE = {
  heading: 'heading',
  reference: 'label',
  title: 'label',
  attribution: 'label',
  version: 'sublabel',
  author: 'sublabel',
  body: 'body',
  credit: 'credit',
} as const satisfies Record<TemplateFieldName, string>;

/** What a template is filled with. */
export interface TemplateContent {
  heading: string | null;
  /** The reference, the song's title, or who said it. */
  label: string | null;
  /** The Bible version, or the song's author. */
  sublabel: string | null;
  body: string;
}

export interface Quotation {
  text: string;
  attribution: string;
  heading: string | null;
}

export const quotationContent = ({ text, attribution, heading }: Quotation): TemplateContent => ({
  heading,
  label: attribution,
  sublabel: null,
  body: text,
});

/** The words of a field. `own` are those typed into the template itself. */
export function fieldText(name: TemplateFieldName, own: string, content: TemplateContent): string {
  const role = FIELD_ROLE[name];
  if (role === 'credit') return own;
  if (role === 'heading') return content.heading?.trim() ? content.heading : own;
  return content[role] ?? '';
}

export interface FieldStyle extends TextStyle {
  weight: number;
  /** Pixels of the slide. */
  letterSpacing: number;
  textCase: 'none' | 'upper' | 'lower' | 'title';
  noWrap: boolean;
}

/** In pixels of the slide. */
export interface TemplateBox {
  x: number;
  y: number;
  w: number;
  h: number;
}

export interface TemplateField {
  show: boolean;
  text: string;
  /** From the corner of the layout, inside its padding. */
  box: TemplateBox;
  style: FieldStyle;
}

export interface TemplatePanel {
  show: boolean;
  color: string;
  gradient: { from: string; to: string; angle: number } | null;
  opacity: number;
  radius: number;
  border: { color: string; width: number } | null;
}

export interface TemplateMotion {
  type: 'none' | 'fade' | 'slide-up' | 'slide-left' | 'scale';
  durationMs: number;
}

export const ACCENT = '#f5b454';
export const PANEL: TemplatePanel = { show: true, color: '#0d0c18', gradient: null, opacity: 0.86, radius: 18, border: null };
export const ENTRANCE: TemplateMotion = { type: 'slide-up', durationMs: 450 };
export const EXIT: TemplateMotion = { type: 'fade', durationMs: 300 };

export const style = (changes: Partial<FieldStyle> = {}): FieldStyle => ({
  fontFamily: SANS,
  fontSize: 40,
  autoFit: true,
  color: '#ffffff',
  bold: false,
  italic: false,
  underline: false,
  align: 'left',
  valign: 'top',
  lineHeight: 1.2,
  uppercase: false,
  shadow: null,
  outline: null,
  weight: 400,
  letterSpacing: 0,
  textCase: 'none',
  noWrap: false,
  ...changes,
});

export const field = (box: TemplateBox, changes: Partial<FieldStyle> = {}, more: Partial<TemplateField> = {}): TemplateField => ({
  show: true,
  text: '',
  box,
  style: style(changes),
  ...more,
});

/** A designed band: a panel with fields for the words of the moment. */
export interface TemplateLayout {
  kind: TemplateKind;
  box: TemplateBox;
  /** From the corner of the band to the fields. */
  padding: number;
  panel: TemplatePanel;
  /** Those of its kind, all of them, in the order in which they are drawn. */
  fields: Partial<Record<TemplateFieldName, TemplateField>>;
  entrance: TemplateMotion;
  exit: TemplateMotion;
  /** Null stays until it is taken off. */
  holdSec: number | null;
}
