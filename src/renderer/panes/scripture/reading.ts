import type { BookChapters, ScriptureSearch, Verse } from '../../../shared/scripture/bibles.ts';
import type { PassageRef, VersePoint } from '../../../shared/scripture/passages.ts';

export interface VerseRow extends Verse {
  /** Where the rows are of several translations. */
  translation?: string;
}

/** Rows under one heading: a chapter, or a verse that was found. */
export interface VerseGroup {
  key: string;
  heading: string;
  rows: readonly VerseRow[];
}

export interface ChapterPlace {
  book: string;
  chapter: number;
}

export interface Chapter extends VerseGroup, ChapterPlace {}

/** The translation of a search through all of them. */
export const EVERY_VERSION = '*';

export interface Found {
  /** As it was typed. */
  query: string;
  /** Its id, or `EVERY_VERSION`. */
  translation: string;
  kind: ScriptureSearch['kind'];
  groups: readonly VerseGroup[];
  /** Of a reference: what it names, with a gap between each and the next. */
  passages: readonly PassageRef[];
  /** How long the search took. */
  ms: number;
}

/** Neighbouring rows that are chosen together; the run began at its anchor. */
export interface Run {
  anchor: VerseRow;
  end: VerseRow;
}

/** The verse list and what the operator does with it. */
export interface Reading {
  /** While it is blank, the chapters are shown. */
  query: string;
  found: Found | null;
  /** What he has chosen to read. */
  place: ChapterPlace;
  /** From there on, as far as he has read. */
  chapters: readonly Chapter[];
  /** That of the chapters. */
  translation: string;
  /** Why they could not be read. */
  problem: string | null;
  /** Those of the main translation. */
  books: readonly BookChapters[];
  run: Run | null;
  /** The row that the Tab key comes to; the first one when it is not listed. */
  active: VerseRow | null;
  /** What is to be brought into sight, each time that this is another object. */
  reveal: { row: VerseRow; block: ScrollLogicalPosition } | null;
  /** Was chosen, and is not in the translation that is read now. */
  lost: VersePoint | null;
  /** Heard by the AI, and marked in the text. */
  heard: PassageRef | null;
  /** To be chosen as soon as it is listed. */
  awaited: PassageRef | null;
}

export const BEGINNING: Reading = {
  query: '',
  found: null,
  place: { book: 'JHN', chapter: 3 },
  chapters: [],
  translation: '',
  problem: null,
  books: [],
  run: null,
  active: null,
  reveal: null,
  lost: null,
  heard: null,
  awaited: null,
};

type Listed = Pick<Reading, 'found' | 'chapters'>;

export const groupsOf = ({ found, chapters }: Listed): readonly VerseGroup[] => found?.groups ?? chapters;

export const rowsOf = (listed: Listed): VerseRow[] => groupsOf(listed).flatMap(({ rows }) => rows);

/** The chosen rows; none when they have left the list. */
export function chosenRows(rows: readonly VerseRow[], run: Run | null): readonly VerseRow[] {
  const ends = run ? [rows.indexOf(run.anchor), rows.indexOf(run.end)] : [-1];
  return ends.includes(-1) ? [] : rows.slice(Math.min(...ends), Math.max(...ends) + 1);
}

/** From the first chosen verse to the last. */
export function chosenEnds(reading: Reading): PassageRef | null {
  const rows = chosenRows(rowsOf(reading), reading.run);
  const [start, end] = [rows[0]?.ref, rows.at(-1)?.ref];
  return start && end ? { start, end } : null;
}

/** The same where that is a passage: words are found all over the Bible, and a book ends where it ends. */
export function chosenPassage(reading: Reading): PassageRef | null {
  const ends = chosenEnds(reading);
  if (!ends || (reading.found?.kind === 'keyword' && reading.run?.anchor !== reading.run?.end)) return null;
  return ends.start.book === ends.end.book && placeOf(ends.start) <= placeOf(ends.end) ? ends : null;
}

export const withRun = (reading: Reading, run: Run): Reading => ({ ...reading, run, active: run.end, lost: null, awaited: null });

