/*
 * Checks the selection as a chain of values: each click or key takes the previous selection and
 * returns the next, whose anchor decides where a later Shift range starts.
 */
import { expect, test } from 'vitest';
import { clicked, extendSelection, keyed, NOTHING_CHOSEN, pruned, type Selection } from './selection.ts';

const ORDER = ['a', 'b', 'c', 'd', 'e'];
const PLAIN = { altKey: false, ctrlKey: false, metaKey: false, shiftKey: false };
const CTRL = { ...PLAIN, ctrlKey: true };
const SHIFT = { ...PLAIN, shiftKey: true };
const click = (selection: Selection, held: typeof PLAIN, id: string) => clicked(selection, ORDER, held, id);
const press = (selection: Selection, key: string, held: typeof PLAIN, id: string) => keyed(selection, ORDER, { key, ...held }, id);

test('a Shift click reaches from the last toggled item', () => {
  const range = click(click(NOTHING_CHOSEN, PLAIN, 'b'), SHIFT, 'd');
  expect([...range.chosen]).toEqual(['b', 'c', 'd']);
  const holed = click(range, CTRL, 'c');
  // Taking c out still makes it the anchor, so the next range runs from a to c and brings c back.
  expect([...holed.chosen]).toEqual(['b', 'd']);
  expect([...click(holed, SHIFT, 'a').chosen]).toEqual(['a', 'b', 'c']);
  // With Ctrl the range c to e is added to b and d. The set keeps the order of adding, b, d, c, e,
  // hence the sort.
  expect([...click(holed, { ...CTRL, shiftKey: true }, 'e').chosen].sort()).toEqual(['b', 'c', 'd', 'e']);
});

test('keys choose as clicks do', () => {
  const start = click(NOTHING_CHOSEN, PLAIN, 'b');
  const range = press(start, ' ', SHIFT, 'd');
  expect([...(range?.chosen ?? [])]).toEqual(['b', 'c', 'd']);
  expect(press(start, ' ', CTRL, 'd')?.anchor).toBe('d');
  expect(press(start, 'A', CTRL, 'b')?.chosen.size).toBe(5);
  expect(press(range ?? start, 'Escape', PLAIN, 'c')).toEqual({ chosen: new Set(['c']), anchor: 'c' });
  // With one chosen, Escape belongs to whoever else wants it.
  expect(press(start, 'Escape', PLAIN, 'b')).toBeNull();
  expect(press(start, ' ', PLAIN, 'b')).toBeNull();
});

test('what has left the list is chosen no more', () => {
  const chosen = click(click(NOTHING_CHOSEN, PLAIN, 'b'), SHIFT, 'c');
  // The same object, not just an equal one: useSelection compares by identity while rendering and
  // sets its state when they differ.
  expect(pruned(chosen, new Set(ORDER))).toBe(chosen);
  const left = pruned(chosen, new Set(['a', 'c', 'd']));
  expect(left).toEqual({ chosen: new Set(['c']), anchor: null });
  // Without an anchor the range starts and ends at the clicked item.
  expect([...click(left, SHIFT, 'd').chosen]).toEqual(['d']);
});

test('a run of verses grows with Shift and begins anew without', () => {
  expect(extendSelection({ key: 'ArrowDown', ...SHIFT }, 2, 2, 9)).toEqual({ anchor: 2, end: 3 });
  expect(extendSelection({ key: 'ArrowDown', ...PLAIN }, 2, 2, 9)).toEqual({ anchor: 3, end: 3 });
  expect(extendSelection({ key: 'ArrowDown', ...CTRL }, 2, 2, 9)).toBeNull();
});
