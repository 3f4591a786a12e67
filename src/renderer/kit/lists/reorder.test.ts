/*
 * Checks the arithmetic of reordering: which key gives a step, whether that step stays inside the
 * list, and what the list looks like after the move.
 */
import { expect, test } from 'vitest';
import { moveDelta, moveItem, reorderTarget } from './reorder.ts';

const ALT = { altKey: true, ctrlKey: false, metaKey: false, shiftKey: false };

test('Alt with an arrow moves an item, but never past the ends', () => {
  expect(moveDelta({ key: 'ArrowUp', ...ALT })).toBe(-1);
  expect(moveDelta({ key: 'ArrowUp', ...ALT }, 'horizontal')).toBeNull();
  expect(moveDelta({ key: 'ArrowRight', ...ALT }, 'horizontal')).toBe(1);
  expect(moveDelta({ key: 'ArrowUp', ...ALT, shiftKey: true })).toBeNull();
  expect(moveDelta({ key: 'ArrowUp', ...ALT, altKey: false })).toBeNull();
  expect(reorderTarget(0, -1, 3)).toBeNull();
  expect(reorderTarget(2, 1, 3)).toBeNull();
  expect(reorderTarget(1, 1, 3)).toBe(2);
});

// Place 5 holds nothing, so nothing is taken out or put back; -1 has to be refused, since splice
// would count it from the end. Target 9 lands last.
test.each([
  [0, 2, 'bca'],
  [2, 0, 'cab'],
  [5, 0, 'abc'],
  [-1, 0, 'abc'],
  [0, 9, 'bca'],
])('from place %i to %i', (from, to, order) => {
  expect(moveItem(['a', 'b', 'c'], from, to).join('')).toBe(order);
});
