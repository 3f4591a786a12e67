import { mainT } from '../../i18n/said.ts';
import type { SongDraft } from '../library/songs.ts';
import { assembleSections } from './assembleSections.ts';
import { type LyricBlock, textToBlocks } from './lyricBlocks.ts';

/** Lyrics as they are pasted, or stand in a text file. */
export const parsePlainText = (text: string, title: string | null = null): SongDraft =>
  songOf(withoutTitle(textToBlocks(text), title), title);

/** Without a title the song is called by its first line. */
export function songOf(blocks: readonly LyricBlock[], title: string | null): SongDraft {
  const { sections, arrangement } = assembleSections(blocks);
  const [firstLine = ''] = sections[0]?.text.split('\n', 1) ?? [];
  return {
    title: title?.trim() || firstLine.replace(/(?<![,;:.!?])[,;:.!?]+$/, '').trimEnd() || mainT()('names.untitled'),
    author: null,
    copyright: null,
    ccliNumber: null,
    themeId: null,
    sections,
    arrangement,
  };
}

/** A title that was copied along with labelled lyrics is not sung. */
function withoutTitle(blocks: LyricBlock[], title: string | null): LyricBlock[] {
  const [first, ...others] = blocks;
  const isTitle = first?.label === null && title !== null && wordsOf(first.text) === wordsOf(title);
  return isTitle && others.some(({ label }) => label !== null) ? others : blocks;
}

const wordsOf = (text: string) =>
  text
    .toLowerCase()
    .replace(/[^\p{L}\p{M}\p{N}]+/gu, ' ')
    .trim();
