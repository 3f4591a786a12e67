/*
 * Pins which JSON value is taken from an answer that is wordy, broken or cut off.
 */
import { expect, test } from 'vitest';
import { extractJson } from './extractJson.ts';

// In the third row the missing quote puts the inner brace inside a string, so only a second walk,
// begun at that brace, finds the pair.
test.each([
  ['Here it is:\n```json\n{"verse": [1, 2]}\n```\nAmen!', { verse: [1, 2] }],
  ['{"broken": [1, 2} but {"whole": true}', { whole: true }],
  ['{"broken: {"nested": 1}', { nested: 1 }],
  ['It says {"text": "a } and a \\" in it"}', { text: 'a } and a " in it' }],
  [' 7 ', 7],
  ['No verse fits.', undefined],
  ['{"cut": ["off', undefined],
  ['', undefined],
])('%j holds %j', (answer, value) => {
  expect(extractJson(answer)).toEqual(value);
});
