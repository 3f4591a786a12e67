/*
 * Makes slides from the layout of the notes, without a language model. Readied lines are
 * classified and sorted into a title, title lines, main texts and sections; then each section
 * gives its own slides, followed by the passages it names. One set of shown passages serves the
 * whole run, so the first mention decides where a passage stands. The limit on slides is applied
 * last, to the finished list.
 */
import { mainT } from '../../../i18n/said.ts';
import { withLineFeeds } from '../../../shared/library/cleaning.ts';
import type { PassageRef } from '../../../shared/scripture/passages.ts';
import { formatReference } from '../../../shared/scripture/references.ts';
import { classify, isNamedSection, usesRomanPoints } from './classify.ts';
import { type FoundReference, findReferences } from './findReferences.ts';
import { clip, isOnlyReference, NOTES_LIMITS, pageBody, quotedAfter, slidesLeftOut, splitHeading } from './slideTexts.ts';

export interface NotesSlide {
  kind: 'title' | 'point' | 'scripture' | 'text';
  /** Either may be empty. The body has line feeds. */
  heading: string;
  body: string;
  /** Of scripture alone. */
  ref?: PassageRef;
}

/** What a preacher's notes give to the screens. */
export interface SermonDeck {
  title: string;
  slides: NotesSlide[];
}

interface NotesSection {
  kind: 'point' | 'text';
  heading: string;
  body: string[];
}

interface Outline {
  title: string | null;
  /** Speaker, series or date. */
  titleLines: string[];
  /** What the sermon is about. */
  mainTexts: FoundReference[];
  sections: NotesSection[];
}

const LONGEST_TITLE_PARAGRAPH = 80;
const LONGEST_TITLE_LINE = 60;
const MOST_TITLE_LINES = 2;

/** The slides that notes ask for by their own headings, points and references. `warnings` are for the operator. */
export function notesFromText(text: string): { deck: SermonDeck; warnings: string[] } {
  const outline = readOutline(withLineFeeds(text).replaceAll('\u00a0', ' ').split('\n'));
  const title = clip(outline.title ?? mainT()('dialogsMain.sermonNotes'), NOTES_LIMITS.title);
  const shown = new Set<string>();

  /** Each passage is shown once. */
  const passages = (references: readonly FoundReference[], lines: readonly string[]): NotesSlide[] =>
    references.flatMap(({ ref, text }) => {
      // The formatted name is the key, so "Heb. 11:8" and "Hebrews 11:8" are one passage, while a
      // longer range from the same verse is another.
      const heading = formatReference(ref);
      if (shown.has(heading)) return [];
      shown.add(heading);
      // The quote is searched behind the reference as the notes write it, since the formatted
      // heading may not occur in them.
      return { kind: 'scripture', heading, body: quotedAfter(lines, text), ref };
    });

  const slides: NotesSlide[] = [{ kind: 'title', heading: title, body: outline.titleLines.join('\n') }];
  // Without lines to search, a main text gets an empty body.
  slides.push(...passages(outline.mainTexts, []));
  for (const section of outline.sections) {
    const lines = [section.heading, ...section.body];
    slides.push(...sectionSlides(section), ...passages(lines.flatMap(findReferences), lines));
  }
  // The warning counts the uncut list: 71 slides give a deck of 60 and a warning about 11.
  return { deck: { title, slides: slides.slice(0, NOTES_LIMITS.slides) }, warnings: slidesLeftOut(slides) };
}

function readOutline(raw: readonly string[]): Outline {
  const romanPoints = usesRomanPoints(raw);
  const lines = raw.map((line) => classify(line, romanPoints)).filter((line) => line !== null);
  // Where points are marked, a heading only opens a text section; where none are, headings become
  // the points, except for the named sections.
  const hasPoints = lines.some(({ type }) => type === 'point');
  const outline: Outline = { title: null, titleLines: [], mainTexts: [], sections: [] };
  // These are the outline's own arrays, so pushing to them fills it. The title is a string and has
  // to be set on `outline` itself.
  const { titleLines, mainTexts, sections } = outline;
  const begin = (kind: NotesSection['kind'], heading: string, body: string[] = []) => sections.push({ kind, heading, body });

  for (const [place, { type, text }] of lines.entries()) {
    const section = sections.at(-1);
    const untitled = outline.title === null && !section;
    if (type === 'title') outline.title = text;
    else if (type === 'main-text') mainTexts.push(...findReferences(text));
    else if (type === 'point') begin('point', text);
    else if (type === 'heading') {
      // `place` counts only the lines that classify kept, so blank ones before the heading do not
      // matter.
      if (untitled && place <= 1) outline.title = text;
      else begin(hasPoints || isNamedSection(text) ? 'text' : 'point', text);
    } else if (type === 'para' && place === 0 && text.length <= LONGEST_TITLE_PARAGRAPH) outline.title = text.replace(/[.:]$/, '');
    else if (section) section.body.push(text);
    else if (type === 'para' && !untitled && titleLines.length < MOST_TITLE_LINES && isTitleLine(text)) titleLines.push(text);
    else begin('text', '', [text]);
  }
  return outline;
}

/**
 * A line with a reference must not become a title line: there nobody would look for its passage,
 * while a section gets a slide for it.
 */
const isTitleLine = (text: string): boolean => text.length <= LONGEST_TITLE_LINE && findReferences(text).length === 0;

function sectionSlides({ kind, heading: written, body }: NotesSection): NotesSlide[] {
  const { heading, rest } = splitHeading(written);
  // Lines that hold only references are dropped here, because their passages get slides of their
  // own.
  const pages = pageBody([...rest, ...body.filter((line) => !isOnlyReference(line))]);
  // Without a heading, an empty body gives no slide at all; with one, the slide is made even when
  // there are no pages.
  if (!heading) return pages.map((page) => ({ kind, heading, body: page }));
  const [first = '', ...others] = pages;
  const continued = clip(`${heading} (cont.)`, NOTES_LIMITS.heading);
  return [{ kind, heading, body: first }, ...others.map((page): NotesSlide => ({ kind, heading: continued, body: page }))];
}
