interface Placed {
  box: { x: number; y: number };
}

/** From top to bottom, and from left to right within a row: boxes that begin less than `tolerance` below the row's first one. */
export function readingOrder<Item extends Placed>(items: readonly Item[], tolerance: number): Item[] {
  const rows: { top: number; items: Item[] }[] = [];
  for (const item of items.toSorted((a, b) => a.box.y - b.box.y)) {
    const row = rows.at(-1);
    if (row && item.box.y <= row.top + tolerance) row.items.push(item);
    else rows.push({ top: item.box.y, items: [item] });
  }
  return rows.flatMap((row) => row.items.toSorted((a, b) => a.box.x - b.box.x));
}
