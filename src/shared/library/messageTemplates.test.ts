/*
 * Checks which blanks a template asks for and how they are filled.
 */
import { expect, test } from 'vitest';
import { fillTemplate, templateFields } from './messageTemplates.ts';

// `{ }` is a blank whose trimmed name is empty: it is not asked for, yet filling removes it. `$&`
// stays as typed because the replacement comes from a function, where such patterns mean nothing.
test.each([
  ['Parent of {child} to the nursery', ['child'], 'Parent of Ana to the nursery'],
  ['{child}, { child } and {Child}', ['child', 'Child'], 'Ana, Ana and '],
  ['{{child}} {} { } {', ['child'], '{Ana} {}  {'],
  ['{plate} is blocked', ['plate'], "$& $' is blocked"],
  ['{constructor}', ['constructor'], ''],
])('the blanks of "%s" are asked once each and filled as typed', (template, fields, filled) => {
  expect(templateFields(template)).toEqual(fields);
  expect(
    fillTemplate(
      template,
      new Map([
        ['child', 'Ana'],
        ['plate', "$& $'"],
      ]),
    ),
  ).toBe(filled);
});
