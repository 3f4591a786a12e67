import type { PictureTransform } from '../outputs/pictureTransforms.ts';
import type { TemplateLayout } from './templates.ts';
import { SANS, type TextStyle } from './textStyles.ts';

export type Background =
  | { kind: 'color'; color: string }
  | { kind: 'image'; mediaId: string; fit: 'contain' | 'cover'; transform?: PictureTransform }
  | { kind: 'video'; mediaId: string; loop: boolean };

export interface ThemeDef {
  text: TextStyle;
  footer: TextStyle & { show: 'none' | 'first' | 'all' };
  background: Background;
  /** A picture over the whole background. */
  graphic?: { mediaId: string };
  /** Margins in percent of the slide; the words keep inside them. */
  safeArea: { top: number; right: number; bottom: number; left: number };
  transition: { type: 'cut' | 'fade' | 'slide-left' | 'scale'; durationMs: number };
  /** Makes the theme a template: the words stand in a band of their own. */
  layout?: TemplateLayout;
}

/** A template: a theme whose words stand in a band of their own. */
export interface TemplateDef extends ThemeDef {
  layout: TemplateLayout;
}

/** Characters. */
export const MAX_THEME_NAME = 80;

export interface Theme {
  id: string;
  name: string;
  /** One theme of the library at most. */
  isDefault: boolean;
  def: ThemeDef;
}

/** The first theme of a library, and what fills the gaps of every other. */
export const DEFAULT_THEME_DEF: ThemeDef = {
  text: {
    fontFamily: SANS,
    fontSize: 96,
    autoFit: true,
    color: '#ffffff',
    bold: true,
    italic: false,
    underline: false,
    align: 'center',
    valign: 'middle',
    lineHeight: 1.2,
    uppercase: false,
    shadow: { color: '#000000b3', blur: 14, offsetX: 0, offsetY: 4 },
    outline: null,
  },
  footer: {
    show: 'first',
    fontFamily: SANS,
    fontSize: 30,
    autoFit: false,
    color: '#ffffffcc',
    bold: false,
    italic: false,
    underline: false,
    align: 'center',
    valign: 'bottom',
    lineHeight: 1.2,
    uppercase: false,
    shadow: { color: '#00000099', blur: 8, offsetX: 0, offsetY: 2 },
    outline: null,
  },
  background: { kind: 'color', color: '#0d0c18' },
  safeArea: { top: 8, right: 6, bottom: 8, left: 6 },
  transition: { type: 'fade', durationMs: 300 },
};
