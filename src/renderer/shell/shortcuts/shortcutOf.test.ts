/*
 * Checks which command a key press gives in a certain situation, or null where the key is left to
 * the page. `press` turns a written shortcut into the event data that `shortcutOf` reads, and the
 * situations are small variations of `nowhere`. The big table pairs both with the expected
 * command, so a new rule is mostly a new line there.
 */
import { expect, test } from 'vitest';
import { keyPress } from '../../../../test/keyPress.ts';
import { type Situation, shortcutOf } from './shortcutOf.ts';

/** "Ctrl+Shift+O"; digits and brackets by their place on the keyboard. */
function press(keys: string, altGraph = false) {
  // The last part is the key and the ones before it are held: `Ctrl+Shift+[` leaves Ctrl and
  // Shift, and `pop` takes the bracket.
  const held = keys.split('+');
  const key = held.pop() ?? '';
  // Digits and brackets get a code; for other keys it is empty, so they can be found by what they
  // type alone.
  const code = { '[': 'BracketLeft', ']': 'BracketRight' }[key] ?? (/^\d$/.test(key) ? `Digit${key}` : '');
  const modifiers = { ctrlKey: held.includes('Ctrl'), metaKey: held.includes('Cmd'), altKey: held.includes('Alt') };
  // Imitates a keyboard on which Shift changes the digit: `Ctrl+Shift+1` arrives as "!" with the
  // code `Digit1`, so `channel` can be found by the place of the key alone.
  const typed = held.includes('Shift') && key === '1' ? '!' : key;
  return { ...keyPress(typed === 'Space' ? ' ' : typed, { ...modifiers, shiftKey: held.includes('Shift') }), code, altGraph };
}

/**
 * Plain studio with nothing in the way; the other situations change one or two facts of it.
 */
const nowhere: Situation = {
  field: null,
  needs: { arrows: false, space: false, enter: false },
  taken: false,
  covered: false,
  ownUndo: false,
  suggestion: false,
};
const inField: Situation = { ...nowhere, field: 'typed' };
/**
 * Differs from a typed field for undo, which works here, but blocks plain keys and `output` just
 * the same.
 */
const inList: Situation = { ...nowhere, field: 'list' };
const inDialog: Situation = { ...nowhere, covered: true };
const heard: Situation = { ...nowhere, suggestion: true };
/**
 * Merges into the needs instead of replacing them, so keys not named stay as in `around`:
 * `needing({ enter: true }, heard)` keeps the suggestion.
 */
const needing = (keys: Partial<Situation['needs']>, around = nowhere): Situation => ({ ...around, needs: { ...around.needs, ...keys } });

// Columns are the keys, words for the title of the test, the situation and the result. The words
// are not checked. Pairs of lines for the same key show which fact decides: F6 moves on from a
// field but gives null in a dialog.
test.each<[string, string, Situation, string | null]>([
  ['Ctrl+K', 'in a field and over a dialog', { ...inField, covered: true }, 'palette'],
  ['Ctrl+Shift+K', 'is another one', nowhere, 'liveVideo'],
  ['Ctrl+Z', 'takes back typing in a field', inField, null],
  ['Ctrl+Z', 'has nothing to take back in a list', inList, 'undo'],
  ['Cmd+Z', 'on a Mac', inDialog, 'undo'],
  ['Ctrl+Shift+Z', 'goes the other way', nowhere, 'redo'],
  ['Ctrl+Y', 'does the same', nowhere, 'redo'],
  ['Ctrl+Z', 'is left to an editor with steps of its own', { ...inDialog, ownUndo: true }, null],
  ['Ctrl+Alt+Z', 'is nothing', nowhere, null],
  ['Ctrl+Shift+O', 'over another dialog', inDialog, 'outputs'],
  ['Ctrl+Shift+1', 'types !', inField, 'channel'],
  ['Ctrl+Shift+[', 'in a field', inField, 'countdownLess'],
  ['F2', 'in a field of a dialog', { ...inField, covered: true }, 'black'],
  ['Ctrl+Shift+F3', 'with whatever is held', nowhere, 'clear'],
  ['Alt+F4', 'closes the window', nowhere, null],
  ['Ctrl+Alt+3', '', nowhere, 'output'],
  ['Ctrl+Alt+3', 'may type a character', inField, null],
  ['Ctrl+Alt+3', 'behind a dialog', inDialog, null],
  ['F6', 'in a field', inField, 'nextPane'],
  ['F6', 'stays in a dialog', inDialog, null],
  ['?', 'typed', inField, null],
  ['Space', 'on a plain button', needing({ enter: true }), 'goLive'],
  ['Space', 'on a switch', needing({ space: true }), null],
  ['ArrowDown', 'on a plain button', nowhere, 'next'],
  ['ArrowDown', 'in a list', needing({ arrows: true }), null],
  ['ArrowDown', 'that a row has used', { ...nowhere, taken: true }, null],
  ['b', 'behind a dialog', inDialog, null],
  ['B', '', nowhere, 'black'],
  ['Enter', 'with a suggestion', heard, 'suggestionLive'],
  ['Shift+Enter', 'with a suggestion', heard, 'suggestionPreview'],
  ['Delete', 'with a suggestion', heard, 'suggestionDismiss'],
  ['Enter', 'presses a button', needing({ enter: true }, heard), null],
  ['Enter', 'with nothing suggested', nowhere, null],
])('%s %s', (keys, _where, situation, shortcut) => {
  expect(shortcutOf(press(keys), situation)).toBe(shortcut);
});

// The same keys give `output` in the table above; here just the AltGr flag differs, and it alone
// must turn the result to null.
test('a character typed with AltGr reaches the page', () => {
  expect(shortcutOf(press('Ctrl+Alt+3', true), nowhere)).toBeNull();
});
