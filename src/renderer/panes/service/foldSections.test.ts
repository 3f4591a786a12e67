/*
 * Checks folding on one small service, with a folded section, a row kept in sight and a folded id
 * that matches nothing.
 */
import { expect, test } from 'vitest';
import { foldSections } from './foldSections.ts';
import type { Row } from './sections.ts';

/**
 * Capitals sort before "a", so V and W are headings and the rest songs. Row a stands before any
 * heading and is counted nowhere.
 */
const rows = [...'aVbcWd'].map((id): Row => ({ id, type: id < 'a' ? 'header' : 'song' }));

test('a folded section hides its rows but not those on the screens, and counts them all', () => {
  const { hidden, counts } = foldSections(rows, ['V', 'gone'], ['c', null]);
  expect([...hidden]).toEqual(['b']);
  expect([...counts]).toEqual([
    ['V', 2],
    ['W', 1],
  ]);
});
