import { expect, test } from 'vitest';
import type { DisplayInfo } from './displays.ts';
import { plannedWindow } from './outputs.ts';

const bounds = { x: 0, y: 0, width: 1920, height: 1080 };
const display = (id: number, hasOperatorWindow: boolean): DisplayInfo => ({
  ...{ id, label: `Display ${id}`, bounds, scaleFactor: 1, primary: hasOperatorWindow, hasOperatorWindow },
});
const [booth, wall] = [display(1, true), display(2, false)];
const automatic = { enabled: true, mode: 'fullscreen', displayId: null, displayLabel: null } as const;
const chosen = { ...automatic, displayId: 2 };
const [onWall, inFrame, waits] = [{ open: true, display: wall }, { open: true, display: null }, { open: false }];

test.each([
  ['fills the free display', automatic, [booth, wall], onWall],
  ['stands in a frame when no display is free', automatic, [booth], inFrame],
  ['waits for the display that was chosen', chosen, [booth], { ...waits, displayConnected: false }],
  ['stands in a frame without its display', { ...chosen, mode: 'window' as const }, [booth], inFrame],
  ['has no window when it is off', { ...chosen, enabled: false }, [booth, wall], { ...waits, displayConnected: true }],
  ['has no window when it is seen over the network only', { ...chosen, mode: 'headless' as const }, [booth, wall], waits],
])('an output %s', (_what, output, displays, plan) => {
  // Only the fields that a row names are compared, so the bare `waits` of the headless row says
  // nothing of `displayConnected`.
  expect(plannedWindow(output, displays, { standIn: false })).toMatchObject(plan);
});

test('a frame can stand in for a display that is away', () => {
  expect(plannedWindow(chosen, [booth], { standIn: true })).toEqual({ open: true, display: null, displayConnected: false });
});
