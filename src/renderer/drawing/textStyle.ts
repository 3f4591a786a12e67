import type { FieldStyle } from '../../shared/library/templates.ts';
import { SANS, type TextStyle } from '../../shared/library/textStyles.ts';

/** Of a text on a slide. Only the fields of templates have all of it. */
export type WordStyle = TextStyle & Partial<FieldStyle>;

export function caseText(text: string, { textCase, uppercase }: Pick<WordStyle, 'textCase' | 'uppercase'>): string {
  switch (textCase ?? (uppercase ? 'upper' : 'none')) {
    case 'upper':
      return text.toUpperCase();
    case 'lower':
      return text.toLowerCase();
    case 'title':
      return text.toLowerCase().replace(/(?<=^|[\s–—"“‘([-])\p{L}/gu, (letter) => letter.toUpperCase());
    case 'none':
      return text;
  }
}

/** By its first letter, as readers expect it: it says on which side of the words their marks stand. A canvas takes all for left to right. */
export const directionOf = (text: string): 'ltr' | 'rtl' => (/^\P{L}*[\p{sc=Hebr}\p{sc=Arab}\p{sc=Syrc}]/u.test(text) ? 'rtl' : 'ltr');

/** As a canvas takes it. What the family lacks, or all of it while it is missing, comes from the program's own font. */
export function fontFor({ fontFamily, weight, bold, italic }: WordStyle, size: number): string {
  // One wrong name would make the canvas keep the font of the text before.
  const family = /^[a-z][\w-]*$/i.test(fontFamily) ? fontFamily : `"${fontFamily.replace(/["\\\p{Cc}]/gu, '')}"`;
  return `${italic ? 'italic ' : ''}${weight ?? (bold ? 700 : 400)} ${size}px ${family}, "${SANS}", system-ui, sans-serif`;
}
