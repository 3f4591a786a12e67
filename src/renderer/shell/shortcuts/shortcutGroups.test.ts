/*
 * Pins the number of rows in each group, so a key added or removed must be counted here, and
 * checks that related keys share one row.
 */
import { expect, test } from 'vitest';
import { SHORTCUT_GROUPS } from './shortcutGroups.ts';

test('the list tells every key, and once what several do', () => {
  expect(SHORTCUT_GROUPS.map(({ rows }) => rows.length)).toEqual([20, 6, 12, 16, 10, 7, 2]);
  expect(SHORTCUT_GROUPS[0]?.rows).toContainEqual({ does: 'shortcutList.countdownMinute', keys: ['Ctrl+Shift+[', 'Ctrl+Shift+]'] });
  expect(SHORTCUT_GROUPS[0]?.rows).toContainEqual({ does: 'shortcutList.outputOnAir', keys: ['Ctrl+Alt+1–9'] });
});
