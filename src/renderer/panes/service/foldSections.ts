import type { Row } from './sections.ts';

export interface Folds {
  /** The ids of rows that are out of sight. */
  hidden: ReadonlySet<string>;
  /** How many rows each heading has, by its id. */
  counts: ReadonlyMap<string, number>;
}

/** What folded headings hide: their rows, but none of those in `keep`. */
export function foldSections(rows: readonly Row[], folded: readonly string[], keep: readonly (string | null)[]): Folds {
  const hidden = new Set<string>();
  const counts = new Map<string, number>();
  let heading: string | null = null;
  for (const { id, type } of rows) {
    if (type === 'header') {
      heading = id;
      counts.set(id, 0);
    } else if (heading !== null) {
      counts.set(heading, (counts.get(heading) ?? 0) + 1);
      if (folded.includes(heading) && !keep.includes(id)) hidden.add(id);
    }
  }
  return { hidden, counts };
}
