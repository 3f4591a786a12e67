const CHORD = /^[A-G][#b]?(?:maj|min|m|M|dim|aug|sus|add|°|ø|\+)?\d*(?:(?:sus|add|maj|b|#|\+|-)\d*)*(?:\/[A-G][#b]?)?$/;

/** Bars, strokes, "no chord" and repeats, which stand among the chords of a line. */
const CHORD_LINE_FILLER = /^(?:[|/\-.()]|n\.?c\.?|\(?x\d+\)?)$/i;

export const isChord = (token: string): boolean => CHORD.test(token);

/** Whether a line holds nothing but the chords of the line under it. */
export function isChordLine(line: string): boolean {
  let chords = 0;
  for (const token of line.trim().split(/\s+/)) {
    if (isChord(token.replace(/^\(|\)$/g, ''))) chords++;
    else if (!CHORD_LINE_FILLER.test(token)) return false;
  }
  return chords > 0;
}

/** `[G]Amazing [D/F#]grace` without its chords. Other words in brackets stay. */
export const stripInlineChords = (line: string): string =>
  line.replace(/\[([^\s\]]{1,16})\]/g, (group, inside) => (isChord(inside) ? '' : group)).replace(/ {2,}/g, ' ');
