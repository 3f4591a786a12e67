/** So many words of a line may be left out at a time. */
const MAX_LEFT_OUT = 2;

/** A text as singing and speech are compared with it. A single letter says nothing. */
export const wordsOf = (text: string): string[] =>
  text
    .toLowerCase()
    .replace(/['’‘]/g, '')
    .split(/[^\p{L}\p{N}]+/u)
    .filter((word) => word.length > 1);

/** The lines of a text as words, without those that have none. */
export const linesOf = (text: string): string[][] =>
  text
    .split('\n')
    .map(wordsOf)
    .filter((line) => line.length > 0);

/** The share of a line that was heard, in its order. What was heard beside it does not matter. */
export function lineCoverage<Word extends string | number>(line: readonly Word[], heard: readonly Word[]): number {
  let next = 0;
  let count = 0;
  for (const word of heard) {
    for (let at = next; at < line.length && at <= next + MAX_LEFT_OUT; at++) {
      if (line[at] !== word) continue;
      count++;
      next = at + 1;
      break;
    }
  }
  return line.length === 0 ? 0 : count / line.length;
}
