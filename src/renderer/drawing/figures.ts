import type { Pen } from './Pen.ts';

/** All digits are as wide as the widest, so that a time does not tremble while it runs. A canvas cannot ask the font for that. */
function piecesOf(pen: Pen, text: string): { piece: string; width: number }[] {
  const digit = Math.max(...Array.from('0123456789', (figure) => pen.measureText(figure).width));
  return (text.match(/\d|\D+/g) ?? []).map((piece) => ({ piece, width: /\d/.test(piece) ? digit : pen.measureText(piece).width }));
}

export const figuresWidth = (pen: Pen, text: string): number => piecesOf(pen, text).reduce((sum, { width }) => sum + width, 0);

/** To the right of `x`. */
export function fillFigures(pen: Pen, text: string, x: number, y: number): void {
  pen.textAlign = 'center';
  let left = x;
  for (const { piece, width } of piecesOf(pen, text)) {
    pen.fillText(piece, left + width / 2, y);
    left += width;
  }
}
