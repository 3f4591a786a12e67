/*
 * Checks how outputs and settings are edited, above all which display a new output gets. The
 * displays are a plain list that tests change to connect or disconnect one; display 2 is the
 * projector, and the operator's own is not offered.
 */
import { beforeEach, expect, test } from 'vitest';
import { display, type EditableLibrary, editableLibrary, output } from '../../../../test/editableLibrary.ts';

let it: EditableLibrary;
beforeEach(() => {
  it = editableLibrary();
});

test('a new output takes a display that nobody looks at yet, and without one it stays off', () => {
  it.displays.push(display(3, 'Foyer', false));
  // Hall now fills display 2, which leaves 3 for the new output.
  it.library.updateOutput('Hall', { mode: 'fullscreen' });
  it.library.createOutput();
  expect(it.outputs.list()[2]).toMatchObject({ displayId: 3, displayLabel: 'Foyer', mode: 'fullscreen', enabled: true, position: 2 });
  // Both displays are filled, so this one gets none and starts switched off.
  it.library.createOutput();
  expect(it.outputs.list()[3]).toMatchObject({ displayId: null, mode: 'fullscreen', enabled: false });
  // An output that is off fills nothing, so display 2 is free again.
  it.library.updateOutput('Hall', { enabled: false });
  it.library.createOutput();
  expect(it.outputs.list()[4]).toMatchObject({ displayId: 2, enabled: true });
});

test('a new output opens in a window where the studio has the only display, and there is an end to them', () => {
  // Disconnects the projector and leaves only the display with the operator's window.
  it.displays.pop();
  it.library.createOutput();
  expect(it.outputs.list()[2]).toMatchObject({ name: 'Output 3', displayId: null, displayLabel: null, mode: 'window', enabled: true });
  // The third exists already; thirteen more make 16.
  for (let n = 4; n <= 16; n++) it.library.createOutput();
  expect(() => it.library.createOutput()).toThrow('Orvella drives up to 16 outputs');
  expect(it.outputs.list()).toHaveLength(16);
});

test('an output remembers how its display was called until it has none', () => {
  it.library.updateOutput('Hall', { displayId: 2 });
  expect(it.outputs.get('Hall')?.displayLabel).toBe('Projector');
  // The label goes with the display, so the record equals the untouched one again.
  it.library.updateOutput('Hall', { displayId: null });
  expect(it.outputs.get('Hall')).toEqual(output('Hall'));
});

test('what is as it was is no step, but a list that is set is one', () => {
  it.library.updateOutput('Hall', { ...output('Hall') });
  it.library.removeOutput('gone');
  it.library.setSetting('clock.format', '12h');
  it.library.setSetting('production.logoMediaId', null);
  expect(() => it.library.updateOutput('gone', {})).toThrow('No output gone');
  expect(it.steps.done).toBe(0);

  it.library.setSetting('automation.schedules', []);
  expect(it.history.undoLabel).toBe('change automation.schedules');
});
