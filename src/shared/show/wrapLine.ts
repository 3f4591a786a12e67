import type { ThemeDef } from '../library/themes.ts';
import { lineFits, lineWidth } from './textWidths.ts';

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
  const lines: string[] = [];
  let words = line.split(/\s+/).filter((word) => word !== '');
  while (words.length > 0) {
    const count = lineFits(words.join(' '), theme) ? words.length : bestBreak(words, theme);
    lines.push(...breakWord(words.slice(0, count).join(' '), theme));
    words = words.slice(count);
  }
  return lines;
}

/** How many words to leave on the first line: at least one, also where it does not fit itself. */
function bestBreak(words: readonly string[], theme: ThemeDef): number {
  const total = lineWidth(words.join(' '), theme);
  let best = { count: 1, score: Number.NEGATIVE_INFINITY };
  for (let count = 1; count < words.length; count++) {
    const [left, right] = [words.slice(0, count).join(' '), words.slice(count).join(' ')];
    if (!lineFits(left, theme)) break;
    const [last = '', next = ''] = words.slice(count - 1);
    let score = -Math.abs(lineWidth(left, theme) - lineWidth(right, theme)) / total;
    if (PHRASE_END.test(last)) score += 0.6;
    else if (PHRASE_STARTS.has(next.toLowerCase().replace(OPENING, ''))) score += 0.3;
    if (WEAK_ENDS.has(last.toLowerCase())) score -= 0.5;
    if (lineFits(right, theme)) score += 0.2;
    if (score > best.score) best = { count, score };
  }
  return best.count;
}

/** Pieces as long as fit, with hyphens; what fits stays whole. A single letter is a piece even where it is too wide. */
export function breakWord(word: string, theme: ThemeDef): string[] {
  if (lineFits(word, theme)) return [word];
  const pieces: string[] = [];
  // Each letter with its accents.
  let rest = Array.from(word.matchAll(/.\p{M}*/gsu), ([letter]) => letter);
  while (rest.length > 1 && !lineFits(rest.join(''), theme)) {
    let count = 1;
    while (count < rest.length - 1 && lineFits(`${rest.slice(0, count + 1).join('')}-`, theme)) count++;
    pieces.push(`${rest.slice(0, count).join('')}-`);
    rest = rest.slice(count);
  }
  return [...pieces, rest.join('')];
}
