import type { Size } from '../../shared/outputs/placePicture.ts';
import type { Ruler } from './Pen.ts';
import { caseText, fontFor, type WordStyle } from './textStyle.ts';

/** In pixels of the slide, like everything here. */
const SMALLEST = 4;
/** Few sizes, so that the browser has most letters ready. */
const STEP = 0.5;
const TOLERANCE = 0.5;

export interface TextLayout {
  size: number;
  lines: string[];
}

/**
 * The lines of a text in its box, and how large they are. A text that shrinks to fit is as large as its box allows, up to the size of its
 * style; what is too long for the smallest size overflows. This is worked out on the slide, not on the canvas, so that a thumbnail breaks
 * its lines where the screen does. The fonts must be there.
 */
export function layoutText(pen: Ruler, text: string, style: WordStyle, box: Size): TextLayout {
  const largest = Math.max(SMALLEST, style.fontSize);
  const widthOf = measureFor(pen, style, largest);
  const content = caseText(text, style);
  const paragraphs = style.noWrap ? [[piece(content.replace(/\s*\r?\n\s*/g, ' '), widthOf)]] : wordsOf(content, widthOf);
  const space = widthOf(' ');
  const at = (size: number) => ({ size, lines: linesOf(paragraphs, space, size, box.w) });
  const fits = ({ size, lines }: ReturnType<typeof at>) =>
    lines.length * size * style.lineHeight <= box.h + TOLERANCE && lines.every(({ width }) => widthAt(width, size) <= box.w + TOLERANCE);

  let best = at(largest);
  if (style.autoFit && !fits(best)) {
    best = at(SMALLEST);
    for (let [low, high] = [SMALLEST, Math.ceil(largest / STEP) * STEP]; high - low > STEP; ) {
      const tried = at(Math.floor((low + high) / 2 / STEP) * STEP);
      if (fits(tried)) [best, low] = [tried, tried.size];
      else high = tried.size;
    }
  }
  return { size: best.size, lines: best.lines.map((line) => line.text) };
}

/** Breaks a text into lines, in the pen's present font. Typed line breaks stay; a word that is wider than a line has one of its own. */
export function wrap(pen: Pick<Ruler, 'measureText'>, text: string, width: number): string[] {
  const widthOf = (words: string): Width => ({ perPixel: 0, fixed: pen.measureText(words).width });
  return linesOf(wordsOf(text, widthOf), widthOf(' '), 0, width).map((line) => line.text);
}

/** What a text takes for each pixel of the font's size, and its letter spacing, which does not shrink with it. */
interface Width {
  perPixel: number;
  fixed: number;
}

interface Piece {
  text: string;
  width: Width;
}

const widthAt = ({ perPixel, fixed }: Width, size: number): number => perPixel * size + fixed;

/** Measures at one size for all, because a font of another size costs more than all the words of a slide. */
function measureFor(pen: Ruler, style: WordStyle, size: number): (text: string) => Width {
  pen.font = fontFor(style, size);
  const measure = (text: string, spacing: number) => {
    pen.letterSpacing = `${spacing}px`;
    return pen.measureText(text).width;
  };
  return (text) => {
    const plain = measure(text, 0);
    return { perPixel: plain / size, fixed: style.letterSpacing ? measure(text, style.letterSpacing) - plain : 0 };
  };
}

const piece = (text: string, widthOf: (text: string) => Width): Piece => ({ text, width: widthOf(text) });

/** Not at a no-break space, which keeps French marks with their word, nor at an em space, by which imported lists are moved in. */
const BREAKS = /[^\S\u00a0\u2003\u202f]+/;

/** By paragraph. */
const wordsOf = (text: string, widthOf: (text: string) => Width): Piece[][] =>
  text.split(/\r?\n/).map((paragraph) =>
    paragraph
      .split(BREAKS)
      .filter((word) => word !== '')
      .map((word) => piece(word, widthOf)),
  );

function linesOf(paragraphs: Piece[][], space: Width, size: number, width: number): Piece[] {
  return paragraphs.flatMap(([first, ...words]) => {
    // An empty paragraph is an empty line.
    const lines = [first ?? { text: '', width: { perPixel: 0, fixed: 0 } }];
    for (const word of words) {
      const line = lines[lines.length - 1] ?? word;
      const longer = joined(line, space, word);
      if (widthAt(longer.width, size) <= width) lines[lines.length - 1] = longer;
      else lines.push(word);
    }
    return lines;
  });
}

const joined = (line: Piece, space: Width, word: Piece): Piece => ({
  text: `${line.text} ${word.text}`,
  width: {
    perPixel: line.width.perPixel + space.perPixel + word.width.perPixel,
    fixed: line.width.fixed + space.fixed + word.width.fixed,
  },
});
