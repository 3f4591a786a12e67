/*
 * Checks the small helpers that make texts for the interface.
 */
import { expect, test } from 'vitest';
import { appTranslator } from '../../i18n/appTranslator.ts';
import { initials, languageName, parts, percentText } from './texts.ts';

const t = appTranslator('en');

// The texts are made as the table is built, so one body can compare the results of different
// helpers.
test.each([
  ['what there is not to say leaves no gap', parts('Live', false, '', '60 fps'), 'Live · 60 fps'],
  ['nothing of nothing is done', percentText(5, 0, t), '0%'],
  ['more than all is all', percentText(12, 10, t), '100%'],
  ['a language has its name', languageName('pt', 'fr'), 'portugais'],
  ['a code without a name stays', languageName('not a code', 'en'), 'not a code'],
])('%s', (_, text, wanted) => {
  expect(text).toBe(wanted);
});

// First and last word count; a single word gives its first two letters. An emoji is one character,
// not half a pair.
test.each([
  ['  Ada  de la  Cruz ', 'AC'],
  ['ada', 'AD'],
  ['É', 'É'],
  ['  ', '?'],
  ['😀 b', '😀B'],
])('%j is marked %s', (name, mark) => {
  expect(initials(name)).toBe(mark);
});
