import { bookByCode } from '../../../shared/scripture/books.ts';
import { clean, elements } from './markup.ts';
import type { BibleMeta, ParsedBible, ParsedVerse } from './parsedBible.ts';

/** Reads one verse a line, `<v b="GEN" c="1" v="1">…</v>`. Such a file says nothing about its translation. */
export function parseVpl(text: string, meta: BibleMeta): ParsedBible {
  const verses: ParsedVerse[] = [];
  const notes = new Set<string>();
  for (const { attributes, content } of elements(text, /v/)) {
    const [, book, chapter, verse] = /^ b="([^"]*)" c="([^"]*)" v="([^"]*)"$/.exec(attributes) ?? [];
    if (book === undefined) continue;
    const words = clean(content);
    if (!bookByCode(book)) notes.add(`book:${book}`);
    else if (words) verses.push({ book, chapter: Number(chapter), verse: Number(verse), text: words });
  }
  return { meta, verses, bookNames: {}, notes: [...notes] };
}
