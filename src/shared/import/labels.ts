import type { SectionType } from '../library/songs.ts';

const LONGEST_LABEL = 40;

/** What people write over a section, in lower case, and what the program calls it. */
const LABEL_NAMES: ReadonlyMap<string, string> = new Map([
  ['pre-chorus', 'Pre-Chorus'],
  ['pre chorus', 'Pre-Chorus'],
  ['prechorus', 'Pre-Chorus'],
  ['pc', 'Pre-Chorus'],
  ['verse', 'Verse'],
  ['v', 'Verse'],
  ['chorus', 'Chorus'],
  ['c', 'Chorus'],
  ['bridge', 'Bridge'],
  ['b', 'Bridge'],
  ['tag', 'Tag'],
  ['intro', 'Intro'],
  ['outro', 'Outro'],
  ['ending', 'Ending'],
  ['end', 'Ending'],
  ['refrain', 'Refrain'],
  ['interlude', 'Interlude'],
  ['instrumental', 'Instrumental'],
  ['vamp', 'Vamp'],
  ['coda', 'Coda'],
]);

/** Alone they are chords or letters: `C`, but not `C2`, `[C]` or `C:`. */
const ABBREVIATIONS: ReadonlySet<string> = new Set(['v', 'c', 'b', 'pc']);

/** The label that a line gives to the lyrics under it: `Verse 2` for `[verse 2]`, `V2:` or `Verse 2 (x2)`. Null for any other line. */
export function parseLabelLine(line: string): string | null {
  const written = line.trim();
  if (written.length > LONGEST_LABEL) return null;
  const [, inBrackets] = /^[[(](.*)[\])]$/.exec(written) ?? [];
  const [, beforeColon] = /^(.*):$/.exec((inBrackets ?? written).trim()) ?? [];
  const isMarked = inBrackets !== undefined || beforeColon !== undefined;

  const marked = (beforeColon ?? inBrackets ?? written).trim();
  const once = marked.replace(/\(?(?:x\s*\d+|\d+\s*x)\)?$/i, '').trimEnd();
  const [, word = '', number] = /^([a-z]+(?:[- ][a-z]+)?)\s*(\d+[a-z]?)?$/i.exec(once) ?? [];
  const name = LABEL_NAMES.get(word.toLowerCase());
  if (!name || (ABBREVIATIONS.has(word.toLowerCase()) && !number && !isMarked)) return null;
  return number ? `${name} ${number}` : name;
}

/** For a name that a file gives to a section. What is no known label stays as it is. */
export function canonicalLabel(name: string): string {
  const trimmed = name.trim().replace(/\s+/g, ' ');
  return parseLabelLine(trimmed) ?? trimmed;
}

const TYPES: readonly [begins: RegExp, type: SectionType][] = [
  [/^pre[- ]?chorus/, 'pre-chorus'],
  [/^(?:verse|v\d)/, 'verse'],
  [/^(?:chorus|refrain|c\d)/, 'chorus'],
  [/^bridge/, 'bridge'],
  [/^tag/, 'tag'],
  [/^intro/, 'intro'],
  [/^(?:outro|ending)/, 'outro'],
];

export function sectionTypeFromLabel(label: string): SectionType {
  const written = label.trim().toLowerCase();
  return TYPES.find(([begins]) => begins.test(written))?.[1] ?? 'other';
}
