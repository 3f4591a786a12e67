/*
 * Turns the XML of one song into a draft, with warnings for what was left out. The verses are
 * narrowed to one language, gathered into pages by label and joined into sections. The verse order
 * is then looked up among the same labels, so both sides must go through openLyricsLabel to meet.
 * A wrong root element or a song without words is thrown as a failure instead of told as a
 * warning.
 */
import { failure, mainT } from '../../i18n/said.ts';
import { inSectionOrder } from '../../shared/import/assembleSections.ts';
import { canonicalLabel, sectionTypeFromLabel } from '../../shared/import/labels.ts';
import { normalizeLyrics } from '../../shared/import/lyricBlocks.ts';
import { titleFromFileName } from './fileNames.ts';
import { childElements, firstChild, localAttr, localName, parseLyricXml } from './lyricXml.ts';
import type { SongImport } from './songImport.ts';
import { textContent, type XmlNode } from './xml.ts';

/** What the first letter of a verse's name stands for. */
const VERSE_KINDS: ReadonlyMap<string, string> = new Map([
  ['v', 'Verse'],
  ['c', 'Chorus'],
  ['b', 'Bridge'],
  ['p', 'Pre-Chorus'],
  ['i', 'Intro'],
  ['e', 'Ending'],
  ['o', 'Other'],
]);

/** `v1`, or the first part of it, `v1a`. */
const VERSE_NAME = /^([a-z])(\d*)([a-z]?)$/i;

/** A song as OpenLyrics keeps it. Fails when the file has no words. */
export function parseOpenLyrics(text: string, fileName: string): SongImport {
  const root = parseLyricXml(text, fileName);
  if (localName(root.name) !== 'song') throw failure('importMain.notOpenLyrics', { name: fileName });
  const properties = firstChild(root, 'properties');
  const property = (name: string) => textContent(firstChild(properties, name)).trim();

  const titles = childElements(firstChild(properties, 'titles'), 'title');
  // A title without a language is preferred, wherever it stands; otherwise the first one counts.
  const title = textContent(titles.find((each) => !localAttr(each, 'lang')) ?? titles[0] ?? null).trim();
  const authors = childElements(firstChild(properties, 'authors'), 'author').map((author) => textContent(author).trim());
  // For messages only: without a title they show the file name as it is, while the draft gets
  // titleFromFileName.
  const name = title || fileName;

  const { verses, warnings } = inFirstLanguage(childElements(firstChild(root, 'lyrics'), 'verse'), name);
  const pagesOf = pagesByLabel(verses);
  const sections = [...pagesOf].map(([label, pages]) => ({
    label,
    type: sectionTypeFromLabel(label),
    text: pages.join('\n\n'),
  }));
  if (sections.length === 0) throw failure('importMain.noLyrics', { name });

  const arrangement: string[] = [];
  for (const written of property('verseOrder').split(/\s+/).filter(Boolean)) {
    const label = openLyricsLabel(written);
    // The letter of a part, as in `v1a`. The order `v1a v1b c v1a` gives Verse 1, Chorus, Verse 1:
    // a part right after its own verse adds nothing. `v1 v1` has no letters and stays twice.
    const [, , , part] = VERSE_NAME.exec(written) ?? [];
    if (!pagesOf.has(label)) {
      // The name is shown as it was written, not as its label, so that the operator can find it in
      // the file.
      warnings.push(mainT()('importMain.orderMissing', { name, label: written }));
    } else if (!part || arrangement.at(-1) !== label) {
      arrangement.push(label);
    }
  }

  const song = {
    title: title || titleFromFileName(fileName),
    author: [...new Set(authors)].filter(Boolean).join(', ') || null,
    copyright: property('copyright') || null,
    ccliNumber: property('ccliNo') || null,
    themeId: null,
    sections,
    arrangement: inSectionOrder(arrangement, sections) ? [] : arrangement,
  };
  return { items: [song], warnings };
}

/** A song has one language on the screen; the operator hears of the others. */
function inFirstLanguage(verses: readonly XmlNode[], name: string): { verses: XmlNode[]; warnings: string[] } {
  // Verses without a `lang` count as one more language. When such a verse comes first, `language`
  // is empty and the other message is used, as there is no code to show.
  const languages = [...new Set(verses.map((verse) => localAttr(verse, 'lang')))];
  const [language = ''] = languages;
  const count = languages.length;
  const t = mainT();
  const warning = language
    ? t('importMain.manyLanguages', { name, count, language })
    : t('importMain.manyLanguagesUnmarked', { name, count });
  return { verses: verses.filter((verse) => localAttr(verse, 'lang') === language), warnings: count > 1 ? [warning] : [] };
}

/** The parts of one verse come together under its label. */
function pagesByLabel(verses: readonly XmlNode[]): Map<string, string[]> {
  // All labels are worked out before the loop, so that an unnamed verse can't take a number that a
  // later verse has.
  const labels = verses.map((verse) => openLyricsLabel(localAttr(verse, 'name')));
  const taken = new Set(labels);
  const pagesOf = new Map<string, string[]>();
  for (const [place, verse] of verses.entries()) {
    const pages = childElements(verse, 'lines').map((lines) => normalizeLyrics(linesText(lines)));
    const written = pages.filter(Boolean);
    // Skipped before it gets a label, so a blank verse neither makes a section nor raises the
    // number from which freeVerse starts.
    if (written.length === 0) continue;
    const label = labels[place] || freeVerse(pagesOf.size + 1, taken);
    taken.add(label);
    const earlier = pagesOf.get(label);
    // Adds to the list that the map already holds. A label keeps the place of its first verse, and
    // the sections follow that order.
    if (earlier) earlier.push(...written);
    else pagesOf.set(label, written);
  }
  return pagesOf;
}

function freeVerse(from: number, taken: ReadonlySet<string>): string {
  let number = from;
  while (taken.has(`Verse ${number}`)) number++;
  return `Verse ${number}`;
}

/** `Verse 1` for `v1`, `V01` and `v1a`. Empty for a verse without a name. */
export function openLyricsLabel(name: string): string {
  // A name of another form, such as `ending`, leaves `letter` empty and goes to canonicalLabel as
  // it is.
  const [, letter = '', digits = ''] = VERSE_NAME.exec(name.trim()) ?? [];
  const kind = VERSE_KINDS.get(letter.toLowerCase());
  if (!kind) return canonicalLabel(name);
  // The lookahead spares the last digit, so `01` becomes 1 and `0` stays 0.
  return digits ? `${kind} ${digits.replace(/^0+(?=\d)/, '')}` : kind;
}

/** The line breaks of the file itself mean nothing. */
function linesText(lines: XmlNode): string {
  // Runs of white space become one space; only `br` and the end of a `line` break the text. Other
  // elements, such as a chord around part of a word, give their own text without a gap. Spaces
  // left beside a break are for normalizeLyrics to tidy.
  const texts = lines.content.map((piece) => {
    if (typeof piece === 'string') return piece.replace(/\s+/g, ' ');
    const name = localName(piece.name);
    if (name === 'br') return '\n';
    if (name === 'comment') return '';
    return name === 'line' ? `${linesText(piece)}\n` : linesText(piece);
  });
  return texts.join('');
}
