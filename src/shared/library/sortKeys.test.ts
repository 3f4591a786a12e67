/*
 * Pins exact keys for single gaps, the errors where nothing fits, and the order that must survive
 * odd or often repeated moves. The expected keys are written out, so a change in how a middle
 * digit is picked shows here even if the order still holds.
 */
import { expect, test } from 'vitest';
import { keyBetween, keysBetween, rekey } from './sortKeys.ts';

test.each([
  [null, null, 'i'],
  ['i', null, 'r'],
  [null, 'i', '9'],
  ['a', 'b', 'ai'],
  ['zz', null, 'zzi'],
  [null, '1', '0i'],
  ['a', 'a01', 'a00i'],
])('between %s and %s is %s', (a, b, key) => {
  expect(keyBetween(a, b)).toBe(key);
});

test.each([
  ['i', 'i', 'Position i is not before i'],
  ['a', 'a0', 'There is no position between a and a0'],
  [null, '0', 'There is no position between the start and 0'],
])('nothing fits between %s and %s', (a, b, problem) => {
  expect(() => keyBetween(a, b)).toThrow(problem);
});

test('many keys at once stay short', () => {
  expect(keysBetween(null, null, 5)).toEqual(['5', '9', 'i', 'n', 'r']);
  expect(keysBetween('a', 'b', 3)).toEqual(['a9', 'ai', 'ar']);
  expect(Math.max(...keysBetween(null, null, 300).map((key) => key.length))).toBeLessThanOrEqual(3);
});

test('a moved item gets a new key and all others keep theirs', () => {
  expect(rekey(['r', '5', '9', 'i', 'n'])).toEqual(['3', '5', '9', 'i', 'n']);
  expect(rekey(['5', 'i', '9', 'n', null])).toEqual(['5', '7', '9', 'n', 'u']);
});

// "0", "a0" and "B" do not match the pattern of a key, and of the two equal "a" one is kept, since
// kept keys must rise strictly. Comparing with a sorted set checks order and uniqueness at once.
test('keys that leave no room, from another computer, are replaced', () => {
  const keys = rekey([null, '0', null, 'a', 'a0', 'a', 'B']);
  expect(keys).toEqual([...new Set(keys)].sort());
  expect(keys).toContain('a');
});

test('thousands of moves to the same place keep the order', () => {
  let keys = keysBetween(null, null, 20);
  // The first item goes behind the next nine, so new keys keep crowding into the same gap.
  for (let move = 0; move < 2000; move++) keys = rekey([...keys.slice(1, 10), keys[0] ?? null, ...keys.slice(10)]);
  expect(keys).toEqual([...new Set(keys)].sort());
});
