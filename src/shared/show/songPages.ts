import { withLineFeeds } from '../library/cleaning.ts';

/** A blank line begins a page. */
export const splitPages = (text: string): string[] =>
  withLineFeeds(text)
    .split(/\n[ \t]*\n+/)
    // Blanks first: a line of nothing else is then a line break, which the page loses as well.
    .map((page) => page.replace(/(?<![ \t])[ \t]+$/gm, '').replace(/^\n+|\n+$/g, ''))
    .filter((page) => page.trim() !== '');

export const stripChords = (line: string): string =>
  // A bracket that nothing closes is looked at once, with all that follows it.
  line.replace(/\[[^\]]*(\]?)/g, (group, closed) => (closed ? '' : group)).replace(/ {2,}/g, ' ');

/** Whether a chart has the same words on the same pages, so that it can stand in their place. */
export function chordsFit(chords: string, text: string): boolean {
  const charts = splitPages(chords).map(sungWords);
  const pages = splitPages(text).map(sungWords);
  return charts.length === pages.length && charts.every((words, page) => words === pages[page]);
}

/** What is heard of a page, with or without its chords. */
export const sungWords = (page: string): string => stripChords(page).replace(/\s+/g, ' ').trim().toLowerCase();
