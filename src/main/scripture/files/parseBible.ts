/*
 * Recognises the format of a Bible file, hands the text to the reader for it, and puts the verses
 * that come back through one common check. Readers may therefore return verses in any order,
 * empty, or with a chapter that is no number. Only what checked returns is sorted and free of
 * duplicates.
 */
import { bookByCode } from '../../../shared/scripture/books.ts';
import { verseOrder } from '../../../shared/scripture/passages.ts';
import { BibleImportError } from './BibleImportError.ts';
import { metaOf } from './metaOf.ts';
import type { ParsedBible, ParsedVerse } from './parsedBible.ts';
import { parseJson } from './parseJson.ts';
import { parseOsis } from './parseOsis.ts';
import { parseVpl } from './parseVpl.ts';
import { parseZefania } from './parseZefania.ts';

const HEAD = 4000;
/**
 * Empty verses count towards this, since they are dropped later.
 */
const MAX_VERSES = 40_000;
const MAX_TEXT = 4000;
const MAX_NUMBER = 199;

const READERS = {
  json: parseJson,
  zefania: parseZefania,
  osis: parseOsis,
  // Nothing in such a file names the translation: it is refused as a file without an abbreviation.
  vpl: (text: string) => parseVpl(text, metaOf({})),
};

/** Reads a Bible file of any known format. A file with any problem fails as a whole, with a `BibleImportError`. */
export function parseBible(name: string, file: string): ParsedBible {
  // JSON.parse does not accept a byte-order mark.
  const text = file.replace(/^\ufeff/, '');
  return checked(READERS[detectFormat(name, text)](text));
}

/**
 * The first match wins. A name ending in .json decides before the text is looked at, so XML under
 * such a name fails as bad JSON. A root tag beyond the first 4000 characters is not seen.
 */
export function detectFormat(name: string, text: string): keyof typeof READERS {
  const head = text.slice(0, HEAD);
  if (/\.json$/i.test(name) || /^\s*\{/.test(head)) return 'json';
  if (/<XMLBIBLE[\s>]/i.test(head)) return 'zefania';
  if (/<osis(Text)?[\s>]/.test(head)) return 'osis';
  if (/<vpl[\s>]/i.test(head) || /<v b="[^"]*" c="/.test(head)) return 'vpl';
  throw new BibleImportError('not-a-bible');
}

/** The verses in canonical order, without the empty ones. */
export function checked(bible: ParsedBible): ParsedBible {
  if (bible.verses.length === 0) throw new BibleImportError('no-verses');
  if (bible.verses.length > MAX_VERSES) throw new BibleImportError('too-many');

  // Keyed by place, so that a second verse at the same place is noticed even when its text is
  // empty.
  const found = new Map<number, ParsedVerse>();
  for (const verse of bible.verses) {
    const { book, chapter, verse: number, text } = verse;
    const at = `${book} ${chapter}:${number}`;
    if (!bookByCode(book)) throw new BibleImportError(`bad-book:${book}`);
    if (!isNumber(chapter)) throw new BibleImportError(`bad-chapter:${at}`);
    if (!isNumber(number)) throw new BibleImportError(`bad-verse:${at}`);
    const place = verseOrder(verse);
    if (found.has(place)) throw new BibleImportError(`duplicate:${at}`);
    if (text.length > MAX_TEXT) throw new BibleImportError(`too-long:${at}`);
    found.set(place, verse);
  }
  const inOrder = [...found].sort(([a], [b]) => a - b).map(([, verse]) => verse);
  const verses = inOrder.filter(({ text }) => text);
  if (verses.length === 0) throw new BibleImportError('no-verses');
  return { ...bible, verses };
}

/**
 * Also refuses what the readers make of missing attributes: Number('') is 0 and Number(undefined)
 * is NaN.
 */
const isNumber = (value: number) => Number.isInteger(value) && value >= 1 && value <= MAX_NUMBER;
