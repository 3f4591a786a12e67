import { type Row, sectionBlock, sectionEnd, sectionIds } from '../sections.ts';

/** Where a section goes with all of its rows when it passes the one above or below; null when there is none to pass. */
export function sectionMoveGap(rows: readonly Row[], headingId: string, step: -1 | 1): number | null {
  const start = rows.findIndex(({ id }) => id === headingId);
  if (start < 0) return null;
  const headings = sectionIds(rows);
  const other = headings[headings.indexOf(headingId) + step];
  if (step === 1) return other === undefined ? null : sectionEnd(rows, other);
  // Rows above every section are passed as one.
  if (other === undefined) return start === 0 ? null : 0;
  return start - sectionBlock(rows, other).length;
}
