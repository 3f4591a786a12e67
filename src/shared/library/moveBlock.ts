/** Moves the rows with these ids, together and in their present order, to the gap before the row at `index`. */
export function moveBlock<Row extends { id: string }>(rows: readonly Row[], ids: ReadonlySet<string>, index: number): Row[] {
  const block = rows.filter(({ id }) => ids.has(id));
  const others = rows.filter(({ id }) => !ids.has(id));
  const before = rows.slice(0, Math.max(0, Math.trunc(index))).filter(({ id }) => !ids.has(id));
  return others.toSpliced(before.length, 0, ...block);
}
