/*
 * Feeds withPlacement made-up times instead of a clock, so that joining, undo and redo, the limit
 * and the equality check each give exact lists.
 */
import { expect, test } from 'vitest';
import { normaliseTransform } from '../../../shared/outputs/pictureTransforms.ts';
import { fitTransform } from '../../../shared/outputs/placePicture.ts';
import { begin, redo, undo } from '../../kit/design/history.ts';
import { withPlacement } from './placementHistory.ts';

const at = (x: number) => ({ transform: normaliseTransform({ x }), outputTransforms: {} });
const xs = (placements: readonly ReturnType<typeof at>[]) => placements.map(({ transform }) => transform?.x);

test('a run of arrow keys is one step back; a pause, another field or a drag begins the next', () => {
  // 2 and 3 each come 700 ms after the one before and join the step of 1; 4 comes 800 ms after 3
  // and begins another. A new key parts 5 from 4, and null joins nothing, not even another null.
  const changes: [x: number, at: number, key: string | null][] = [
    [1, 0, 'nudge'],
    [2, 700, 'nudge'],
    [3, 1400, 'nudge'],
    [4, 2200, 'nudge'],
    [5, 2300, 'x'],
    [6, 2400, null],
    [7, 2500, null],
  ];
  const steps = changes.reduce((now, [x, time, key]) => withPlacement(now, at(x), key, time), begin(at(0)));
  expect(xs(steps.past)).toEqual([0, 3, 4, 5, 6]);

  const back = undo(undo(steps));
  expect([back.present.transform?.x, ...xs(back.future)]).toEqual([5, 6, 7]);
  expect(redo(back).present).toEqual(at(6));
  expect(withPlacement(back, at(9), null, 2600).future).toEqual([]);
});

test('a hundred steps are kept, and the same place again is none', () => {
  // The 101 changes would leave 0 to 100 in the past; the oldest, 0, is dropped.
  const many = Array.from({ length: 101 }, (_, n) => n + 1).reduce((now, x) => withPlacement(now, at(x), null, 0), begin(at(0)));
  expect([many.past.length, many.past[0]]).toEqual([100, at(1)]);

  // The library lists the fields of a place in another order.
  const fitted = { transform: fitTransform({ w: 1920, h: 1080 }, 'fit'), outputTransforms: {} };
  // toBe asks for the very same history object, so an equal place adds no step.
  const stored = begin({ transform: normaliseTransform(fitted.transform), outputTransforms: {} });
  expect(withPlacement(stored, fitted, null, 0)).toBe(stored);
});
