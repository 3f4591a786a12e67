/*
 * Changes outputs and settings in a small test library and checks the stored outcome. It covers
 * how a display is picked, what becomes of its remembered label, and which calls leave the history
 * untouched.
 */
import { beforeEach, expect, test } from 'vitest';
import { type EditableLibrary, editableLibrary, output } from '../../../test/editableLibrary.ts';

let it: EditableLibrary;
beforeEach(() => {
  it = editableLibrary();
});

test('a new output takes the first display that the studio leaves free', () => {
  it.edits.createOutput();
  expect(it.outputs.list()[2]).toMatchObject({ displayId: 2, displayLabel: 'Projector', mode: 'fullscreen', position: 2 });
  it.displays.pop();
  it.edits.createOutput();
  expect(it.outputs.list()[3]).toMatchObject({ name: 'Output 4', displayId: null, displayLabel: null, mode: 'window' });
  // Two outputs came with the library and two were made above, so `n` runs from the fifth to the
  // sixteenth and the next one is refused.
  for (let n = 5; n <= 16; n++) it.edits.createOutput();
  expect(() => it.edits.createOutput()).toThrow('Orvella drives up to 16 outputs');
  expect(it.outputs.list()).toHaveLength(16);
});

test('an output remembers how its display was called until it has none', () => {
  it.edits.updateOutput('Hall', { displayId: 2 });
  expect(it.outputs.get('Hall')?.displayLabel).toBe('Projector');
  it.edits.updateOutput('Hall', { displayId: null });
  expect(it.outputs.get('Hall')).toEqual(output('Hall'));
});

test('what is as it was is no step, but a list that is set is one', () => {
  it.edits.updateOutput('Hall', { ...output('Hall') });
  it.edits.removeOutput('gone');
  it.edits.setSetting('clock.format', '12h');
  it.edits.setSetting('production.logoMediaId', null);
  expect(() => it.edits.updateOutput('gone', {})).toThrow('No output gone');
  // Removing an unknown output does nothing, while updating one throws; neither counts as a step.
  expect(it.steps.done).toBe(0);

  // The new array is another object than the stored one, so even an empty list makes a step.
  it.edits.setSetting('automation.schedules', []);
  expect(it.history.undoLabel).toBe('change automation.schedules');
});
