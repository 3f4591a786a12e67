import { expect, test } from 'vitest';
import { placeOf } from './lowerThirds.ts';

test.each([
  [{ x: 0.504, y: 0.93, align: 'center' }, 'bottomCenter'],
  [{ x: 0.506, y: 0.93, align: 'center' }, null],
  [{ x: 0.06, y: 0.2, align: 'right' }, null],
] as const)('a lower third at %j is at %s', (style, place) => {
  expect(placeOf(style)).toBe(place);
});
