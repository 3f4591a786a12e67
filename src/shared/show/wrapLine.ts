import type { ThemeDef } from '../library/themes.ts';
import { lineRoom, lineWidth } from './textWidths.ts';

const setOf = (words: string) => new Set(words.split(' '));
/** They usually open a phrase. */
const PHRASE_STARTS = setOf(
  'and but or for so yet that who when where while till until as because if to with in on from through into like how what my your our the',
);
/** A line should not end on them. */
const WEAK_ENDS = setOf('a an the my your our his her their of to in and or i o');

const PHRASE_END = /[,;:!?.)”’"—–-]$/;
const OPENING = /^[("“‘']+/;

/** Breaks a line that is too long where it reads best. A blank line gives no lines. */
export function wrapLine(line: string, theme: ThemeDef): string[] {
  const words = line.split(/\s+/).filter((word) => word !== '');
  const widthOf = measure(words, ' ', theme);
  const room = lineRoom(theme);
  const lines: string[] = [];
  for (let from = 0; from < words.length; ) {
    const to = widthOf(from, words.length) <= room ? words.length : bestBreak(words, from, widthOf, room);
    lines.push(...breakWord(words.slice(from, to).join(' '), theme));
    from = to;
  }
  return lines;
}

/** The width of the pieces from one place up to another. */
type WidthOf = (from: number, to: number) => number;

/** Each piece is measured once, as a whole paragraph may stand on one line. */
function measure(pieces: readonly string[], between: string, theme: ThemeDef): WidthOf {
  const outline = lineWidth('', theme);
  const gap = lineWidth(between, theme) - outline;
  const starts = [0];
  let width = 0;
  for (const piece of pieces) {
    width += lineWidth(piece, theme) - outline + gap;
    starts.push(width);
  }
  return (from, to) => (starts[to] ?? width) - (starts[from] ?? width) - gap + outline;
}

/** The place of the word that begins the next line: behind at least one, also where that does not fit itself. */
function bestBreak(words: readonly string[], from: number, widthOf: WidthOf, room: number): number {
  const total = widthOf(from, words.length);
  let best = { place: from + 1, score: Number.NEGATIVE_INFINITY };
  for (let place = from + 1; place < words.length; place++) {
    const [left, right] = [widthOf(from, place), widthOf(place, words.length)];
    if (left > room) break;
    const [last = '', next = ''] = words.slice(place - 1, place + 1);
    let score = -Math.abs(left - right) / total;
    if (PHRASE_END.test(last)) score += 0.6;
    else if (PHRASE_STARTS.has(next.toLowerCase().replace(OPENING, ''))) score += 0.3;
    if (WEAK_ENDS.has(last.toLowerCase())) score -= 0.5;
    if (right <= room) score += 0.2;
    if (score > best.score) best = { place, score };
  }
  return best.place;
}

/** Pieces as long as fit, with hyphens; what fits stays whole. A single letter is a piece even where it is too wide. */
export function breakWord(word: string, theme: ThemeDef): string[] {
  const room = lineRoom(theme);
  if (lineWidth(word, theme) <= room) return [word];
  // Each letter with its accents.
  const letters = Array.from(word.matchAll(/.\p{M}*/gsu), ([letter]) => letter);
  const widthOf = measure(letters, '', theme);
  const hyphen = lineWidth('-', theme) - lineWidth('', theme);
  const pieces: string[] = [];
  let from = 0;
  while (from < letters.length - 1 && widthOf(from, letters.length) > room) {
    let to = from + 1;
    while (to < letters.length - 1 && widthOf(from, to + 1) + hyphen <= room) to++;
    pieces.push(`${letters.slice(from, to).join('')}-`);
    from = to;
  }
  return [...pieces, letters.slice(from).join('')];
}
