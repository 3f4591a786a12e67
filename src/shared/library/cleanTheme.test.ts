/*
 * Checks how themes and their parts are cleaned on saving, and how stored definitions are
 * completed. Most expectations are built from the default theme, so they follow when its values
 * change. The difference to watch is the shadow: cleaning alone drops a missing one, while
 * completing a stored theme brings back the default.
 */
import { expect, test } from 'vitest';
import { cleanFieldStyle, cleanTextStyle } from './cleanTextStyle.ts';
import { cleanBackground, cleanSafeArea, cleanTheme, cleanThemeDef, normaliseThemeDef } from './cleanTheme.ts';
import { DEFAULT_THEME_DEF } from './themes.ts';

test('a theme needs a name, and every part of it that is missing or wrong is the default one', () => {
  expect(() => cleanTheme({ name: ' ' })).toThrow('The theme needs a name');
  const { name, def } = cleanTheme({
    name: ' Dark ',
    isDefault: true,
    def: { background: { kind: 'image' }, transition: { type: 'spin' } },
  });
  expect(name).toBe('Dark');
  // The image names no file and "spin" is no transition, so both parts are the default ones.
  expect(def).toEqual({
    ...DEFAULT_THEME_DEF,
    text: { ...DEFAULT_THEME_DEF.text, shadow: null },
    footer: { ...DEFAULT_THEME_DEF.footer, shadow: null },
  });
  // A copy, so that changing one theme's background cannot change the default for the others.
  expect(def.background).not.toBe(DEFAULT_THEME_DEF.background);
});

// Opposite margins may take 90 together. 60 and 50 are too much, so the larger becomes 90 - 50 =
// 40; of two equal ones the first gives way. In the last case 99 is first held to 85 and the text
// '5' takes the default 8, which leaves 90 - 8 = 82.
test.each([
  [{ top: 60, bottom: 50 }, [40, 50]],
  [{ top: 50, bottom: 50 }, [40, 50]],
  [{ top: 30, bottom: 85 }, [30, 60]],
  [{ top: 30, bottom: 40 }, [30, 40]],
  [{ top: 99, bottom: '5' }, [82, 8]],
])('with the margins %j there is room for the words', (margins, [top, bottom]) => {
  expect(cleanSafeArea(margins)).toEqual({ top, right: 6, bottom, left: 6 });
});

// Only an exact false stops a video from looping, so 0 does not. A kind that is not known gives
// null even with a file.
test.each([
  [
    { kind: 'color', color: 'red' },
    { kind: 'color', color: '#000000' },
  ],
  [
    { kind: 'image', mediaId: 'm', fit: 'fill', transform: 4 },
    { kind: 'image', mediaId: 'm', fit: 'cover' },
  ],
  [
    { kind: 'video', mediaId: 'm', loop: 0 },
    { kind: 'video', mediaId: 'm', loop: true },
  ],
  [{ kind: 'video', mediaId: 7 }, null],
  [{ kind: 'web', mediaId: 'm' }, null],
  [null, null],
])('the background %j is stored as %j', (given, stored) => {
  expect(cleanBackground(given)).toEqual(stored);
});

test('a shadow and an outline are there only when they are given', () => {
  const fallback = DEFAULT_THEME_DEF.text;
  expect(cleanTextStyle({ fontSize: 4 }, fallback)).toEqual({ ...fallback, fontSize: 8, shadow: null });
  expect(cleanTextStyle({ shadow: { blur: 99 }, outline: {} }, fallback)).toMatchObject({
    shadow: { color: '#000000b3', blur: 80, offsetX: 0, offsetY: 4 },
    outline: { color: '#000000', width: 4 },
  });
});

test.each([
  [{ weight: 450 }, 500],
  [{}, 700],
  [{ weight: 1000 }, 900],
])('the weight of a field given %j is %d', (given, weight) => {
  expect(cleanFieldStyle(given, DEFAULT_THEME_DEF.text).weight).toBe(weight);
});

test('a theme stored by an older version is completed, and what it switched off stays off', () => {
  // The text names no shadow and gets the default one; the footer's null is laid over the default
  // and stays. A graphic without a file is dropped.
  const def = normaliseThemeDef({
    text: { fontSize: 50 },
    footer: { shadow: null },
    graphic: { mediaId: '' },
    layout: { kind: 'lyrics' },
  });
  expect(def).toEqual({
    ...DEFAULT_THEME_DEF,
    text: { ...DEFAULT_THEME_DEF.text, fontSize: 50 },
    footer: { ...DEFAULT_THEME_DEF.footer, shadow: null },
    layout: expect.objectContaining({ kind: 'lyrics', padding: 26 }),
  });
  // Cleaning a completed theme again changes nothing, so saving it unedited keeps it as it is.
  expect(cleanThemeDef(def)).toEqual(def);
});
