import { withLineFeeds } from '../library/cleaning.ts';

/** A blank line begins a page. */
export const splitPages = (text: string): string[] =>
  withLineFeeds(text)
    .split(/\n[ \t]*\n+/)
    // Blanks first: a line of nothing else is then a line break, which the page loses as well.
    .map((page) => page.replace(/(?<![ \t])[ \t]+$/gm, '').replace(/^\n+|\n+$/g, ''))
    .filter((page) => page.trim() !== '');

export const stripChords = (line: string): string => line.replace(/\[[^\]]*\]/g, '').replace(/ {2,}/g, ' ');

/** Whether a chart has the same words on the same pages, so that it can stand in their place. */
export function chordsFit(chords: string, text: string): boolean {
  const charts = splitPages(chords).map(wordsOf);
  const pages = splitPages(text).map(wordsOf);
  return charts.length === pages.length && charts.every((words, page) => words === pages[page]);
}

const wordsOf = (page: string): string => stripChords(page).replace(/\s+/g, ' ').trim().toLowerCase();
