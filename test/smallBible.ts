import type { ParsedBible, ParsedVerse } from '../src/main/scripture/files/parsedBible.ts';

/** A translation of a few verses, each written as "JHN 3:16 For God so loved the world". */
export function smallBible(abbreviation: string, lines: string[], changes: Partial<ParsedBible> = {}): ParsedBible {
  const verses = lines.map((line): ParsedVerse => {
    const [book = '', place = '', ...words] = line.split(' ');
    const [chapter, verse] = place.split(':').map(Number);
    return { book, chapter: chapter ?? 0, verse: verse ?? 0, text: words.join(' ') };
  });
  const meta = { abbreviation, name: `${abbreviation} Bible`, language: 'en', license: 'Free', source: null, edition: null };
  return { meta, verses, bookNames: {}, notes: [], ...changes };
}
