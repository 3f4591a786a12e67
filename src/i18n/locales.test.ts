/*
 * Checks how a language is picked, from the saved choice with the computer's languages, and from a
 * phone's Accept-Language header. Both paths end in the same search for the first language the
 * program speaks; they differ when nothing matches, one giving 'en' and the other null.
 */
import { expect, test } from 'vitest';
import { requestLocale, resolveLocale } from './locales.ts';

// An explicit choice wins over the computer. For 'system', `PT_br` is lowercased and cut at the
// underscore to `pt`; `de` is skipped as unknown, and `pt` beats `fr` because it comes earlier in
// the list, not because of the order of `LOCALES`.
test.each([
  ['es', ['fr-FR'], 'es'],
  ['system', ['de-DE', 'PT_br', 'fr'], 'pt'],
  ['system', [], 'en'],
  [null, ['zh-CN'], 'en'],
] as const)('the choice %s on a computer that speaks %j gives %s', (choice, languages, locale) => {
  expect(resolveLocale(choice, languages)).toBe(locale);
});

// Weights decide before position: `es;q=0.5, pt-BR` gives 'pt', as a tag without q counts as 1. A
// weight of 0 removes its tag. `q=abc` does not fit the pattern and so falls back to 1, while
// `q=1.2.3` fits it but turns into NaN, which fails `weight > 0` and drops the tag. A header given
// as a list is joined in order.
test.each([
  ['fr-CH, fr;q=0.9, en;q=0.8, de;q=0.7, *;q=0.5', 'fr'],
  ['de-DE,de;q=0.9', null],
  ['es;q=0.5, pt-BR', 'pt'],
  ['pt;q=0, es', 'es'],
  ['en;q=abc', 'en'],
  ['en;q=1.2.3', null],
  ['', null],
  [undefined, null],
  [['de', 'en-GB'], 'en'],
])('a phone that asks for %j is answered in %s', (header, locale) => {
  // The null rows matter: null tells the caller that no wanted language is spoken, which a default
  // of 'en' would hide.
  expect(requestLocale(header)).toBe(locale);
});
