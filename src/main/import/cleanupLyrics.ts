/*
 * Turns pasted lyrics into a song, with a language model to find the sections when there is one to
 * ask. The reader first makes a song by rules, along with the numbered lines for the model. The
 * model answers with line numbers and labels only, so the words of the song come from the paste.
 * Its answer is checked against the count of lines before the reader builds the song anew from it.
 */
import { parseLabelLine } from '../../shared/import/labels.ts';
import type { LyricCleanup } from '../../shared/import/lyricCleanup.ts';
import { isRecord } from '../../shared/library/cleaning.ts';
import { isWhole } from '../../shared/library/isWhole.ts';
import type { ThemeDef } from '../../shared/library/themes.ts';
import { type Claude, ClaudeError } from '../base/claude.ts';
import type { Asked } from '../base/WorkerThread.ts';
import type { FoundSection } from './cleanLyrics.ts';
import type { TextReader } from './textReader.ts';

interface CleanupOptions {
  /** Empty when the song has none yet. */
  title: string;
  theme: ThemeDef;
  /** Null when the operator does not want it to read the lyrics. */
  claude: Claude | null;
  reader: Pick<Asked<TextReader>, 'ask'>;
}

/**
 * Up to and including this many lines the model is asked; longer texts keep the song of the rules.
 */
const MOST_LINES = 400;
const MOST_SECTIONS = 60;
const REQUEST = { label: 'lyric cleanup', maxTokens: 1500, timeoutMs: 12_000 };

const LYRICS_SYSTEM = `You label the sections of a worship song for a church's lyric slides.

You get the lines of the song, numbered. Notes in parentheses are not lines of the song. Group consecutive lines into sections, in order, so that every line belongs to exactly one section. Name each section with one of: Verse 1, Verse 2 and so on, Pre-Chorus, Chorus, Bridge, Tag, Intro, Outro, Ending. Words that come back, such as a repeated chorus, take the name that they had the first time. A label that the lyrics give themselves is usually right.

Answer with an object {"sections": [{"label": string, "from": number, "to": number}]}, where "from" is the number of the first line of the section and "to" that of its last.`;

/** Makes a song of pasted lyrics. The language model only says where its sections are; when it cannot, the rules do. */
export async function cleanupLyrics(given: string, { title, theme, claude, reader }: CleanupOptions): Promise<LyricCleanup> {
  // Made before the model is asked, so a finished song is at hand however that ends.
  const { song, warnings, message, lineCount } = await reader.ask('cleanLyrics', given, title, theme);
  if (!claude?.available() || lineCount === 0 || lineCount > MOST_LINES) return { song, by: 'rules', warnings };
  try {
    const found = await claude.json(LYRICS_SYSTEM, message, validateSections(lineCount), REQUEST);
    // The reader numbers the lines again from the same text, so `given` must be what it was in the
    // first call, or the numbers would point at other lines.
    return { song: await reader.ask('sectionLyrics', given, title, theme, found), by: 'claude', warnings };
  } catch (error) {
    // Only a failure of the model falls back to the rules; one of the reader goes on to the
    // caller.
    if (!(error instanceof ClaudeError)) throw error;
    return { song, by: 'rules', warnings: [...warnings, error.message] };
  }
}

/** Null unless the sections hold every line once, in order. */
const validateSections =
  (lineCount: number) =>
  (answer: unknown): FoundSection[] | null => {
    // An answer of another shape counts as one without sections, and is refused below.
    const given = isRecord(answer) && Array.isArray(answer.sections) ? answer.sections : [];
    if (given.length === 0 || given.length > MOST_SECTIONS) return null;
    const sections: FoundSection[] = [];
    let next = 1;
    for (const entry of given) {
      const { label: name, from, to } = isRecord(entry) ? entry : {};
      const label = typeof name === 'string' ? parseLabelLine(name.slice(0, 40)) : null;
      // Nothing is sung in it.
      if (!label || label.startsWith('Instrumental')) return null;
      // Each section starts right behind the one before and ends within the song. After 1 to 2,
      // `next` is 3, so one from 4 leaves a gap and one from 2 overlaps: both refuse the whole
      // answer.
      if (from !== next || !isWhole(to, next, lineCount)) return null;
      sections.push({ label, from, to });
      next = to + 1;
    }
    return next > lineCount ? sections : null;
  };
