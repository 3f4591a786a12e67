/*
 * Checks the undo history through its pure functions, with numbers standing in for designs. A
 * helper replays timed changes from a start value of 0, and the tests then compare `past`,
 * `present` and `future` to see which changes were merged into one step.
 */
import { expect, test } from 'vitest';
import { begin, change, type History, mark, redo, replace, undo, unmark } from './history.ts';

/** Each change is its new value, the control's key and the time since the one before. */
const after = (...changes: [number, string | null, number][]): History<number> => {
  let at = 0;
  return changes.reduce((history, [value, key, ms]) => {
    // Sums the gaps into a clock, since `change` takes a moment and not a duration: gaps of 0, 700
    // and 700 give 0, 700 and 1400.
    at += ms;
    return change(history, value, key, at);
  }, begin(0));
};

test.each<[string, [number, string | null, number][], number[]]>([
  [
    'a slider that is pulled for seconds is one step',
    [
      [1, 'size', 0],
      [2, 'size', 700],
      [3, 'size', 700],
      [4, 'size', 700],
    ],
    [0],
  ],
  [
    'a pause begins another step',
    [
      [1, 'size', 0],
      [2, 'size', 800],
    ],
    [0, 1],
  ],
  [
    'another control begins another step',
    [
      [1, 'hold', 0],
      [2, 'padding', 10],
    ],
    [0, 1],
  ],
  [
    'a switch is a step of its own, and so is what follows it',
    [
      [1, 'size', 0],
      [2, null, 10],
      [3, null, 10],
      [4, 'size', 10],
    ],
    [0, 1, 2, 3],
  ],
])('%s', (_, changes, past) => {
  expect(after(...changes).past).toEqual(past);
});

test('undo ends a run of changes, and a change after it ends what can be done again', () => {
  const undone = undo(after([1, 'size', 0], [2, 'size', 100]));
  expect(undone).toMatchObject({ present: 0, future: [2] });
  expect(redo(undone)).toMatchObject({ present: 2, past: [0], future: [] });
  // Only 50 ms after the last change and with the same key, yet a new step: `undo` set `last` to
  // null, so 0 is pushed.
  expect(change(undone, 3, 'size', 150)).toMatchObject({ present: 3, past: [0], future: [] });
});

test('a drag is one step, and none when it is given up', () => {
  const dragged = replace(replace(mark(after([1, 'box', 0]), null), 2), 3);
  expect(undo(dragged).present).toBe(1);
  expect(unmark(dragged)).toMatchObject({ present: 1, past: [0] });
});

test('a colour is picked in one step, however long the operator looks at it', () => {
  // `mark` pushes 1 and sets the time to infinity, so both later changes count as quick and push
  // nothing.
  const picked = [2000, 4000].reduce((history, at) => change(history, at, 'color', at), mark(after([1, 'color', 0]), 'color'));
  expect(picked).toMatchObject({ present: 4000, past: [0, 1] });
});

test('a hundred steps can be taken back, not more', () => {
  const steps = Array.from({ length: 101 }, (_, index): [number, null, number] => [index + 1, null, 0]);
  const { past } = after(...steps);
  // The 101 changes push 0 to 100; the cap drops the oldest, 0.
  expect([past.length, past[0]]).toEqual([100, 1]);
});
