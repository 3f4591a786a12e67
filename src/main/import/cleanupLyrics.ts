import { mainT } from '../../i18n/said.ts';
import { assembleSections } from '../../shared/import/assembleSections.ts';
import { type CleanedLyrics, CUE, cleanLyricText, segmentBlocks } from '../../shared/import/cleanLyricText.ts';
import { parseLabelLine } from '../../shared/import/labels.ts';
import type { LyricBlock } from '../../shared/import/lyricBlocks.ts';
import type { LyricCleanup } from '../../shared/import/lyricCleanup.ts';
import { songOf } from '../../shared/import/parsePlainText.ts';
import { isRecord } from '../../shared/library/cleaning.ts';
import { isWhole } from '../../shared/library/isWhole.ts';
import type { ThemeDef } from '../../shared/library/themes.ts';
import { fitSong } from '../../shared/show/fitText.ts';
import { type Claude, ClaudeError } from '../base/claude.ts';

interface CleanupOptions {
  /** Empty when the song has none yet. */
  title: string;
  theme: ThemeDef;
  /** Null when the operator does not want it to read the lyrics. */
  claude: Claude | null;
}

/** A line as the language model sees it. */
interface NumberedLine {
  text: string;
  /** Something parts it from the numbered line before it. */
  blankBefore: boolean;
  /** Sections that are sung again between the two. */
  cues: string[];
}

/** Lines from the first to the last, both included and counted from 1. */
interface FoundSection {
  label: string;
  from: number;
  to: number;
}

const MOST_LINES = 400;
const MOST_SECTIONS = 60;
const REQUEST = { label: 'lyric cleanup', maxTokens: 1500, timeoutMs: 12_000 };

const LYRICS_SYSTEM = `You label the sections of a worship song for a church's lyric slides.

You get the lines of the song, numbered. Notes in parentheses are not lines of the song. Group consecutive lines into sections, in order, so that every line belongs to exactly one section. Name each section with one of: Verse 1, Verse 2 and so on, Pre-Chorus, Chorus, Bridge, Tag, Intro, Outro, Ending. Words that come back, such as a repeated chorus, take the name that they had the first time. A label that the lyrics give themselves is usually right.

Answer with an object {"sections": [{"label": string, "from": number, "to": number}]}, where "from" is the number of the first line of the section and "to" that of its last.`;

/**
 * A song from lyrics as web pages have them, with chords, credits and instructions. The language model only says where its sections are;
 * when it cannot, the rules do.
 */
export async function cleanupLyrics(given: string, { title, theme, claude }: CleanupOptions): Promise<LyricCleanup> {
  const cleaned = cleanLyricText(given);
  const { author, copyright, ccliNumber, removed } = cleaned;
  const song = { ...songOf(segmentBlocks(cleaned.text), title.trim() || cleaned.title), author, copyright, ccliNumber };
  const warnings = removed > 0 ? [mainT()('aiMain.removedChordLines', { count: removed })] : [];
  const byRules = (reasons: string[]): LyricCleanup => ({ song: fitSong(song, theme), by: 'rules', warnings: [...warnings, ...reasons] });

  if (!claude?.available()) return byRules([]);
  const { message, lines, lastCues } = numberLines(cleaned);
  if (lines.length === 0 || lines.length > MOST_LINES) return byRules([]);
  try {
    const found = await claude.json(LYRICS_SYSTEM, message, validateSections(lines.length), REQUEST);
    const { sections, arrangement } = assembleSections([
      ...found.flatMap((section) => blocksOf(section, lines)),
      ...lastCues.map(cueBlock),
    ]);
    return { song: fitSong({ ...song, sections, arrangement }, theme), by: 'claude', warnings };
  } catch (error) {
    if (error instanceof ClaudeError) return byRules([error.message]);
    throw error;
  }
}

/** What the language model is shown. `lastCues` are the sections that are sung again behind the last line. */
function numberLines({ text }: CleanedLyrics): { message: string; lines: NumberedLine[]; lastCues: string[] } {
  const written = text.split('\n');
  const labelOf = (line: string) => (line.startsWith(CUE) ? line.slice(CUE.length) : parseLabelLine(line));
  const message: string[] = [];
  const lines: NumberedLine[] = [];
  let cues: string[] = [];
  let blankBefore = false;

  for (const [place, line] of written.entries()) {
    const label = labelOf(line);
    if (line && label === null) {
      lines.push({ text: line, blankBefore, cues });
      message.push(`${lines.length}: ${line}`);
      cues = [];
      blankBefore = false;
      continue;
    }
    blankBefore = lines.length > 0;
    const next = written.slice(place + 1, place + 3).find(Boolean) ?? '';
    const isSungAgain = label !== null && (line.startsWith(CUE) || !next || labelOf(next) !== null);
    if (label !== null && isSungAgain) cues.push(label);
    if (label === null) message.push('');
    else message.push(isSungAgain ? `(${label} is sung again here.)` : `(The lyrics call this ${label}.)`);
  }
  return { message: message.join('\n'), lines, lastCues: cues };
}

/** Null unless the sections hold every line once, in order. */
export const validateSections =
  (lineCount: number) =>
  (answer: unknown): FoundSection[] | null => {
    const given = isRecord(answer) && Array.isArray(answer.sections) ? answer.sections : [];
    if (given.length === 0 || given.length > MOST_SECTIONS) return null;
    const sections: FoundSection[] = [];
    let next = 1;
    for (const entry of given) {
      const { label: name, from, to } = isRecord(entry) ? entry : {};
      const label = typeof name === 'string' ? parseLabelLine(name.slice(0, 40)) : null;
      // Nothing is sung in it.
      if (!label || label.startsWith('Instrumental')) return null;
      if (from !== next || !isWhole(to, next, lineCount)) return null;
      sections.push({ label, from, to });
      next = to + 1;
    }
    return next > lineCount ? sections : null;
  };

function blocksOf({ label, from, to }: FoundSection, lines: readonly NumberedLine[]): LyricBlock[] {
  const sung = lines.slice(from - 1, to);
  const text = sung.map((line, place) => (line.blankBefore && place > 0 ? `\n${line.text}` : line.text)).join('\n');
  return [...sung.flatMap(({ cues }) => cues.map(cueBlock)), { label, text }];
}

const cueBlock = (label: string): LyricBlock => ({ label, text: '' });
