/*
 * Checks that a resize moves only the edges that the handle holds, and that the least size stops
 * it.
 */
import { expect, test } from 'vitest';
import type { Handle } from '../../../shared/outputs/placePicture.ts';
import { resizeBox } from './resizeBox.ts';

const BOX = { x: 100, y: 100, w: 200, h: 50 };

test.each<[Handle, object]>([
  ['se', { x: 100, y: 100, w: 230, h: 70 }],
  ['nw', { x: 130, y: 120, w: 170, h: 30 }],
  ['e', { x: 100, y: 100, w: 230, h: 50 }],
  ['n', { x: 100, y: 120, w: 200, h: 30 }],
])('the edges opposite to the handle %s stay', (handle, resized) => {
  expect(resizeBox(BOX, handle, { dx: 30, dy: 20 }, { w: 10, h: 4 })).toEqual(resized);
});

test('a box that is dragged through itself keeps its least size', () => {
  // The width would be 200 - 900, so it becomes 10; x is then 100 + 200 - 10 = 290, which keeps
  // the right edge at 300.
  expect(resizeBox(BOX, 'nw', { dx: 900, dy: 900 }, { w: 10, h: 4 })).toEqual({ x: 290, y: 146, w: 10, h: 4 });
});
