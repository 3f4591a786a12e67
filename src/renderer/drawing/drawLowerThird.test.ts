import { expect, test } from 'vitest';
import { typewriter } from '../../../test/typewriter.ts';
import { DEFAULT_LOWER_THIRD_STYLE, type LowerThirdStyle } from '../../shared/library/lowerThirds.ts';
import { lowerThirdBox, rgba } from './drawLowerThird.ts';

test.each<[string, string, Partial<LowerThirdStyle>, [x: number, y: number, w: number, h: number]]>([
  ['one line', 'Ana', {}, [96, 848.5, 129, 81.5]],
  ['two lines', 'Ana\nGuest speaker', {}, [96, 806.5, 255, 123.5]],
  ['more lines join the second', 'Ana\nGuest\nspeaker', {}, [96, 806.5, 255, 123.5]],
  ['too far to the right', 'Ana', { x: 0.94 }, [1471, 848.5, 129, 81.5]],
  ['too far up', 'Ana', { y: 0.05 }, [96, 0, 129, 81.5]],
  ['in the middle', 'Ana', { x: 0.5, align: 'center' }, [735.5, 848.5, 129, 81.5]],
  ['on the right', 'Ana', { x: 0.94, align: 'right' }, [1375, 848.5, 129, 81.5]],
  ['as wide as it may be', 'A'.repeat(100), { width: 0.5 }, [96, 848.5, 800, 81.5]],
])('a name strap with %s', (_, text, style, [x, y, w, h]) => {
  const box = lowerThirdBox(typewriter, text, { ...DEFAULT_LOWER_THIRD_STYLE, ...style }, 1600, 1000);
  // Rounded to tenths, because the sums are floating point.
  expect([box.x, box.y, box.w, box.h].map((side) => Math.round(side * 10) / 10)).toEqual([x, y, w, h]);
});

test('a colour with its opacity', () => {
  expect(rgba('#06050d', 0.86)).toBe('rgba(6, 5, 13, 0.86)');
});
