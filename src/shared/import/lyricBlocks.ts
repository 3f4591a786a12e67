import { withLineFeeds } from '../library/cleaning.ts';
import { isChordLine, stripInlineChords } from './chords.ts';
import { parseLabelLine } from './labels.ts';

/** Lyrics on their way to a section of a song. */
export interface LyricBlock {
  /** What stood over them; null for those without a label. */
  label: string | null;
  /** A blank line begins a page. Under a label without words, the section of that name is sung again. */
  text: string;
  /** They have no label of their own, but an earlier part of the same text has one. */
  continuation?: boolean;
}

/**
 * Web pages put characters of no width between words, where they would hide a label or fill an empty slide. Joiners stay where they
 * shape a word or an emoji; at the end of a word they do so after a mark.
 */
const NO_WIDTH = /[\u200b\u2060\ufeff]|[\u200c\u200d](?:(?<![\p{L}\p{M}\p{S}].)|(?<!\p{M}.)(?![\p{L}\p{M}\p{S}]))/gu;

/** Word processors and web pages end some of their lines with other characters than files do. */
export const linesOf = (text: string): string[] =>
  withLineFeeds(text)
    .replace(NO_WIDTH, '')
    .split(/[\n\v\f\u2028\u2029]/);

/** One blank between words, one blank line between pages, none around the whole. */
export const normalizeLyrics = (text: string): string =>
  linesOf(text)
    .map((line) => line.replace(/[ \t\u00a0\u202f]+/g, ' ').trim())
    .join('\n')
    .replace(/\n{3,}/g, '\n\n')
    .trim();

/** Cuts a text at its labels and its blank lines; chords are left out. */
export function textToBlocks(text: string): LyricBlock[] {
  const blocks: LyricBlock[] = [];
  let labelSeen = false;
  let afterBlank = false;
  for (const given of linesOf(text)) {
    const line = given.trim();
    if (!line) {
      afterBlank = true;
      continue;
    }
    const label = parseLabelLine(line);
    if (label) {
      blocks.push({ label, text: '', continuation: false });
      labelSeen = true;
      afterBlank = false;
      continue;
    }
    const words = isChordLine(line) ? '' : stripInlineChords(line).trim();
    if (!words) continue;

    const block = blocks.at(-1);
    if (!block || (afterBlank && block.text)) blocks.push({ label: null, text: words, continuation: labelSeen });
    else block.text += block.text ? `\n${words}` : words;
    afterBlank = false;
  }
  return blocks;
}
