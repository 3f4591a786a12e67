/*
 * Checks the three pure helpers that prepare text for a canvas: letter case, font string and
 * reading direction.
 */
import { expect, test } from 'vitest';
import { DEFAULT_THEME_DEF } from '../../shared/library/themes.ts';
import { caseText, directionOf, fontFor } from './textStyle.ts';

// A given `textCase` wins over `uppercase`, even when it is "none"; without it the flag decides.
// Title case starts anew after spaces, hyphens and opening marks, but not after an apostrophe.
test.each([
  [
    { textCase: 'title', uppercase: false },
    'o\'neil and mary-jane (ann) said “yes” "no" [ÉTÉ]\nthe end',
    'O\'neil And Mary-Jane (Ann) Said “Yes” "No" [Été]\nThe End',
  ],
  [{ textCase: 'lower', uppercase: true }, 'Été', 'été'],
  [{ textCase: 'none', uppercase: true }, 'Été', 'Été'],
  [{ uppercase: true }, 'Straße', 'STRASSE'],
  [{ uppercase: false }, 'Été', 'Été'],
] as const)('%j writes %j as %j', (style, text, written) => {
  expect(caseText(text, style)).toBe(written);
});

// Names that are not plain identifiers are quoted, and their own quotes and backslashes removed,
// so commas cannot split them.
test.each([
  [{ fontFamily: 'Georgia' }, '700 48px Georgia'],
  [{ fontFamily: 'Times New Roman', bold: false, italic: true }, 'italic 400 48px "Times New Roman"'],
  [{ weight: 600 }, '600 48px "Inter Tight Variable"'],
  // A canvas that cannot read a font keeps the one before.
  [{ fontFamily: '8-bit "Arcade", 900px \\' }, '700 48px "8-bit Arcade, 900px "'],
])('a style with %j asks for %s', (style, font) => {
  expect(fontFor({ ...DEFAULT_THEME_DEF.text, ...style }, 48)).toBe(`${font}, "Inter Tight Variable", system-ui, sans-serif`);
});

// Digits and punctuation are skipped: the first letter decides, and without one it is left to
// right.
test.each([
  ['“Amen”, said he: אמן', 'ltr'],
  ['3:16 (הללויה!)', 'rtl'],
  ['«كَانَ» is a word', 'rtl'],
  ['…', 'ltr'],
])('%j is read %s', (text, direction) => {
  expect(directionOf(text)).toBe(direction);
});
