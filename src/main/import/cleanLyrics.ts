import { mainT } from '../../i18n/said.ts';
import { assembleSections } from '../../shared/import/assembleSections.ts';
import { CUE, cleanLyricText, segmentBlocks } from '../../shared/import/cleanLyricText.ts';
import { parseLabelLine } from '../../shared/import/labels.ts';
import type { LyricBlock } from '../../shared/import/lyricBlocks.ts';
import { songOf } from '../../shared/import/parsePlainText.ts';
import type { SongDraft } from '../../shared/library/songs.ts';
import type { ThemeDef } from '../../shared/library/themes.ts';
import { fitSong } from '../../shared/show/fitText.ts';

/** Lines from the first to the last, both included and counted from 1. */
export interface FoundSection {
  label: string;
  from: number;
  to: number;
}

/** A line as the language model sees it. */
interface NumberedLine {
  text: string;
  /** Something parts it from the numbered line before it. */
  blankBefore: boolean;
  /** Sections that are sung again between the two. */
  cues: string[];
}

interface CleanedSong {
  song: SongDraft;
  /** For the operator. */
  warnings: string[];
  /** Its numbered lines, as a language model is shown them. */
  message: string;
  lineCount: number;
}

/** A song from lyrics as web pages have them, with chords, credits and instructions. Without a title it is called as it stands there. */
export function cleanLyrics(given: string, title: string, theme: ThemeDef): CleanedSong {
  const { song, text, removed } = readSong(given, title);
  const { message, lines } = numberLines(text);
  const warnings = removed > 0 ? [mainT()('aiMain.removedChordLines', { count: removed })] : [];
  return { song: fitSong(song, theme), warnings, message, lineCount: lines.length };
}

/** The same song with the sections that a language model has found among its lines. */
export function sectionLyrics(given: string, title: string, theme: ThemeDef, found: readonly FoundSection[]): SongDraft {
  const { song, text } = readSong(given, title);
  const { lines, lastCues } = numberLines(text);
  const { sections, arrangement } = assembleSections([...found.flatMap((section) => blocksOf(section, lines)), ...lastCues.map(cueBlock)]);
  return fitSong({ ...song, sections, arrangement }, theme);
}

function readSong(given: string, title: string): { song: SongDraft; text: string; removed: number } {
  const { text, removed, title: ownTitle, ...credits } = cleanLyricText(given);
  return { song: { ...songOf(segmentBlocks(text), title.trim() || ownTitle), ...credits }, text, removed };
}

/** What the language model is shown. `lastCues` are the sections that are sung again behind the last line. */
function numberLines(text: string): { message: string; lines: NumberedLine[]; lastCues: string[] } {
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

function blocksOf({ label, from, to }: FoundSection, lines: readonly NumberedLine[]): LyricBlock[] {
  const sung = lines.slice(from - 1, to);
  const text = sung.map((line, place) => (line.blankBefore && place > 0 ? `\n${line.text}` : line.text)).join('\n');
  return [...sung.flatMap(({ cues }) => cues.map(cueBlock)), { label, text }];
}

const cueBlock = (label: string): LyricBlock => ({ label, text: '' });
