/*
 * Checks how keys turn into places: clamped at the ends for lists and grids, going round for the
 * Tab key in a dialog.
 */
import { expect, test } from 'vitest';
import { keyPress as key } from '../../../../test/keyPress.ts';
import { cycleIndex, type Orientation, rovingIndex } from './rovingIndex.ts';

// All start at index 5 of 10, with 4 columns that count in the grid alone: there ArrowDown gives 5
// + 4 = 9, and PageUp 5 - 40, held at 0. In a vertical list PageDown gives 15, held at 9.
test.each<[Orientation, string, number | null]>([
  ['vertical', 'ArrowDown', 6],
  ['vertical', 'ArrowUp', 4],
  ['vertical', 'PageDown', 9],
  ['vertical', 'Home', 0],
  ['vertical', 'ArrowRight', null],
  ['horizontal', 'ArrowRight', 6],
  ['horizontal', 'End', 9],
  ['horizontal', 'ArrowDown', null],
  ['horizontal', 'PageDown', null],
  ['grid', 'ArrowDown', 9],
  ['grid', 'ArrowUp', 1],
  ['grid', 'PageUp', 0],
  ['grid', 'ArrowRight', 6],
  ['grid', 'a', null],
])('sixth of ten, %s, %s', (orientation, name, index) => {
  expect(rovingIndex(key(name), 5, 10, orientation, 4)).toBe(index);
});

test('keys with Ctrl, Command or Alt are left to others, and an empty list has no places', () => {
  expect(rovingIndex(key('ArrowDown', { shiftKey: true }), 0, 5)).toBe(1);
  for (const held of ['ctrlKey', 'metaKey', 'altKey']) expect(rovingIndex(key('ArrowDown', { [held]: true }), 0, 5)).toBeNull();
  expect(rovingIndex(key('Home'), 0, 0)).toBeNull();
});

test('Tab goes round in a dialog', () => {
  expect(cycleIndex(3, 2, false)).toBe(0);
  expect(cycleIndex(3, 0, true)).toBe(2);
  // -1 stands for a focus outside of the circle: forwards enters at the first place, backwards at
  // the last.
  expect(cycleIndex(3, -1, false)).toBe(0);
  expect(cycleIndex(3, -1, true)).toBe(2);
  expect(cycleIndex(0, -1, false)).toBe(-1);
});
