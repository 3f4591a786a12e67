/*
 * Pins the geometry of the slide builders under the default theme, by reducing each slide to the
 * rounded boxes of its elements, keyed by id, and then the stacking order of a theme's picture.
 */
import { expect, test } from 'vitest';
import { DEFAULT_THEME_DEF as theme } from '../library/themes.ts';
import type { DrawnSlide } from './drawnSlides.ts';
import { sideBySideSlide, textSlide, translatedSlide, withGraphic } from './textSlides.ts';

/** Where each element stands, in whole pixels. */
const places = ({ elements }: DrawnSlide) =>
  Object.fromEntries(elements.map(({ id, box }) => [id, [box.x, box.y, box.w, box.h].map(Math.round)]));
const footer = [115, 922, 1690, 72];

test('words keep inside the margins of their theme, and clear of the footer', () => {
  expect(places(textSlide(theme, 'a', null))).toEqual({ body: [115, 86, 1690, 907] });
  expect(places(textSlide(theme, 'a', 'b'))).toEqual({ body: [115, 86, 1690, 819], footer });
  // The 819 above the footer lose a gap of 21.6; 58% of the rest is 463 for the words, and 335
  // remain.
  expect(places(translatedSlide(theme, 'a', 'b', 'c'))).toEqual({
    body: [115, 86, 1690, 463],
    translation: [115, 571, 1690, 335],
    footer,
  });
  // Each half is (1689.6 - 57.6) / 2 = 816 wide.
  expect(places(sideBySideSlide(theme, 'a', 'b', 'c'))).toEqual({ left: [115, 86, 816, 819], right: [989, 86, 816, 819], footer });
});

test('the picture of a theme lies under the words', () => {
  const slide = textSlide(theme, 'a', null);
  // Without a picture the very same object comes back, not a copy.
  expect(withGraphic(slide, null)).toBe(slide);
  expect(withGraphic(slide, 'orv-media://lib/a/a.png').elements.map(({ id }) => id)).toEqual(['graphic', 'body']);
});
