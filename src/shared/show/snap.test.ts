import { expect, test } from 'vitest';
import { snap } from './snap.ts';

test('a box snaps to the nearest line of the slide or of another box, each way by itself', () => {
  const other = { x: 1163, y: 900, w: 100, h: 100 };
  // Its left edge is 5 pixels from the middle of the slide, its right one 3 from the other box.
  const { box, guides } = snap({ x: 955, y: 300, w: 205, h: 50 }, [other], 8);
  expect([box.x, box.y, guides]).toEqual([958, 300, [{ axis: 'x', at: 1163 }]]);
  expect(snap({ x: 955, y: 300, w: 205, h: 50 }, [other], 2).guides).toEqual([]);
});
