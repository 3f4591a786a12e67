/*
 * Turns a graphic frame that holds a table into draft elements; for other content it only leaves a
 * warning on the slide context. The end of the `uri` tells which content it is. A table becomes
 * one text and, when enough of its cells share a solid fill, a rectangle of that colour in the
 * same box, put before the text.
 */
import { attr, child, children, numAttr, path, type XmlNode } from '../xml.ts';
import { buildTableText } from './buildText.ts';
import { fillColor } from './colors.ts';
import { place, roundBox, type Transform } from './placing.ts';
import type { DraftElement, SlideContext } from './slideContext.ts';

/** A table becomes a text; what other programs draw into a frame is left out. */
export function graphicFrame(ctx: SlideContext, node: XmlNode, transform: Transform): DraftElement[] {
  const data = path(node, 'a:graphic', 'a:graphicData');
  const uri = attr(data, 'uri') ?? '';
  if (uri.endsWith('/table')) return table(ctx, node, child(data, 'a:tbl'), transform);
  if (/chart(?:ex)?$/.test(uri)) ctx.warn('importMain.pptxChart');
  else if (uri.endsWith('/diagram')) ctx.warn('importMain.pptxSmartArt');
  else if (uri.endsWith('/ole')) ctx.warn('importMain.pptxOle');
  else ctx.warn('importMain.pptxUnsupported');
  return [];
}

function table(ctx: SlideContext, frame: XmlNode, tbl: XmlNode | null, transform: Transform): DraftElement[] {
  const { deck, text } = ctx;
  const placed = place(child(frame, 'p:xfrm'), transform, deck);
  const built = tbl && buildTableText(tbl, [deck.defaultTextStyle], text);
  // Leaves before the warning, so a table that yields no elements is not reported as converted.
  if (!placed || !built) return [];
  ctx.warn('importMain.pptxTable');
  const rows = children(tbl, 'a:tr').reduce((sum, row) => sum + (numAttr(row, 'h') ?? 0), 0);
  // The rows may need more height than the frame states: a frame of 1 inch with a row of 2 inches
  // gets a box 288 high, not 144.
  const box = roundBox({ ...placed, h: Math.max(placed.h, rows * transform.sy * deck.scale) });
  const fill = commonCellFill(ctx, tbl);
  return [
    ...(fill ? [{ type: 'shape' as const, box, shape: 'rect' as const, fill, stroke: null, strokeWidth: 0, radius: 0 }] : []),
    { type: 'text', box, ...built },
  ];
}

/** The colour of at least half of the cells. */
function commonCellFill({ text }: SlideContext, tbl: XmlNode): string | null {
  const cells = children(tbl, 'a:tr').flatMap((row) => children(row, 'a:tc'));
  const counts = new Map<string, number>();
  for (const cell of cells) {
    const color = fillColor(path(cell, 'a:tcPr', 'a:solidFill'), text.color);
    if (color) counts.set(color, (counts.get(color) ?? 0) + 1);
  }
  const [most] = [...counts].sort(([, one], [, other]) => other - one);
  // Cells without a solid fill still count in `cells.length`: two red cells of three pass with 4
  // >= 3, one of three fails with 2 >= 3. A table without cells has no `most` and gives null.
  return most && most[1] * 2 >= cells.length ? most[0] : null;
}
