import { describe, expect, test } from 'vitest';
import { appTranslator } from './appTranslator.ts';
import { createTranslator } from './translator.ts';

const english = appTranslator('en');
const french = appTranslator('fr');

test.each([
  ['en', 0, '0 items'],
  ['en', 1, '1 item'],
  ['en', 1234, '1,234 items'],
  ['es', 0, '0 elementos'],
  ['fr', 0, '0 élément'],
  ['fr', 1.5, '1,5 élément'],
  ['fr', 1_000_000, '1\u202f000\u202f000 éléments'],
  ['pt', 0, '0 item'],
  ['pt', 2, '2 itens'],
] as const)('%s counts %d as its speakers do', (locale, count, text) => {
  expect(appTranslator(locale)('common.items', { count })).toBe(text);
});

test('a value is never read as a placeholder, so that a page can fill it in later', () => {
  expect(english('castPage.couldNotShare', { reason: '{reason}' })).toBe('Could not start sharing: {reason}');
});

describe('a small catalog', () => {
  const source = { a: { plain: 'Hello', some: { zero: 'None', one: 'One', other: '{count}' }, blank: 'x' } } as const;
  const spanish = createTranslator('es', source, { es: { a: { some: { zero: '', other: '{count} en total' }, blank: '' } } });

  test('shows English where a language has no text, and its empty text where it has one', () => {
    expect(spanish('a.plain')).toBe('Hello');
    expect(spanish('a.blank')).toBe('');
  });

  test('has words of its own for none at all', () => {
    expect(createTranslator('fr', source, {})('a.some', { count: 0 })).toBe('None');
    expect(spanish('a.some', { count: 0 })).toBe('0 en total');
  });
});

test('the pseudo-locale marks each text that went through the catalog', () => {
  const pseudo = appTranslator('fr', true);
  expect(pseudo('common.items', { count: 2 })).toBe('⟦2 items⟧');
  expect(pseudo.locale).toBe('en');
  // @ts-expect-error: a key that the catalog lacks
  expect(pseudo('common.nothing')).toBe('common.nothing');
});

test('what does not fit a text does not compile', () => {
  // @ts-expect-error: a value is missing
  expect(french('errors.keepRange', { min: 1 })).toContain('{max}');
  // @ts-expect-error: a value too many
  french('common.cancel', { name: 'x' });
  // @ts-expect-error: a port is no quantity
  expect(english('errors.remotePortInUse', { port: 7380 })).toContain('7,380');

  const align: 'left' | 'right' = 'left';
  expect(english(`stageEditor.${align}`)).toBe('left');
});
