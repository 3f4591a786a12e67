/** Words with the chord that is played on their first syllable. */
export interface ChordSegment {
  /** Null for the words before the first chord. */
  chord: string | null;
  words: string;
}

/** Of a line such as `[G]Amazing [C]grace`. */
export function chordSegments(line: string): ChordSegment[] {
  const segments: ChordSegment[] = [];
  let open: ChordSegment = { chord: null, words: '' };
  let read = 0;
  const close = (end: number) => {
    open.words = line.slice(read, end);
    if (open.words || open.chord) segments.push(open);
  };
  for (const { 0: group, 1: chord = '', index } of line.matchAll(/\[([^\]]*)\]/g)) {
    close(index);
    open = { chord, words: '' };
    read = index + group.length;
  }
  close(line.length);
  return segments.length > 0 ? segments : [{ chord: null, words: '' }];
}

/** A line breaks between these and nowhere else, also where a chord changes within a word. */
export function chordWords(segments: readonly ChordSegment[]): ChordSegment[][] {
  const words: ChordSegment[][] = [[]];
  for (const { chord, words: text } of segments) {
    for (const [n, piece] of (text.match(/\S*\s+|\S+$/g) ?? ['']).entries()) {
      words.at(-1)?.push({ chord: n === 0 ? chord : null, words: piece });
      if (/\s$/.test(piece)) words.push([]);
    }
  }
  return words.filter((word) => word.length > 0);
}
