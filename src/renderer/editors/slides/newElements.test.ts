/*
 * Pins the numbers that come out for new slide elements: where a picture or a line lands, and
 * which times an entrance ends up with. The boxes expected here hold for a canvas of 1920 by 1080.
 */
import { expect, test } from 'vitest';
import { NO_ANIMATION } from '../../../shared/library/slideDocs.ts';
import { newImage, newShape, withEntrance } from './newElements.ts';

// For 3 by 4 the ratio is 0.75, so the height is 600, the width 450, and x is (1920 - 450) / 2 =
// 735.
test.each([
  ['a tall one', 3, 4, { x: 735, y: 240, w: 450, h: 600 }],
  ['a wide one', 1600, 900, { x: 410, y: 230.625, w: 1100, h: 618.75 }],
  ['one that was never measured', null, null, { x: 410, y: 230.625, w: 1100, h: 618.75 }],
])('a picture stands in the middle of the slide in its own proportions: %s', (_, width, height, box) => {
  expect(newImage({ id: 'lake', width, height }).box).toEqual(box);
});

test('a new line can be seen', () => {
  expect(newShape('line')).toMatchObject({ box: { x: 510, y: 538, w: 900, h: 4 }, stroke: '#ffffff', strokeWidth: 6 });
});

// Going through "none" sets the duration to 0, and the next entrance then starts again from 600.
test('an entrance keeps its times until there is none', () => {
  const rise = withEntrance(NO_ANIMATION, 'slide-up');
  expect(rise).toEqual({ type: 'slide-up', durationMs: 600, delayMs: 0 });
  expect(withEntrance({ ...rise, durationMs: 900, delayMs: 200 }, 'fade')).toEqual({ type: 'fade', durationMs: 900, delayMs: 200 });
  expect(withEntrance(withEntrance(rise, 'none'), 'scale').durationMs).toBe(600);
});
