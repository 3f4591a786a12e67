/*
 * Checks where the words of a field come from: the content, or the template's own text for a
 * credit and for a heading that is missing or blank.
 */
import { expect, test } from 'vitest';
import { fieldText, quotationContent } from './templates.ts';

/**
 * Has no sublabel, so the author comes out empty instead of taking the template's own words.
 */
const quote = quotationContent({ text: 'Be still', attribution: 'Ada', heading: null });

test.each([
  ['heading', 'Quote', quote, 'Quote'],
  ['heading', 'Quote', { ...quote, heading: '  ' }, 'Quote'],
  ['heading', 'Quote', { ...quote, heading: 'Today' }, 'Today'],
  ['attribution', 'own', quote, 'Ada'],
  ['author', 'own', quote, ''],
  ['credit', 'Used by permission', quote, 'Used by permission'],
  ['body', 'own', quote, 'Be still'],
] as const)('the field %s with the words "%s" of its own', (name, own, content, shown) => {
  expect(fieldText(name, own, content)).toBe(shown);
});
