/*
 * Checks how the shortcuts of several named actions are joined into one string.
 */
import { expect, test } from 'vitest';
import { spokenKeys } from './keys.ts';

test('screen readers are told the keys of a row by their names', () => {
  expect(spokenKeys('listReorder', 'listAdd', 'listChoose')).toBe('Alt+ArrowUp Alt+ArrowDown Control+Enter Control+Space');
});
