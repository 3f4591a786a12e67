/*
 * Pins how a Range header turns into inclusive byte places; with 1000 bytes the last place is 999.
 */
import { expect, test } from 'vitest';
import { byteRange } from './byteRange.ts';

test.each([
  ['bytes=0-', { start: 0, end: 999 }],
  [' bytes=100-2000 ', { start: 100, end: 999 }],
  ['bytes=-200', { start: 800, end: 999 }],
  ['bytes=-2000', { start: 0, end: 999 }],
  ['bytes=-0', 'unsatisfiable'],
  ['bytes=500-100', 'unsatisfiable'],
  ['bytes=1000-', 'unsatisfiable'],
  ['bytes=0-99,200-299', 'all'],
  ['bytes=-', 'all'],
  ['lines=0-9', 'all'],
  [null, 'all'],
])('of 1000 bytes %j asks for %j', (header, range) => {
  expect(byteRange(header, 1000)).toEqual(range);
});

// Even an open range fails here, because a start of 0 is not below a size of 0.
test('an empty file has no range', () => {
  expect(byteRange('bytes=0-', 0)).toBe('unsatisfiable');
});
