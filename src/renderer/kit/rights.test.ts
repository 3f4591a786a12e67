/*
 * Checks the one or two letters that stand for a person's name.
 */
import { expect, test } from 'vitest';
import { initials } from './rights.ts';

test.each([
  ['  Ada  de la  Cruz ', 'AC'],
  ['ada', 'AD'],
  ['É', 'É'],
  ['  ', '?'],
  ['😀 b', '😀B'],
])('%j is marked %s', (name, mark) => {
  expect(initials(name)).toBe(mark);
});
