import type { Overlap } from '../../shared/show/automation.ts';

/** When a schedule plays, in ms since 1970. */
export interface Span {
  scheduleId: string;
  from: number;
  to: number;
}

/** More than anybody settles. */
const MAX_OVERLAPS = 100;

/** Schedules that would run into each other: each two of them once, where they first meet. */
export function findOverlaps(spans: readonly Span[]): Overlap[] {
  const inTurn = spans.toSorted((one, other) => one.from - other.from);
  const found = new Map<string, Overlap>();
  for (const [place, { scheduleId: a, to }] of inTurn.entries()) {
    for (let next = place + 1; ; next++) {
      const later = inTurn[next];
      if (!later || later.from >= to) break;
      const { scheduleId: b, from: at } = later;
      const pair = [a, b].sort().join(' ');
      if (a !== b && !found.has(pair)) found.set(pair, { a, b, at });
      if (found.size >= MAX_OVERLAPS) return [...found.values()];
    }
  }
  return [...found.values()];
}
