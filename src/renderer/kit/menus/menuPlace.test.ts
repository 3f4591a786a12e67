/*
 * Checks `menuPlace` for a menu 200 wide, at the edges of the window and on both sides of its
 * anchor.
 */
import { expect, test } from 'vitest';
import { menuPlace } from './menuPlace.ts';

const WINDOW = { width: 1100, height: 700 };
const button = (right: number, top: number) => ({ x: right, y: top, below: top + 24 });

// Near the bottom, 700 - 680 - 8 leaves 12 below and 656 - 8 leaves 648 above, so the menu opens
// upwards at 656 - 200 = 456.
test.each([
  ['in the middle', button(600, 300), 200, { left: 400, top: 324, maxHeight: 368 }],
  ['near the bottom', button(600, 656), 200, { left: 400, top: 456, maxHeight: 648 }],
  ['near the top', button(600, 4), 200, { left: 400, top: 28, maxHeight: 664 }],
  ['near the left edge', button(40, 300), 200, { left: 8, top: 324, maxHeight: 368 }],
  ['at the right edge', button(1100, 300), 200, { left: 892, top: 324, maxHeight: 368 }],
  ['longer than the window', button(600, 300), 900, { left: 400, top: 324, maxHeight: 368 }],
  ['longer, lower down', button(600, 500), 900, { left: 400, top: 8, maxHeight: 492 }],
])('a menu %s', (_, anchor, height, place) => {
  expect(menuPlace(anchor, { width: 200, height }, WINDOW)).toEqual(place);
});
