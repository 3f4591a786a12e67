/*
 * Reads a Zefania text from the outside in: root, information, then books, chapters and verses.
 * Tag and attribute names match in either case. Numbers are passed on unchecked, for checked in
 * parseBible.ts to judge.
 */
import { BOOKS } from '../../../shared/scripture/books.ts';
import { BibleImportError } from './BibleImportError.ts';
import { bookNames } from './bookNames.ts';
import { attribute, clean, elements, field, isWhole, tags, without } from './markup.ts';
import { metaOf } from './metaOf.ts';
import type { ParsedBible, ParsedVerse } from './parsedBible.ts';

export function parseZefania(text: string): ParsedBible {
  // Looked for before the test for a whole file, so that a missing root has an error of its own.
  const [root] = tags(text, /XMLBIBLE/i);
  if (!root) throw new BibleImportError('zefania-root');
  if (!isWhole(text, /XMLBIBLE/i)) throw new BibleImportError('not-a-bible');
  const title = attribute(root.attributes, /biblename/i);
  const [information] = elements(text, /INFORMATION/i);
  const said = (name: RegExp) => field(information?.content ?? '', name);
  // Without an identifier the first word of the title serves: "SML Small" gives "SML".
  const meta = metaOf({
    abbreviation: said(/identifier/i) || title.split(/\s/)[0],
    name: said(/title/i) || title,
    language: said(/language/i),
    license: said(/rights/i) || said(/copyright/i),
    source: said(/publisher/i) || said(/source/i),
    edition: said(/date/i) || said(/description/i),
  });

  const verses: ParsedVerse[] = [];
  const names: [code: string, name: string][] = [];
  const notes = new Set<string>();
  for (const { attributes, content } of elements(text, /BIBLEBOOK/i)) {
    const number = attribute(attributes, /bnumber/i);
    const name = attribute(attributes, /bname/i);
    // Books are numbered from 1: 43 is at index 42, John. Numbers 0 and 67 find nothing, and the
    // book is then noted and skipped with all its verses.
    const book = /^\d+$/.test(number) ? BOOKS[Number(number) - 1] : undefined;
    if (!book) {
      notes.add(`book:${name || number}`);
      continue;
    }
    names.push([book.code, name]);
    for (const chapter of elements(content, /CHAPTER/i)) {
      const number = Number(attribute(chapter.attributes, /cnumber/i));
      for (const verse of elements(chapter.content, /VERS/i)) {
        // Notes and cross-references go with their words; other tags lose only the tags.
        const words = without(without(verse.content, /NOTE/i), /XREF/i);
        verses.push({ book: book.code, chapter: number, verse: Number(attribute(verse.attributes, /vnumber/i)), text: clean(words) });
      }
    }
  }
  return { meta, verses, bookNames: bookNames(names), notes: [...notes] };
}
