/*
 * Checks the gap that a section moves to by applying it with `moveBlock` and comparing the
 * resulting order of ids.
 */
import { expect, test } from 'vitest';
import { moveBlock } from '../../../../shared/library/moveBlock.ts';
import { type Row, sectionBlock } from '../sections.ts';
import { sectionMoveGap } from './sectionMoveGap.ts';

/**
 * Capitals sort before 'a' and so become headers: V is at 2, W at 4. Moving W up passes two rows,
 * so its gap is 4 - 2 = 2.
 */
const rows = [...'abVcWd'].map((id): Row => ({ id, type: id < 'a' ? 'header' : 'song' }));

test.each([
  ['W', -1, 'abWdVc'],
  // What stood above every section now belongs to it.
  ['V', -1, 'VcabWd'],
  ['V', 1, 'abWdVc'],
  ['W', 1, null],
] as const)('section %s moves by %i with all of its rows', (heading, step, order) => {
  const gap = sectionMoveGap(rows, heading, step);
  const moved = gap === null ? null : moveBlock(rows, sectionBlock(rows, heading), gap);
  expect(moved?.map(({ id }) => id).join('') ?? null).toBe(order);
});

test('the first row of all cannot move up', () => {
  expect(sectionMoveGap(rows.slice(2), 'V', -1)).toBeNull();
});
