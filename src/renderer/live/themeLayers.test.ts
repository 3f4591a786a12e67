/*
 * Runs small theme definitions through cleanTheme and themeLayers, and checks both the layers
 * below the slide and the ids of the slide's elements in their order.
 */
import { expect, test } from 'vitest';
import { cleanTheme } from '../../shared/library/cleanTheme.ts';
import { themeLayers } from './themeLayers.ts';

const sample = (def: object) => {
  const { slide, ...below } = themeLayers(cleanTheme({ name: 'Sample', def }).def);
  return { below, elements: slide?.kind === 'slide' ? slide.slide.elements.map(({ id }) => id) : [] };
};

// The first colour loses its last two digits on the way. The second row names no background, so
// its colour is the one that cleanTheme fills in.
test.each([
  ['a plain theme stands on its colour', { background: { kind: 'color', color: '#12345680' } }, '#123456', ['body', 'footer']],
  ['a theme without a footer names nobody', { footer: { show: 'none' } }, '#0d0c18', ['body']],
])('%s', (_, def, color, elements) => {
  expect(sample(def)).toEqual({ below: { background: { kind: 'color', color } }, elements });
});

test('a template shows its band alone, over whatever is there', () => {
  expect(sample({ layout: { kind: 'quotation' } })).toEqual({ below: {}, elements: ['panel', 'body', 'attribution'] });
});
