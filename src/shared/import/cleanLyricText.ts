import { isChordLine, stripInlineChords } from './chords.ts';
import { canonicalLabel, parseLabelLine } from './labels.ts';
import { type LyricBlock, normalizeLyrics, textToBlocks } from './lyricBlocks.ts';
import { metadataLine } from './metadataLine.ts';

/** What is left of lyrics that were copied from somewhere, and what was read of the rest. */
export interface CleanedLyrics {
  /** Lyrics, labels and cues, with blank lines between blocks. */
  text: string;
  title: string | null;
  author: string | null;
  copyright: string | null;
  ccliNumber: string | null;
  /** How many lines were no lyrics. */
  removed: number;
}

/** Begins a line that names the section to be sung again there. No text has this character of its own. */
export const CUE = '\ue000';

const CCLI = /ccli ?(?:song ?)?(?:#|no\.?|number)? ?:? ?(\d{3,8})(?!\d)/i;
const PUBLIC_DOMAIN = /^public domain\.?$/i;
const COPYRIGHT = /^(?:©|\(c\)|copyright) ?(.+)$/i;
const AUTHOR = /^(?:words ?(?:and|&) ?music(?: ?by\b)?|(?:(?:words|music|written) )?by\b) ?[:-]? ?(.+)$/i;
/** Licences, links, ruled lines and music without words. */
const JUNK = new RegExp(
  [
    String.raw`^(?:ccli\b|for use solely with the songselect|all rights reserved|used by permission|admin(?:\.|istered)? by|https?://|www\.)`,
    '^[-=_*~. ]{3,}$',
    String.raw`^\(?(?:instrumental|interlude|turnaround|solo)\)?$`,
    String.raw`songselect|terms of use|ccli\.com`,
  ].join('|'),
  'i',
);
/** A string of a guitar: "e|--0--2--|". */
const TABLATURE = /^[eBGDAE] ?\|[-\d|hpbr/\\~x ]*$/;
/** "(Repeat the chorus twice)" */
const REPEAT_CUE =
  /^[([]? ?(?:repeat|rpt\.?|sing) (?:the )?(chorus|refrain|bridge|pre[- ]?chorus|verse ?\d*|tag) ?(?:x ?\d+|\d+ ?x|twice)? ?[)\]]?\.?$/i;
/** "x2", "(2x)" or "[repeat]". Without brackets the last word may be sung. */
const REPEAT_MARK = /(?:(?:^| )(?:x ?\d{1,2}|\d{1,2} ?x)| ?[([] ?(?:x ?\d{1,2}|\d{1,2} ?x|repeat|rpt\.?) ?[)\]])$/i;

const LONGEST_AUTHOR_LINE = 100;
const LONGEST_TITLE = 60;
/** "Pre Chorus 2:" */
const MOST_LABEL_WORDS = 3;

/** Sorts out what song pages put around the lyrics. */
export function cleanLyricText(given: string): CleanedLyrics {
  const lines = normalizeLyrics(given.replaceAll(CUE, '')).split('\n');
  const cleaned: CleanedLyrics = { text: '', title: null, author: null, copyright: null, ccliNumber: null, removed: 0 };
  const kept: string[] = [];

  /** What a line says of the song; null when it belongs to the lyrics. */
  function credits(line: string, hasChords: boolean): Partial<CleanedLyrics> | null {
    const metadata = metadataLine(line);
    // "(C) G" is no copyright.
    const [, copyright] = (!hasChords && COPYRIGHT.exec(line)) || [];
    const [, author] = line.length < LONGEST_AUTHOR_LINE && !kept.some(Boolean) ? (AUTHOR.exec(line) ?? []) : [];
    if (PUBLIC_DOMAIN.test(line)) return { copyright: 'Public Domain' };
    if (metadata) return { author: metadata.writer };
    if (copyright) return { copyright };
    if (author) return { author };
    return JUNK.test(line) || TABLATURE.test(line) ? {} : null;
  }

  for (const [place, line] of lines.entries()) {
    cleaned.ccliNumber ??= CCLI.exec(line)?.[1] ?? null;
    const hasChords = isChordLine(line);
    const found = line ? credits(line, hasChords) : null;
    const [, repeated] = REPEAT_CUE.exec(line) ?? [];
    const label = parseLabelLine(line) ? line : labelOverChords(line);
    if (found) {
      cleaned.author ??= found.author ?? null;
      cleaned.copyright ??= found.copyright ?? null;
      cleaned.removed++;
    } else if (repeated) kept.push('', CUE + canonicalLabel(repeated), '');
    else if (!line || label) kept.push(label ?? '');
    else if (hasChords) cleaned.removed++;
    else {
      const words = stripInlineChords(line).trim().replace(REPEAT_MARK, '');
      if (place === 0 && isTitle(words, lines[1])) cleaned.title = words;
      else if (words) kept.push(words);
    }
  }
  return { ...cleaned, text: normalizeLyrics(kept.join('\n')) };
}

/** "Verse 1: G D Em C" is the label of what follows; "C2 G" is no second chorus. */
function labelOverChords(line: string): string | null {
  const words = line.split(' ', MOST_LABEL_WORDS + 1);
  for (let count = 1; count < words.length && count <= MOST_LABEL_WORDS; count++) {
    const label = words.slice(0, count).join(' ');
    if (parseLabelLine(label) && !isChordLine(label) && isChordLine(line.slice(label.length))) return label.replace(/:$/, '');
  }
  return null;
}

/** The first line, when it stands alone or over the credits. */
const isTitle = (line: string, next: string | undefined): boolean =>
  next !== undefined && (next === '' || metadataLine(next) !== null) && line !== '' && line.length <= LONGEST_TITLE && !/[,;]$/.test(line);

/** The blocks of a text that has been cleaned; a cue is one without words. What stands behind it begins anew. */
export function segmentBlocks(text: string): LyricBlock[] {
  const [first = '', ...others] = text.split(CUE);
  const behindCues = others.flatMap((segment) => {
    const [label = '', ...lines] = segment.split('\n');
    return [{ label, text: '' }, ...textToBlocks(lines.join('\n'))];
  });
  return [...textToBlocks(first), ...behindCues];
}
