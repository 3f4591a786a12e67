/*
 * Feeds broken, oversized and good layouts through the cleaning and compares what comes out. The
 * expected objects of single widgets name only the values that matter, as the match is partial.
 */
import { expect, test } from 'vitest';
import { BAND_STAGE_LAYOUT, cleanSavedStageLayout, cleanStageLayout, DEFAULT_STAGE_LAYOUT } from './stageLayouts.ts';

/**
 * The clock is there so that a row can leave out the kind; without a known kind there would be no
 * widget to look at.
 */
const widget = (changes: object) => cleanStageLayout({ widgets: [{ kind: 'clock', ...changes }] }).widgets[0];

test.each([
  [
    { x: 90, w: 30 },
    { x: 90, w: 10 },
  ],
  [
    { x: 97, w: 30 },
    { x: 95, w: 5 },
  ],
  [{ x: 95 }, { w: 5 }],
  [{ x: 33.3, w: 100 }, { w: 66.7 }],
  [
    { x: 12.34, fontSize: 0.5 },
    { x: 12.3, fontSize: 1 },
  ],
  [
    { y: '5', align: 'middle', color: '#FFF' },
    { y: 0, h: 10, align: 'left', color: '#ffffff' },
  ],
  [{ id: '' }, { id: 'w0' }],
])('a widget %j stands on the stage screen at %j', (given, stored) => {
  expect(widget(given)).toMatchObject(stored);
});

test('a layout keeps its first widgets, and those that it knows keep their ids', () => {
  // Fifty are given and the first 40 are looked at. The unknown second one drops out afterwards,
  // which leaves 39, and "w1" stays unused.
  const kinds = ['clock', 'weather', ...Array.from({ length: 48 }, () => 'next')];
  const { background, widgets } = cleanStageLayout({ background: '#abc', widgets: kinds.map((kind) => ({ kind })) });
  expect(background).toBe('#000000');
  expect(widgets.map(({ id }) => id)).toEqual(['w0', ...Array.from({ length: 38 }, (_, index) => `w${index + 2}`)]);
});

test('the layouts that ship are stored as they are', () => {
  expect(cleanStageLayout(DEFAULT_STAGE_LAYOUT)).toEqual(DEFAULT_STAGE_LAYOUT);
  expect(cleanStageLayout(BAND_STAGE_LAYOUT)).toEqual(BAND_STAGE_LAYOUT);
  expect(() => cleanSavedStageLayout({ name: ' ', def: DEFAULT_STAGE_LAYOUT })).toThrow('The layout needs a name');
});
