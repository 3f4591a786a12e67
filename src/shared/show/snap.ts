import { SLIDE_HEIGHT, SLIDE_WIDTH } from './slideCanvas.ts';

interface Box {
  x: number;
  y: number;
  w: number;
  h: number;
}

/** A line that something has snapped to. */
export interface SnapGuide {
  axis: 'x' | 'y';
  at: number;
}

/** Moves a box that lies within `tolerance` of an edge or the middle of the slide, or of another box, onto it. The guide across comes first. */
export function snap<Snapped extends Box>(box: Snapped, others: readonly Box[], tolerance: number): { box: Snapped; guides: SnapGuide[] } {
  const across = nearest(
    linesOf(box.x, box.w),
    [{ x: 0, w: SLIDE_WIDTH }, ...others].flatMap(({ x, w }) => linesOf(x, w)),
    tolerance,
  );
  const down = nearest(
    linesOf(box.y, box.h),
    [{ y: 0, h: SLIDE_HEIGHT }, ...others].flatMap(({ y, h }) => linesOf(y, h)),
    tolerance,
  );
  const guides: SnapGuide[] = [];
  if (across) guides.push({ axis: 'x', at: across.at });
  if (down) guides.push({ axis: 'y', at: down.at });
  return { box: { ...box, x: box.x + (across?.by ?? 0), y: box.y + (down?.by ?? 0) }, guides };
}

/** Its two edges, and the middle between them. */
const linesOf = (from: number, length: number): number[] => [from, from + length / 2, from + length];

/** The shortest way from a line to a target; of equal ones the first. */
function nearest(lines: number[], targets: number[], tolerance: number): { by: number; at: number } | null {
  const ways = lines.flatMap((line) => targets.map((at) => ({ by: at - line, at })));
  return ways
    .filter(({ by }) => Math.abs(by) <= tolerance)
    .reduce<(typeof ways)[0] | null>((best, way) => (best && Math.abs(best.by) <= Math.abs(way.by) ? best : way), null);
}
