/*
 * Collects the keys of the records that have any and fails on one listed twice.
 */
import { expect, test } from 'vitest';
import { COMMANDS } from './commands.ts';

test('each key asks for one thing', () => {
  const keys = Object.values(COMMANDS).flatMap((record): readonly string[] => ('keys' in record ? record.keys : []));
  expect(keys.filter((key, index) => keys.indexOf(key) !== index)).toEqual([]);
});
