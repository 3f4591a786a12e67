/*
 * Reads an OSIS text: the header's work element gives the details of the translation, and versesOf
 * yields each verse with its raw content. parseOsis then turns the standard's book name into a
 * code, strips notes and titles, and cleans the words. Verses of other books leave only a note
 * with the name of the book.
 */
import { BibleImportError } from './BibleImportError.ts';
import { attribute, clean, elements, field, isWhole, tags, without } from './markup.ts';
import { metaOf } from './metaOf.ts';
import type { ParsedBible, ParsedVerse } from './parsedBible.ts';

/** The standard's names of the 66 books, with their codes. */
const OSIS: ReadonlyMap<string, string> = new Map(
  `Gen GEN, Exod EXO, Lev LEV, Num NUM, Deut DEU, Josh JOS, Judg JDG, Ruth RUT, 1Sam 1SA, 2Sam 2SA, 1Kgs 1KI, 2Kgs 2KI, 1Chr 1CH,
  2Chr 2CH, Ezra EZR, Neh NEH, Esth EST, Job JOB, Ps PSA, Prov PRO, Eccl ECC, Song SNG, Isa ISA, Jer JER, Lam LAM, Ezek EZK, Dan DAN,
  Hos HOS, Joel JOL, Amos AMO, Obad OBA, Jonah JON, Mic MIC, Nah NAM, Hab HAB, Zeph ZEP, Hag HAG, Zech ZEC, Mal MAL, Matt MAT, Mark MRK,
  Luke LUK, John JHN, Acts ACT, Rom ROM, 1Cor 1CO, 2Cor 2CO, Gal GAL, Eph EPH, Phil PHP, Col COL, 1Thess 1TH, 2Thess 2TH, 1Tim 1TI,
  2Tim 2TI, Titus TIT, Phlm PHM, Heb HEB, Jas JAS, 1Pet 1PE, 2Pet 2PE, 1John 1JN, 2John 2JN, 3John 3JN, Jude JUD, Rev REV`
    .split(/,\s+/)
    .map((pair): [string, string] => [pair.slice(0, -4), pair.slice(-3)]),
);

export function parseOsis(text: string): ParsedBible {
  if (!isWhole(text, /osis(Text)?/)) throw new BibleImportError('not-a-bible');
  const [osisText] = tags(text, /osisText/);
  const [work] = elements(text, /\bwork/);
  // Stands in for a missing abbreviation or title.
  const id = attribute(osisText?.attributes ?? '', /osisIDWork/) || attribute(work?.attributes ?? '', /osisWork/);
  const said = (name: RegExp) => field(work?.content ?? '', name);
  const meta = metaOf({
    abbreviation: said(/identifier/).replace(/^.*\./, '') || id,
    name: said(/title/) || id,
    language: said(/language/) || /\sxml:lang="([^"]*)"/.exec(text)?.[1],
    license: said(/rights/),
    source: said(/publisher/) || said(/source/),
    edition: said(/date/) || said(/description/),
  });

  const verses: ParsedVerse[] = [];
  const notes = new Set<string>();
  for (const { id, content } of versesOf(text)) {
    // One element may carry several ids with blanks between them. Only the first counts: "Gen.1.1
    // Gen.1.2" gives Gen, 1 and 1, and all the words go to verse 1.
    const [name = '', chapter, verse] = id.split(/\s/, 1).join().split('.');
    const book = OSIS.get(name);
    // Removed together with their words, before clean takes away the remaining tags.
    const words = without(without(content, /note/), /title/);
    if (book) verses.push({ book, chapter: Number(chapter), verse: Number(verse), text: clean(words) });
    else notes.add(`book:${name}`);
  }
  // A file with only unknown books passes here and is refused later, by checked, for having no
  // verses.
  if (verses.length === 0 && notes.size === 0) throw new BibleImportError('osis-verses');
  return { meta, verses, bookNames: {}, notes: [...notes] };
}

/** A verse stands between two empty tags, which lets it run over paragraphs, or else inside an element of its own. */
function* versesOf(text: string): Generator<{ id: string; content: string }> {
  // Verses that have begun and not ended, by their sID. One that never ends is never yielded.
  const begun = new Map<string, { id: string; from: number }>();
  let hasMilestones = false;
  for (const { attributes, start, end } of tags(text, /verse/)) {
    const begins = attribute(attributes, /sID/);
    if (begins) {
      hasMilestones = true;
      begun.set(begins, { id: attribute(attributes, /osisID/) || begins, from: end });
      continue;
    }
    const ends = attribute(attributes, /eID/);
    const verse = begun.get(ends);
    // Also skips tags with neither mark, as no key in the map is empty.
    if (!verse) continue;
    begun.delete(ends);
    yield { id: verse.id, content: text.slice(verse.from, start) };
  }
  // Once a single sID was seen, verses in elements of their own are not read, so the two forms do
  // not mix.
  if (hasMilestones) return;
  for (const { attributes, content } of elements(text, /verse/)) {
    const id = attribute(attributes, /osisID/);
    if (id) yield { id, content };
  }
}
