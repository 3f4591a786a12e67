import { cleanText } from '../../../shared/library/cleaning.ts';
import { bookByCode } from '../../../shared/scripture/books.ts';
import { attribute, tags } from './markup.ts';

const MAX_NAME = 60;

/** The names that a translation gives its books, by code; other codes and blank names are left out. */
export function bookNames(given: Iterable<readonly [code: string, name: unknown]>): Record<string, string> {
  const names = Array.from(given, ([code, name]): [string, string] => [code, cleanText(name, MAX_NAME)]);
  return Object.fromEntries(names.filter(([code, name]) => name && bookByCode(code)));
}

/** Reads the `BookNames.xml` of a USFX archive. */
export function parseBookNames(text: string): Record<string, string> {
  const books = Array.from(tags(text, /book/), ({ attributes }) => attributes).filter((attributes) => /^\s+code="/.test(attributes));
  return bookNames(books.map((attributes) => [attribute(attributes, /code/), attribute(attributes, /short/)]));
}