/** Blank text leads back to the chapters. */
export function withQuery(reading: Reading, query: string): Reading {
  return query.trim() || !reading.found ? { ...reading, query } : atTop({ ...reading, query, found: null });
}

/** The verses of a reference are chosen at once, up to the first that it leaves out: a run would show that one, too. */
export function withFound(reading: Reading, found: Found): Reading {
  const next = atTop({ ...reading, found });
  const versions = [reading.found?.translation, found.translation];
  const translated = reading.found?.query === found.query && versions[0] !== versions[1] && !versions.includes(EVERY_VERSION);
  if (translated && reading.run) return carriedOver(reading, next);
  const rows = rowsOf(next);
  const [anchor] = rows;
  if (found.kind !== 'reference' || !anchor) return next;
  const first = found.passages.find((passage) => isWithin(anchor.ref, passage));
  const gap = rows.findIndex(({ ref }) => first && !isWithin(ref, first));
  return { ...next, run: { anchor, end: rows.at(gap === -1 ? -1 : gap - 1) ?? anchor } };
}

/** Text that was read in place of what was there; in another translation the same verses stay chosen. */
export function withText(reading: Reading, text: Pick<Reading, 'chapters' | 'translation' | 'problem'>): Reading {
  const next = { ...reading, ...text, awaited: null };
  if (reading.found) return next;
  const there = atTop(next);
  if (reading.awaited) return withPassage(there, reading.awaited) ?? there;
  return reading.translation === text.translation ? there : carriedOver(reading, there);
}

function carriedOver(before: Reading, next: Reading): Reading {
  const passage = chosenEnds(before);
  if (!passage || rowsOf(next).length === 0) return next;
  const lost = [passage.start, passage.end].find((verse) => !rowOf(next, verse));
  // Words are found in other verses there, which says nothing of this one.
  if (lost) return { ...next, lost: next.found?.kind === 'keyword' ? null : lost };
  return withPassage(next, passage) ?? next;
}

/** Chooses it, or only its first verse where the rest is not listed; null when that is not there. */
export function withPassage(reading: Reading, { start, end }: PassageRef): Reading | null {
  const anchor = rowOf(reading, start);
  if (!anchor) return null;
  const run = { anchor, end: rowOf(reading, end) ?? anchor };
  return { ...reading, run, active: anchor, reveal: { row: anchor, block: 'center' }, lost: null, awaited: null };
}

/** Another list begins at its first row, with nothing chosen. */
function atTop(reading: Reading): Reading {
  const [row] = rowsOf(reading);
  return { ...reading, run: null, active: null, reveal: row ? { row, block: 'start' } : null, lost: null };
}

const rowOf = (reading: Reading, verse: VersePoint) =>
  rowsOf(reading).find(({ ref }) => ref.book === verse.book && placeOf(ref) === placeOf(verse));

/** Within its book. */
const placeOf = ({ chapter, verse }: VersePoint): number => chapter * 1000 + verse;

export const isWithin = (verse: VersePoint, { start, end }: PassageRef): boolean =>
  verse.book === start.book && placeOf(verse) >= placeOf(start) && placeOf(verse) <= placeOf(end);

/** The chapter after (1) or before (-1) that one, also in the next book; null at the ends of the translation. */
export function chapterBeside(books: readonly BookChapters[], { book, chapter }: ChapterPlace, step: 1 | -1): ChapterPlace | null {
  const index = books.findIndex(({ code }) => code === book);
  const here = books[index];
  if (!here) return null;
  if (chapter + step >= 1 && chapter + step <= here.chapters) return { book, chapter: chapter + step };
  const other = books[index + step];
  return other ? { book: other.code, chapter: step === 1 ? 1 : other.chapters } : null;
}

/** The chapters in which the chosen verses stand, else the one that the operator wants to read. */
export function chaptersToKeep({ found, place, chapters, run }: Reading): readonly ChapterPlace[] {
  const chosen = new Set(found ? [] : chosenRows(rowsOf({ found, chapters }), run));
  const kept = chapters.filter(({ rows }) => rows.some((row) => chosen.has(row)));
  return kept.length > 0 ? kept : [place];
}
