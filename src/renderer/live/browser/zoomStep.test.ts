/*
 * Checks the step table at a step, between two steps and at both ends, where the zoom stays put.
 */
import { expect, test } from 'vitest';
import { zoomStep } from './zoomStep.ts';

test.each([
  [1, 0.9, 1.1],
  [1.05, 1, 1.1],
  [0.25, 0.25, 0.33],
  [5, 4, 5],
])('from %d the page gets smaller to %d and larger to %d', (zoom, smaller, larger) => {
  expect([zoomStep(zoom, 'out'), zoomStep(zoom, 'in')]).toEqual([smaller, larger]);
});
