import type { SongDraft } from '../library/songs.ts';
import type { ThemeDef } from '../library/themes.ts';
import { splitPages } from './songPages.ts';
import { themeMetrics } from './textWidths.ts';
import { wrapLine } from './wrapLine.ts';

/** Breaks a text into lines and pages that a theme has room for. Blank lines part the pages, before and after. */
export function fitText(text: string, theme: ThemeDef, maxLines = Number.POSITIVE_INFINITY): string {
  const limit = Math.max(1, Math.min(maxLines, themeMetrics(theme).maxLines));
  return splitPages(text)
    .flatMap((page) =>
      spread(
        page.split('\n').map((line) => wrapLine(line, theme)),
        limit,
      ),
    )
    .map((lines) => lines.join('\n'))
    .join('\n\n');
}

/** The song with pages that fit. Its chords are left out: they stand over the old lines. */
export const fitSong = <Song extends SongDraft>(song: Song, theme: ThemeDef, maxLines?: number): Song => ({
  ...song,
  sections: song.sections.map(({ chords: _, ...section }) => ({ ...section, text: fitText(section.text, theme, maxLines) })),
});

/** Spreads lines evenly over as few pages as they need. Those of one group stay together wherever a page can hold them. */
function spread(groups: readonly string[][], limit: number): string[][] {
  const pages: string[][] = [];
  let page: string[] = [];
  let linesLeft = groups.flat().length;
  let pagesLeft = Math.ceil(linesLeft / limit);
  const close = () => {
    if (page.length === 0) return;
    pages.push(page);
    linesLeft -= page.length;
    pagesLeft = Math.max(1, pagesLeft - 1);
    page = [];
  };

  for (const group of groups) {
    const target = Math.ceil(linesLeft / pagesLeft);
    if (page.length + group.length > limit || page.length >= target) close();
    for (let from = 0; from < group.length; from += limit) {
      const slice = group.slice(from, from + limit);
      if (page.length + slice.length > limit) close();
      page.push(...slice);
    }
  }
  close();
  return pages;
}
