/*
 * Checks how loose data becomes slide elements and whole slides: defaults filled in, numbers
 * clamped, texts cut and undrawable elements dropped.
 */
import { expect, test } from 'vitest';
import { cleanElement, cleanSlideDoc } from './slideDocs.ts';

/**
 * A fixed id makes it visible when an element had none of its own.
 */
const clean = (element: unknown) => cleanElement(element, () => 'fresh');

// Rows list only the fields they care about, since toMatchObject ignores the rest. An empty
// animation record gets 500 ms, a missing one 0.
test.each([
  [
    { type: 'shape', fill: null },
    { id: 'fresh', fill: null, stroke: null, shape: 'rect' },
  ],
  [
    { type: 'shape', fill: 'red', stroke: 'red' },
    { fill: '#8b5cf6', stroke: '#ffffff' },
  ],
  [{ type: 'shape', box: { x: -5000, w: 2 } }, { box: { x: -1920, y: 0, w: 4, h: 200 } }],
  [
    { type: 'text', id: 'x'.repeat(70), text: ' a\r\n' },
    { id: 'x'.repeat(64), text: ' a\n' },
  ],
  [
    { type: 'text', animation: {} },
    { text: '', animation: { type: 'none', durationMs: 500, delayMs: 0 } },
  ],
  [{ type: 'text' }, { animation: { type: 'none', durationMs: 0, delayMs: 0 } }],
  [
    { type: 'image', mediaId: 'm', fit: 'fill' },
    { mediaId: 'm', fit: 'contain' },
  ],
])('the element %j becomes %j', (given, cleaned) => {
  expect(clean(given)).toMatchObject(cleaned);
});

test('a slide keeps the elements that can be drawn, of the first 200', () => {
  // 250 elements in all; the first 200 include the image without a file and the unknown chart,
  // which leaves 198.
  const elements = [{ type: 'image' }, { type: 'chart' }, ...Array.from({ length: 248 }, () => ({ type: 'text' }))];
  const slide = cleanSlideDoc({ elements, background: { kind: 'image' }, notes: ' a\r' }, () => 'fresh');
  expect(slide.elements).toHaveLength(198);
  expect(slide).toMatchObject({ background: null, notes: ' a\n', videoMediaId: null });
});
