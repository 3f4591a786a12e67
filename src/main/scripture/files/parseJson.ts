/*
 * Reads JSON, checks format, version and verse list in turn, and tidies the words of each verse.
 * Whether a book exists, a number is in range or a place appears twice is left to checked in
 * parseBible.ts.
 */
import { partOf } from '../../../shared/library/cleaning.ts';
import { reasonOf } from '../../base/reasonOf.ts';
import { BibleImportError } from './BibleImportError.ts';
import { bookNames } from './bookNames.ts';
import { clean } from './markup.ts';
import { metaOf } from './metaOf.ts';
import type { ParsedBible, ParsedVerse } from './parsedBible.ts';

/** Reads the program's own format. */
export function parseJson(text: string): ParsedBible {
  const { format, version, translation, verses, bookNames: names } = partOf(parse(text));
  if (format !== 'orvella-bible') throw new BibleImportError('json-format');
  if (version !== 1) throw new BibleImportError('json-version');
  const meta = metaOf(partOf(translation));
  if (!Array.isArray(verses)) throw new BibleImportError('json-verses');
  return { meta, verses: verses.map(verse), bookNames: bookNames(Object.entries(partOf(names))), notes: [] };
}

function parse(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch (error) {
    // The parser's reason may quote the text, so only 120 characters of it are kept.
    throw new BibleImportError(`json:${reasonOf(error).slice(0, 120)}`);
  }
}

/**
 * Types are not converted: a chapter "3" is refused. The index starts at 0, so the second verse is
 * reported as json-verse:2.
 */
function verse(given: unknown, index: number): ParsedVerse {
  const { book, chapter, verse, text } = partOf(given);
  if (typeof book !== 'string' || typeof chapter !== 'number' || typeof verse !== 'number' || typeof text !== 'string') {
    throw new BibleImportError(`json-verse:${index + 1}`);
  }
  return { book: book.toUpperCase(), chapter, verse, text: clean(text) };
}
