/*
 * Checks which action a key press gives, and how such an action changes a box within its limits.
 */
import { expect, test } from 'vitest';
import { keyPress as key } from '../../../test/keyPress.ts';
import { applyBoxAction, canvasAction } from './canvasKeys.ts';

/**
 * Two canvases with different units and rules: only the second keeps its boxes inside.
 */
const SLIDE = { width: 1920, height: 1080, minW: 10, minH: 4, contain: false };
const SCREEN = { width: 100, height: 100, minW: 5, minH: 5, contain: true };

test.each([
  [key('ArrowRight'), { kind: 'move', dx: 1, dy: 0 }],
  [key('ArrowRight', { ctrlKey: true, shiftKey: true }), { kind: 'resize', dw: 10, dh: 0 }],
  [key('ArrowRight', { altKey: true }), null],
  [key('Backspace'), { kind: 'delete' }],
  [key('Delete', { ctrlKey: true }), null],
  [key('F2'), { kind: 'edit' }],
  [key('Escape'), { kind: 'deselect' }],
  [key('x'), null],
])('%o on a slide', (event, action) => {
  expect(canvasAction(event, 1, 10)).toEqual(action);
});

test('widgets stay on the stage screen and are never too small to grab; elements may hang over a slide', () => {
  // 98 + 0.5 is 98.5, but a box 5 wide may begin at 95 at most.
  expect(applyBoxAction({ x: 98, y: 0, w: 5, h: 5 }, { kind: 'move', dx: 0.5, dy: 0 }, SCREEN).x).toBe(95);
  // Only 3 is left to the right of 97, yet the smallest width of 5 wins.
  expect(applyBoxAction({ x: 97, y: 0, w: 5, h: 5 }, { kind: 'resize', dw: 5, dh: 0 }, SCREEN).w).toBe(5);
  // 12 - 10 would be 2, which is raised to minH.
  expect(applyBoxAction({ x: 0, y: 0, w: 100, h: 12 }, { kind: 'resize', dw: 0, dh: -10 }, SLIDE).h).toBe(4);
  expect(applyBoxAction({ x: 0, y: 0, w: 100, h: 12 }, { kind: 'move', dx: -10, dy: 0 }, SLIDE).x).toBe(-10);
});
