/*
 * Checks that the default layouts are fixed points of the cleaning, and that partial or wrong
 * input is completed from them.
 */
import { expect, test } from 'vitest';
import { cleanLayout, DEFAULT_LAYOUTS } from './templateLayouts.ts';
import { TEMPLATE_FIELDS, TEMPLATE_KINDS } from './templates.ts';

test.each(TEMPLATE_KINDS)('the default %s template is complete, and stays as it is when it is saved', (kind) => {
  // The order counts as well as the names: the cleaning copies its fields in the order of these
  // defaults.
  expect(Object.keys(DEFAULT_LAYOUTS[kind].fields)).toEqual(TEMPLATE_FIELDS[kind]);
  expect(cleanLayout({ kind })).toEqual(DEFAULT_LAYOUTS[kind]);
  expect(cleanLayout(DEFAULT_LAYOUTS[kind])).toEqual(DEFAULT_LAYOUTS[kind]);
});

test('a template keeps the fields of its own kind only', () => {
  // The reference belongs to another kind and vanishes. In the credit x stops at 2880 and 9.5 is
  // rounded to 10, while y and h, not given, come from the default.
  const layout = cleanLayout({
    kind: 'lyrics',
    fields: { reference: { show: true }, credit: { text: '', show: true, box: { x: 5000.5, w: 9.5 } } },
  });
  expect(layout?.fields).toEqual({
    ...DEFAULT_LAYOUTS.lyrics.fields,
    credit: { ...DEFAULT_LAYOUTS.lyrics.fields.credit, show: true, box: { x: 2880, y: 172, w: 10, h: 26 } },
  });
});

test('the panel has its transparency apart, its gradient within the colours', () => {
  // An unknown kind falls back to scripture, and a list is no border.
  const panel = { color: '#AABBCCDD', gradient: { from: '#11223344', angle: 400 }, border: [] };
  expect(cleanLayout({ kind: 'poem', panel })?.panel).toEqual({
    ...DEFAULT_LAYOUTS.scripture.panel,
    color: '#aabbcc',
    gradient: { from: '#11223344', to: '#0d0c18', angle: 360 },
  });
});

// Null means no time limit, but a value that is no number means ten seconds.
test.each([
  [0.04, 1],
  [12.345, 12.3],
  ['long', 10],
  [null, null],
])('a band held for %j stays for %j seconds', (holdSec, stored) => {
  expect(cleanLayout({ holdSec })?.holdSec).toBe(stored);
});

test.each([null, 'scripture', []])('%j is no template', (given) => {
  expect(cleanLayout(given)).toBeNull();
});
