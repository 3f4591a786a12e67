/*
 * Checks that a style is matched to a named place and that unknown input becomes a lower third or
 * null.
 */
import { expect, test } from 'vitest';
import { cleanLowerThird, DEFAULT_LOWER_THIRD_STYLE, placeOf } from './lowerThirds.ts';

// Within 0.005 of a place is near enough: 0.504 is, 0.506 is not. The alignment must match too.
test.each([
  [{ x: 0.504, y: 0.93, align: 'center' }, 'bottomCenter'],
  [{ x: 0.506, y: 0.93, align: 'center' }, null],
  [{ x: 0.06, y: 0.2, align: 'right' }, null],
] as const)('a lower third at %j is at %s', (style, place) => {
  expect(placeOf(style)).toBe(place);
});

test.each([{ id: 'two words', line1: 'Anna' }, { id: 'a', line1: ' \n ' }, { line1: 'Anna' }, null])('%j is no lower third', (given) => {
  expect(cleanLowerThird(given)).toBeNull();
});

test('a lower third keeps its lines, and a style that can be drawn', () => {
  // A text colour with transparency takes the default, and only an exact false removes the accent.
  const style = { x: 2, y: 0, text: '#FFEEDD80', background: '#FFEEDD', accent: 0, align: 'middle', unknown: 1 };
  expect(cleanLowerThird({ id: 'a', line1: ' Anna\tLee ', line2: 'Pastor,\r\nGrace Church', style })).toEqual({
    id: 'a',
    line1: 'Anna Lee',
    line2: 'Pastor, Grace Church',
    style: { ...DEFAULT_LOWER_THIRD_STYLE, x: 1, y: 0.05, background: '#ffeedd' },
  });
});
