import { ctrlOf, type KeyPress } from '../keys.ts';

export type Orientation = 'vertical' | 'horizontal' | 'grid';

const PAGE = 10;

/** Where a key leads in a list or grid, its ends included; null when the key does not move in it. */
export function rovingIndex(
  event: KeyPress,
  current: number,
  count: number,
  orientation: Orientation = 'vertical',
  columns = 1,
): number | null {
  if (count <= 0 || event.altKey || ctrlOf(event)) return null;
  const within = (index: number) => Math.min(count - 1, Math.max(0, index));
  const row = orientation === 'grid' ? Math.max(1, columns) : 1;
  const steps: Record<string, number> = {
    Home: -count,
    End: count,
    ...(orientation !== 'horizontal' && { ArrowUp: -row, ArrowDown: row, PageUp: -PAGE * row, PageDown: PAGE * row }),
    ...(orientation !== 'vertical' && { ArrowLeft: -1, ArrowRight: 1 }),
  };
  const step = steps[event.key];
  return step === undefined ? null : within(within(current) + step);
}

/** One step round a circle; from outside of it to its first place, or backwards to its last. -1 when it has none. */
export function cycleIndex(count: number, current: number, backwards: boolean): number {
  if (count <= 0) return -1;
  if (current < 0 || current >= count) return backwards ? count - 1 : 0;
  return (current + (backwards ? count - 1 : 1)) % count;
}
