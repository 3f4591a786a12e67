/*
 * Checks that chosen rows move together and keep their order in the list.
 */
import { expect, test } from 'vitest';
import { moveBlock } from './moveBlock.ts';

// The gap is counted before the move: gap 3 of ABCDE has A and C staying before it, so BD goes in
// after two rows.
test.each([
  ['ABCD', 'BC', 4, 'ADBC'],
  ['ABCD', 'BC', 0, 'BCAD'],
  ['ABCD', 'BC', 2, 'ABCD'],
  ['ABCDE', 'DB', 3, 'ACBDE'],
  ['ABC', 'A', 99, 'BCA'],
  ['ABC', 'C', -1, 'CAB'],
  ['ABC', 'X', 0, 'ABC'],
])('of %s, %s dropped at gap %i gives %s', (rows, ids, index, moved) => {
  const row = (id: string) => ({ id });
  expect(moveBlock([...rows].map(row), [...ids], index)).toEqual([...moved].map(row));
});
