import { failure } from '../../i18n/said.ts';
import { assembleSections } from '../../shared/import/assembleSections.ts';
import { canonicalLabel, parseLabelLine } from '../../shared/import/labels.ts';
import { type LyricBlock, linesOf, textToBlocks } from '../../shared/import/lyricBlocks.ts';
import type { SongDraft, SongSection } from '../../shared/library/songs.ts';
import { splitPages, stripChords, sungWords } from '../../shared/show/songPages.ts';
import { titleFromFileName } from './fileNames.ts';

const SHORT_NAMES: ReadonlyMap<string, string> = new Map([
  ['t', 'title'],
  ['st', 'subtitle'],
  ['soc', 'start_of_chorus'],
  ['eoc', 'end_of_chorus'],
  ['sov', 'start_of_verse'],
  ['eov', 'end_of_verse'],
  ['sob', 'start_of_bridge'],
  ['eob', 'end_of_bridge'],
  ['sot', 'start_of_tab'],
  ['eot', 'end_of_tab'],
  ['sog', 'start_of_grid'],
  ['eog', 'end_of_grid'],
  ['c', 'comment'],
  ['ci', 'comment'],
  ['comment_italic', 'comment'],
  ['cb', 'comment'],
  ['comment_box', 'comment'],
  ['highlight', 'comment'],
]);

/** Kinds of sections that are for instruments or drawn. */
const NOT_LYRICS: ReadonlySet<string> = new Set(['tab', 'grid', 'abc', 'ly', 'svg', 'textblock']);

interface ChordProSong {
  /** What the file says of the song, by the long names of its directives. The first of each counts. */
  about: ReadonlyMap<string, string>;
  blocks: LyricBlock[];
  /** The lines with their chords, and a blank one wherever words are parted. */
  chart: string;
}

/** A song with its chords. Fails when the file has no words. */
export function parseChordPro(text: string, fileName: string): SongDraft {
  const { about, blocks, chart } = readChordPro(text);
  const { sections, arrangement } = assembleSections(blocks);
  const title = about.get('title') ?? titleFromFileName(fileName);
  if (sections.length === 0) throw failure('importMain.noLyrics', { name: title });
  return {
    title,
    author: about.get('artist') ?? about.get('lyricist') ?? about.get('composer') ?? about.get('subtitle') ?? null,
    copyright: about.get('copyright') ?? null,
    ccliNumber: about.get('ccli') ?? null,
    themeId: null,
    sections: attachChords(sections, chart),
    arrangement,
  };
}

function readChordPro(text: string): ChordProSong {
  const about = new Map<string, string>();
  const blocks: LyricBlock[] = [];
  const chart: string[] = [];
  /** The lines of a section, or without a label those outside of any. */
  let part: { label: string | null; kind: string; lines: string[] } = { label: null, kind: '', lines: [] };
  let unnamedVerses = 0;

  function beginPart(label: string | null, kind = ''): void {
    const words = part.lines.join('\n');
    if (part.label === null) for (const block of textToBlocks(words)) blocks.push(block);
    else if (!NOT_LYRICS.has(part.kind)) blocks.push({ label: part.label, text: words });
    part = { label, kind, lines: [] };
    chart.push('');
  }

  function labelOf(kind: string, given: string): string {
    if (!given && kind === 'verse') return `Verse ${++unnamedVerses}`;
    return canonicalLabel(given || kind.replace(/_/g, ' '));
  }

  function learn(key: string, value: string): void {
    if (value && !about.has(key)) about.set(key, value);
  }

  function follow({ name, value }: Directive): void {
    const [, kind] = /^start_of_(.*)$/.exec(name) ?? [];
    if (kind !== undefined) {
      beginPart(labelOf(kind, value), kind);
    } else if (name.startsWith('end_of_')) {
      if (part.label !== null) beginPart(null);
    } else if (name === 'chorus') {
      if (part.label === null) beginPart(null);
      blocks.push({ label: canonicalLabel(value || name), text: '' });
    } else if (name === 'comment') {
      if (part.label !== null || parseLabelLine(value) === null) return;
      part.lines.push('', value);
      chart.push('');
    } else if (name === 'meta') {
      const [key = '', ...words] = value.split(/\s+/);
      learn(key.toLowerCase(), words.join(' '));
    } else {
      learn(name, value);
    }
  }

  for (const given of linesOf(text)) {
    const line = given.trim();
    if (line.startsWith('#')) continue;
    const directive = readDirective(line);
    if (directive) {
      follow(directive);
      continue;
    }
    if (parseLabelLine(line) !== null) {
      // Inside a section it is not sung: it only begins a page.
      part.lines.push(part.label === null ? line : '');
      chart.push('');
      continue;
    }
    const words = stripChords(line).trim();
    if (words || !line) part.lines.push(words);
    chart.push(line);
  }
  beginPart(null);
  return { about, blocks, chart: chart.join('\n') };
}

interface Directive {
  /** The long one, with underscores. */
  name: string;
  value: string;
}

/** `{name: value}`, or `{name value}`. */
function readDirective(line: string): Directive | null {
  if (!line.startsWith('{') || !line.endsWith('}')) return null;
  const inside = line.slice(1, -1).trim();
  const [, written, rest = ''] = /^([a-z_-]+)(?=[\s:]|$)(.*)$/is.exec(inside) ?? [];
  if (!written) return null;
  const name = written.toLowerCase().replace(/-/g, '_');
  return { name: SHORT_NAMES.get(name) ?? name, value: rest.trim().replace(/^:/, '').trim() };
}

/** Finds the chords of each page by its words. A section keeps them when all its pages have some. */
export function attachChords(sections: readonly SongSection[], chart: string): SongSection[] {
  const chartOf = new Map<string, string>();
  for (const page of splitPages(chart)) {
    const words = sungWords(page);
    if (page.includes('[') && !chartOf.has(words)) chartOf.set(words, page);
  }
  return sections.map((section) => {
    const charts = splitPages(section.text).map((page) => chartOf.get(sungWords(page)));
    return charts.includes(undefined) ? section : { ...section, chords: charts.join('\n\n') };
  });
}
