// Prints a text in every language: `npm run text -- common.items count=2`.
import { load } from './load.mjs';

const { LOCALES } = await load('src/i18n/locales.ts');
const { appTranslator } = await load('src/i18n/appTranslator.ts');

const [key = '', ...given] = process.argv.slice(2);
const values = given.map((pair) => {
  const [name, value = ''] = pair.split(/=(.*)/s);
  return [name, name === 'count' ? Number(value) : value];
});
// Without values the placeholders show.
const texts = LOCALES.map((/** @type {string} */ locale) =>
  appTranslator(locale)(key, values.length > 0 ? Object.fromEntries(values) : undefined),
);

if (texts[0] === key) {
  console.error(`There is no text "${key}".`);
  process.exitCode = 1;
} else {
  for (const [index, locale] of LOCALES.entries()) console.log(`${locale}  ${texts[index]}`);
}
