/*
 * Feeds raw input to the cleaner and expects either a complete, bounded input or null.
 */
import { expect, test } from 'vitest';
import { cleanBrowserInput } from './browserInput.ts';

// Bad numbers and buttons are replaced, while a bad key or an unknown type rejects the whole
// input. Held keys come back in the order of `MODIFIERS`, without the unknown 'x', and a key event
// loses its `x`.
test.each([
  [
    'a click beside the page, with a button that no mouse has',
    { type: 'mouseDown', x: 5000, y: -3, button: 'side', clickCount: 7 },
    { type: 'mouseDown', x: 1919, y: 0, button: 'left', clickCount: 3, modifiers: [] },
  ],
  [
    'held keys',
    { type: 'mouseMove', x: 1.6, y: Number.NaN, modifiers: ['meta', 'x', 'shift'] },
    { type: 'mouseMove', x: 2, y: 0, modifiers: ['shift', 'meta'] },
  ],
  [
    'a wild wheel',
    { type: 'mouseWheel', x: 1, y: 1, deltaX: '5', deltaY: 1e9 },
    { type: 'mouseWheel', x: 1, y: 1, deltaX: 0, deltaY: 10_000, modifiers: [] },
  ],
  ['a key', { type: 'keyDown', keyCode: 'PageDown', x: 3 }, { type: 'keyDown', keyCode: 'PageDown', modifiers: [] }],
  ['a key without a name', { type: 'char', keyCode: '' }, null],
  ['a key with a name that none has', { type: 'keyUp', keyCode: 'x'.repeat(13) }, null],
  ['something else', { type: 'gestureTap', x: 1, y: 1 }, null],
  ['nothing', null, null],
])('%s', (_what, given, input) => {
  expect(cleanBrowserInput(given)).toEqual(input);
});
