/*
 * Pins down how keys, held modifiers, mouse buttons, pointer places, wheel turns and cursor names
 * are translated between the studio and a web page. The functions are pure, so the tables of input
 * and expected result need no setup and no order. What the rows mostly guard is the edge: unknown
 * keys, a box without size, an extra button, a cursor name that is no plain word.
 */
import { expect, test } from 'vitest';
import { buttonOf, cssCursor, keyCodeFor, modifiersOf, pointIn, typesCharacter, wheelPixels } from './pageInput.ts';

const NONE = { shiftKey: false, ctrlKey: false, altKey: false, metaKey: false };

test.each([
  ['a', {}, 'a', true],
  ['é', {}, 'é', true],
  ['🙂', {}, '🙂', true],
  [' ', {}, 'Space', true],
  ['Enter', {}, 'Enter', true],
  ['c', { ctrlKey: true }, 'c', false],
  ['P', { ctrlKey: true, shiftKey: true }, 'P', false],
  ['ArrowUp', {}, 'Up', false],
  ['Tab', {}, 'Tab', false],
  ['F3', {}, 'F3', false],
  ['F12', {}, 'F12', false],
  ['F13', {}, null, false],
  ['Shift', { shiftKey: true }, null, false],
  ['Dead', {}, null, false],
])('the key %j with %j goes to the page as %j, and types: %j', (key, held, code, types) => {
  expect(keyCodeFor(key)).toBe(code);
  // Ctrl+C still goes to the page as a key, yet types nothing. Enter types although its name is
  // longer than one character.
  expect(typesCharacter(key, modifiersOf({ ...NONE, ...held }))).toBe(types);
});

test('held keys and buttons have the names of the page', () => {
  expect(modifiersOf({ shiftKey: true, ctrlKey: true, altKey: true, metaKey: true })).toEqual(['shift', 'control', 'alt', 'meta']);
  // A fourth button has no name in the list and counts as the left one.
  expect([0, 1, 2, 3].map((button) => buttonOf({ button }))).toEqual(['left', 'middle', 'right', 'left']);
});

// In the second row the scale is 0.5, so the picture is 540 high in a box of 740 and 100 pixels
// stay free above it: 120 - 20 - 100 gives y 0. Without any size the scale falls back to 1, which
// avoids a division by zero and gives the middle of the page.
test.each([
  ['in the middle', { width: 960, height: 540 }, { clientX: 580, clientY: 290 }, { x: 960, y: 540 }],
  ['with room above and below', { width: 960, height: 740 }, { clientX: 100, clientY: 120 }, { x: 0, y: 0 }],
  ['in a box that is not there yet', { width: 0, height: 0 }, { clientX: 100, clientY: 20 }, { x: 960, y: 540 }],
])('a point %s', (_what, size, pointer, point) => {
  const box = { left: 100, top: 20, right: 0, bottom: 0, x: 100, y: 20, ...size };
  expect(pointIn(box, pointer)).toEqual(point);
});

test('a wheel turns by pixels, lines and pages', () => {
  const turned = [0, 1, 2].map((deltaMode) => wheelPixels({ deltaX: 1, deltaY: 3, deltaMode }));
  expect(turned).toEqual([
    { deltaX: 1, deltaY: 3 },
    { deltaX: 40, deltaY: 120 },
    { deltaX: 1080, deltaY: 3240 },
  ]);
});

test('the pointer has the shape that the page wants, if the studio knows it', () => {
  expect(['pointer', 'vertical-text', 'custom', 'url(x)', ''].map(cssCursor)).toEqual([
    'pointer',
    'vertical-text',
    'default',
    'default',
    'default',
  ]);
});
