/** A line takes this many times the size of its letters. */
export const LINE_HEIGHT = 1.25;

/**
 * How a text breaks into lines and how large it can be, up to `largest`, with every word inside the box. Typed line breaks stay, words are never
 * broken. The size comes in the unit of the box.
 */
export function fitText(
  text: string,
  box: { width: number; height: number },
  largest: number,
  widthInEm: (word: string) => number,
): { lines: string[]; size: number } {
  const space = widthInEm(' ');
  const paragraphs = text.split(/\r?\n/).map((line) =>
    line
      .split(/\s+/)
      .filter((word) => word !== '')
      .map((word) => ({ text: word, width: widthInEm(word) })),
  );

  for (let size = largest; ; size *= 0.98) {
    const lines = paragraphs.flatMap((words) => wrapped(words, box.width / size, space));
    const high = lines.length * size * LINE_HEIGHT;
    const wide = Math.max(...lines.map((line) => line.width)) * size;
    if (high > box.height || wide > box.width) continue;
    return { size, lines: paragraphs.flatMap((words) => balanced(words, box.width / size, space)).map((line) => line.text) };
  }
}

interface Piece {
  text: string;
  /** In em. */
  width: number;
}

/** An empty paragraph is an empty line. */
function wrapped(words: Piece[], width: number, space: number): Piece[] {
  const [first = { text: '', width: 0 }, ...rest] = words;
  let line = first;
  const lines = [];
  for (const word of rest) {
    const longer = { text: `${line.text} ${word.text}`, width: line.width + space + word.width };
    if (longer.width <= width) {
      line = longer;
    } else {
      lines.push(line);
      line = word;
    }
  }
  return [...lines, line];
}

/** As many lines, as even as they can be, so that no word stands alone at the end. */
function balanced(words: Piece[], width: number, space: number): Piece[] {
  const lines = wrapped(words, width, space);
  const narrower = Math.max(...lines.map((line) => line.width)) * 0.999;
  const evener = wrapped(words, narrower, space);
  const better = evener.length === lines.length && evener.every((line) => line.width <= narrower && line.width > 0);
  return better ? balanced(words, narrower, space) : lines;
}
