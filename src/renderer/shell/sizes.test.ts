/*
 * Checks the arithmetic behind a split: filling it with fractions, moving the line between two
 * panes, and moving that line by key. The key cases run sizeByKey and then resized, so a wanted
 * number is the size after the limits: Home answers 0 but ends at 0.08, End answers 1 but ends at
 * 0.52.
 */
import { expect, test } from 'vitest';
import { normalise, resized, sizeByKey } from './sizes.ts';

test.each([
  ['kept sizes fill the split', [0.05, 0.15], 2, [0.25, 0.75]],
  ['sizes of another layout give equal panes', [0.2, 0.3, 0.5], 2, [0.5, 0.5]],
  ['nothing at all is not divided by nothing', [0, 0], 2, [0, 0]],
])('%s', (_, sizes, count, wanted) => {
  expect(normalise(sizes, count).map(rounded)).toEqual(wanted);
});

/**
 * Fractions pick up floating-point noise (0.6 - 0.4 is not exactly 0.2), so six decimals are
 * compared.
 */
const rounded = (size: number) => Number(size.toFixed(6));

/**
 * Must stand above the next table, whose rows call resized while the module loads.
 */
const three = [0.3, 0.3, 0.4];
test.each([
  ['a line moves two panes only', resized(three, 0, 0.4), [0.4, 0.2, 0.4]],
  ['a neighbour keeps its least width', resized(three, 0, 0.9), [0.52, 0.08, 0.4]],
  ['and so does the pane itself', resized(three, 1, -1), [0.3, 0.08, 0.62]],
])('%s', (_, sizes, wanted) => {
  expect(sizes.map(rounded)).toEqual(wanted);
});

test.each([
  ['ArrowRight', false, 'row', 0.32],
  ['ArrowRight', true, 'row', 0.4],
  ['ArrowUp', false, 'col', 0.28],
  ['ArrowUp', false, 'row', null],
  ['Home', false, 'row', 0.08],
  ['End', false, 'col', 0.52],
  ['a', false, 'row', null],
] as const)('%s (Shift %s) on a line of a %s', (key, shiftKey, direction, wanted) => {
  const size = sizeByKey({ key, shiftKey }, direction, three, 0);
  expect(size === null ? null : resized(three, 0, size).map(rounded)[0]).toBe(wanted);
});
