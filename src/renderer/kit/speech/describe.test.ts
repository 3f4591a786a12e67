/*
 * Checks the words in which slide and stage boxes are described, and the order in which they are
 * read.
 */
import { expect, test } from 'vitest';
import { appTranslator } from '../../../i18n/appTranslator.ts';
import { describeSlideElement, describeStageBox, excerpt } from './describe.ts';
import { readingOrder } from './readingOrder.ts';

const t = appTranslator('en');

test('a text is told by its first line with words, cut when it is long', () => {
  expect(excerpt('\n  \n Amazing grace \nhow sweet')).toBe('Amazing grace');
  // 61 letters are one too many: 59 stay, and the ellipsis makes 60.
  expect(excerpt('a'.repeat(61))).toBe(`${'a'.repeat(59)}…`);
  expect(excerpt('a'.repeat(60))).toHaveLength(60);
  // The cut leaves "one " with its space, which is trimmed before the ellipsis.
  expect(excerpt('one two three', 5)).toBe('one…');
});

test('boxes are told with their place and size', () => {
  const box = { x: 1199.6, y: -20, w: 1000, h: 80 };
  expect(describeSlideElement(t, { type: 'text', text: ' ', box })).toBe('Text box “empty”, at 1200, -20, 1000 by 80');
  // French puts a space that does not break before the percent sign, hence \s; 12.25 is rounded to
  // one decimal.
  expect(describeStageBox(appTranslator('fr'), 'Horloge', { x: 12.25, y: 0, w: 50, h: 5 })).toMatch(/12,3\s%/);
});

test('boxes are read row by row, also when a row is not quite level', () => {
  const at = (name: string, x: number, y: number) => ({ name, box: { x, y } });
  const read = (...items: ReturnType<typeof at>[]) => readingOrder(items, 40).map(({ name }) => name);
  // The row begins at 100 and reaches to 140 with a tolerance of 40: 130 still belongs to it, 171
  // does not.
  expect(read(at('right', 900, 100), at('left', 0, 130), at('below', 0, 171))).toEqual(['left', 'right', 'below']);
  expect(read(at('lower', 0, 141), at('upper', 900, 100))).toEqual(['upper', 'lower']);
});
