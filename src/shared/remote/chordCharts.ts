const COMMENT_DIRECTIVES: ReadonlySet<string> = new Set(['c', 'comment', 'ci', 'comment_italic', 'cb', 'comment_box']);

/** A line for a font whose letters are all of one width: `chords` stands over `lyrics`. */
export interface ChartLyrics {
  kind: 'lyric';
  /** Null when the line has none. */
  chords: string | null;
  lyrics: string;
  /** Columns count from 0. */
  placements: { chord: string; col: number }[];
}

export type ChartLine = ChartLyrics | { kind: 'comment'; text: string };

/** The lines of a chart such as `[G]Amazing [C]grace`. Directives but comments are left out. */
export const parseChart = (chart: string): ChartLine[] =>
  chart.split(/\r?\n/).flatMap((line): ChartLine[] => {
    const [, name, value = ''] = /^\s*\{\s*([a-z_]+)\s*(?::(.*))?\}\s*$/i.exec(line) ?? [];
    if (name === undefined) return [layoutChordLine(line)];
    const text = value.trim();
    return text && COMMENT_DIRECTIVES.has(name.toLowerCase()) ? [{ kind: 'comment', text }] : [];
  });

export function layoutChordLine(line: string): ChartLyrics {
  const placements: ChartLyrics['placements'] = [];
  let chords = '';
  let lyrics = '';
  let read = 0;
  for (const { 0: group, 1: inside = '', 2: closed, index = 0 } of line.matchAll(/\[([^\]]*)(\]?)/g)) {
    if (!closed) break;
    lyrics += line.slice(read, index);
    read = index + group.length;
    const chord = inside.trim();
    if (!chord) continue;

    // A blank stays between two chords: where the words are too short for that, they are drawn out.
    const least = chords ? chords.length + 1 : 0;
    const isInWord = /\S/.test(lyrics.slice(-1)) && /[^\s[]/.test(line.charAt(read));
    lyrics = lyrics.padEnd(least, isInWord ? '-' : ' ');
    const col = lyrics.length;
    chords = chords.padEnd(col) + chord;
    placements.push({ chord, col });
  }
  return { kind: 'lyric', chords: chords || null, lyrics: (lyrics + line.slice(read)).trimEnd(), placements };
}
