import { lineCoverage, linesOf, wordsOf } from '../lineCoverage.ts';

/** The least words and the least share of the last line that end a slide. */
const LAST_LINE = { words: 3, coverage: 0.7 };
/** The same for the first line of the next slide. */
const NEXT_LINE = { words: 3, coverage: 0.75 };
/** And for that of another one. */
const OTHER_LINE = { words: 4, coverage: 0.8 };
/** A line of which so much stands on the live slide as well says nothing of another one. */
const REPEATED = 0.5;

/** Whether the singers are through with the live slide. `why` is for the log. */
export function shouldAdvance(heard: readonly string[], current: string, next: string | null): { advance: boolean; why: string } {
  const lines = linesOf(current);
  const last = lines.at(-1);
  if (!last) return { advance: false, why: 'no words on this slide' };
  // A line that stands there twice is to be sung twice.
  const times = lines.filter((line) => lineCoverage(last, line) >= LAST_LINE.coverage).length;
  const sung = lineCoverage(Array(times).fill(last).flat(), heard) * times - (times - 1);
  if (last.length >= LAST_LINE.words && sung >= LAST_LINE.coverage) return { advance: true, why: `sang the last line, ${percent(sung)}` };

  const [first] = linesOf(next ?? '');
  const begun = first ? lineCoverage(first, heard) : 0;
  if (first && first.length >= NEXT_LINE.words && begun >= NEXT_LINE.coverage && !isOn(current, first)) {
    return { advance: true, why: `started the next slide, ${percent(begun)}` };
  }
  return { advance: false, why: 'still on this slide' };
}

/** The slide that the singers have gone to instead: one that follows, else the last one before. Null when they have not. */
export function sectionJump(heard: readonly string[], pages: readonly string[], index: number): number | null {
  const current = pages[index] ?? '';
  const sung = [...pages.keys()].filter((page) => {
    const text = pages[page] ?? '';
    const [first] = linesOf(text);
    if (page === index || text === current || !first || first.length < OTHER_LINE.words) return false;
    return lineCoverage(first, heard) >= OTHER_LINE.coverage && !isOn(current, first);
  });
  return sung.find((page) => page > index) ?? sung.at(-1) ?? null;
}

const isOn = (page: string, line: readonly string[]): boolean => lineCoverage(line, wordsOf(page)) >= REPEATED;

const percent = (share: number): string => `${Math.round(share * 100)} %`;
