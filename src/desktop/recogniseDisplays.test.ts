/*
 * Checks on made-up screens that a display gets its old number back through whatever still fits:
 * the browser's id, its name, its place or its size.
 */
import { expect, test } from 'vitest';
import { recogniseDisplays } from './recogniseDisplays.ts';

const screen = (left: number, width: number, label = '', id = `${label}${left}${width}`) => ({
  left,
  top: 0,
  width,
  height: (width * 9) / 16,
  availLeft: left,
  availTop: 0,
  availWidth: width,
  availHeight: (width * 9) / 16,
  devicePixelRatio: 1,
  orientation: { type: 'landscapePrimary' as const, angle: 0 },
  colorDepth: 24,
  isExtended: true,
  isInternal: false,
  isPrimary: left === 0,
  label,
  id,
});

/**
 * With nothing known yet, numbers follow the order of the list: Desk 1, Beamer 2, the unnamed one
 * 3, X 4.
 */
const known = recogniseDisplays(
  [screen(0, 1920, 'Desk'), screen(1920, 1920, 'Beamer'), screen(3840, 1280), screen(5120, 1280, '', 'X')],
  [],
);

// In the fourth case X stands where 3 stood, but its id and size (8 + 1) outweigh the place and
// size of 3 (2 + 1).
test.each([
  ['after a restart in another order', [screen(1920, 1920, 'Beamer'), screen(0, 1920, 'Desk')], [2, 1]],
  ['a beamer plugged in at the other side', [screen(0, 1920, 'Beamer'), screen(1920, 1920, 'Desk')], [2, 1]],
  ['without a name, by its place', [screen(0, 1920, 'Desk'), screen(3840, 1920)], [1, 3]],
  ['moved up when another was unplugged', [screen(0, 1920, 'Desk'), screen(3840, 1280, '', 'X')], [1, 4]],
  ['a display never seen before', [screen(0, 1920, 'Desk'), screen(1920, 1920, 'Foyer')], [1, 5]],
])('a display keeps its number: %s', (_what, screens, ids) => {
  expect(recogniseDisplays(screens, known).map(({ id }) => id)).toEqual(ids);
});
