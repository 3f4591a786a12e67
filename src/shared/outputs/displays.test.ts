/*
 * Checks which display an output gets: by its id, by its label when no display has that id, or by
 * the program's choice when the id is null. Where `resolveDisplay` gives null, `?.id` makes it the
 * undefined of the table.
 */
import { expect, test } from 'vitest';
import { type DisplayInfo, resolveDisplay } from './displays.ts';

const display = (id: number, label: string, more: Partial<DisplayInfo> = {}): DisplayInfo => ({
  id,
  label,
  bounds: { x: 0, y: 0, width: 1920, height: 1080 },
  scaleFactor: 1,
  primary: false,
  hasOperatorWindow: false,
  ...more,
});
/**
 * It holds the studio window, so only a match by id may take it.
 */
const booth = display(1, 'Booth', { hasOperatorWindow: true });
const wall = display(2, 'Wall', { primary: true });
const beamer = display(3, 'Beamer');
/**
 * Shares its label with `beamer`, which makes a search by name ambiguous.
 */
const twin = display(4, 'Beamer');

test.each([
  ['its own choice: neither the studio nor the primary display', null, null, [booth, wall, beamer], 3],
  ['its own choice: the primary display when no other is free', null, null, [booth, wall], 2],
  ['its own choice: none beside the studio', null, null, [booth], undefined],
  ['the chosen display, even under the studio', 1, 'Booth', [booth, wall], 1],
  ['the only display with the chosen name', 9, 'Beamer', [booth, beamer], 3],
  ['no display of the chosen name under the studio', 9, 'Booth', [booth, wall], undefined],
  ['none of two with the chosen name', 9, 'Beamer', [beamer, twin], undefined],
])('an output takes %s', (_which, displayId, displayLabel, displays, taken) => {
  expect(resolveDisplay({ displayId, displayLabel }, displays)?.id).toBe(taken);
});
