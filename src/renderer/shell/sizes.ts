/** The least that a pane keeps, as a fraction of its whole split. */
const LEAST = 0.08;
const STEP = 0.02;
const LARGE_STEP = 0.1;

/** Fractions that fill a split of `count` panes; equal ones when these are of another number of panes. */
export function normalise(sizes: readonly number[], count: number): number[] {
  if (sizes.length !== count) return Array.from({ length: count }, () => 1 / count);
  const sum = sizes.reduce((total, size) => total + size, 0) || 1;
  return sizes.map((size) => size / sum);
}

/** Moves the line after the pane at `index`: that pane takes `size` as far as it can, the next one gives or gets the difference. */
export function resized(sizes: readonly number[], index: number, size: number): number[] {
  const pair = pairAt(sizes, index);
  const first = Math.min(pair - LEAST, Math.max(LEAST, size));
  return sizes.with(index, first).with(index + 1, pair - first);
}

/** The size that a key gives the pane before the line; null for a key that does nothing here. */
export function sizeByKey(
  { key, shiftKey }: { key: string; shiftKey: boolean },
  direction: 'row' | 'col',
  sizes: readonly number[],
  index: number,
): number | null {
  const size = sizes[index] ?? 0;
  const step = shiftKey ? LARGE_STEP : STEP;
  const [smaller, larger] = direction === 'row' ? ['ArrowLeft', 'ArrowRight'] : ['ArrowUp', 'ArrowDown'];
  switch (key) {
    case smaller:
      return size - step;
    case larger:
      return size + step;
    case 'Home':
      return 0;
    case 'End':
      return 1;
    default:
      return null;
  }
}

export const pairAt = (sizes: readonly number[], index: number): number => (sizes[index] ?? 0) + (sizes[index + 1] ?? 0);
