/*
 * Draws small layouts with a short verse and looks at the elements and the overlay that result.
 * The layouts pass through the cleaning first, so a test names only what differs from the default,
 * and the numbers expected include the rounding done there.
 */
import { expect, test } from 'vitest';
import { cleanLayout, DEFAULT_LAYOUTS } from './templateLayouts.ts';
import { templateSlide } from './templateSlide.ts';
import type { TemplateContent } from './templates.ts';
import { DEFAULT_THEME_DEF } from './themes.ts';

const john: TemplateContent = { heading: null, label: 'John 11:35', sublabel: 'KJV', body: 'Jesus wept.' };
/**
 * The overlay id is fixed to "band". A null from the cleaning would be a mistake in the test
 * itself, hence the error.
 */
const drawn = (layout: unknown, content = john) => {
  const template = cleanLayout(layout);
  if (!template) throw new Error('No template');
  return templateSlide({ ...DEFAULT_THEME_DEF, layout: template }, content, 'band');
};
/**
 * Reduces the elements to short lines, in drawing order, so that one comparison covers presence,
 * order and words.
 */
const shown = (layout: unknown, content = john) =>
  drawn(layout, content).elements.map((element) => (element.type === 'text' ? `${element.id}: ${element.text}` : element.id));

test('a band shows its panel and the fields that have words', () => {
  expect(shown({ kind: 'scripture' })).toEqual(['panel', 'reference: John 11:35', 'version: KJV', 'body: Jesus wept.']);
  expect(shown({ kind: 'scripture', panel: { show: false } }, { ...john, sublabel: null })).toEqual([
    'reference: John 11:35',
    'body: Jesus wept.',
  ]);
  // The default heading is hidden but has words of its own; they show once it is switched on,
  // until the content brings a heading.
  const withHeading = { kind: 'scripture', fields: { heading: { show: true } } };
  expect(shown(withHeading)).toContain('heading: Scripture');
  expect(shown(withHeading, { ...john, heading: 'Today' })).toContain('heading: Today');
});

test('a field stands inside the padding of its band, and the band moves as one', () => {
  const { elements, overlay } = drawn({ kind: 'scripture', holdSec: 1.25, exit: { type: 'scale', durationMs: 0 } });
  const { box, padding } = DEFAULT_LAYOUTS.scripture;
  // Across that is 120 + 28 + 1124 = 1272, and down 760 + 28 + 0 = 788.
  expect(elements.find(({ id }) => id === 'version')?.box).toEqual({ x: box.x + padding + 1124, y: box.y + padding, w: 500, h: 50 });
  expect(elements.every(({ animation }) => animation.type === 'none')).toBe(true);
  // The time of 1.25 seconds is cleaned to 1.3 and so gives 1300 milliseconds. A scale that lasts
  // 0 milliseconds turns into no animation, and the entrance is the default one.
  expect(overlay).toEqual({
    id: 'band',
    box,
    entrance: { type: 'slide-up', durationMs: 450, delayMs: 0 },
    exit: { type: 'none', durationMs: 0, delayMs: 0 },
    holdMs: 1300,
  });
});

test('a panel has a line only with a border that has a width', () => {
  // The panel comes before the fields, so it is the first element.
  const panel = (border: unknown) => drawn({ kind: 'lyrics', panel: { border, opacity: 1 } }).elements[0];
  expect(panel({ color: '#ff0000', width: 3 })).toMatchObject({ stroke: '#ff0000', strokeWidth: 3 });
  expect(panel({ color: '#ff0000', width: 0 })).toMatchObject({ stroke: null, strokeWidth: 0 });
  expect(panel(null)).not.toHaveProperty('opacity');
});
