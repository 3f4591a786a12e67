/** A stretch of a text, with its offsets in it; `end` is exclusive. */
export interface TextWindow {
  text: string;
  start: number;
  end: number;
}

/** A text of so many words is compared as a whole. */
const WHOLE_WORDS = 30;
const WINDOW_MIN_WORDS = 6;
const WINDOW_MAX_WORDS = 32;
/** Of a long text, the latest. */
const WINDOWS = 40;

/** The parts of a text in which a verse may be quoted: whole clauses that follow each other. */
export function textWindows(text: string): TextWindow[] {
  const whole = trimmed(text, 0);
  if (whole.text === '') return [];
  if (wordsIn(whole.text) <= WHOLE_WORDS) return [whole];

  const clauses = [...text.matchAll(/[^.!?;:,—–]+[.!?;:,—–]*/g)]
    .map((clause) => trimmed(clause[0], clause.index))
    .filter((clause) => clause.text !== '');
  const windows = clauses.flatMap(({ start }, first) => {
    const found: TextWindow[] = [];
    let words = 0;
    for (const [added, clause] of clauses.slice(first).entries()) {
      words += wordsIn(clause.text);
      if (words > WINDOW_MAX_WORDS && added > 0) break;
      if (words >= WINDOW_MIN_WORDS) found.push({ text: text.slice(start, clause.end), start, end: clause.end });
    }
    return found;
  });
  return windows.slice(-WINDOWS);
}

function trimmed(part: string, at: number): TextWindow {
  const text = part.trim();
  const start = at + part.indexOf(text);
  return { text, start, end: start + text.length };
}

export const wordsIn = (text: string): number => text.split(/\s+/).length;
