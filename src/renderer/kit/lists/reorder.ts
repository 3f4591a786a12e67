import type { Translator } from '../../../i18n/translator.ts';
import { ctrlOf, type KeyPress } from '../keys.ts';

const STEPS: Record<'vertical' | 'horizontal', Record<string, -1 | 1>> = {
  vertical: { ArrowUp: -1, ArrowDown: 1 },
  horizontal: { ArrowLeft: -1, ArrowRight: 1 },
};

/** Alt with an arrow moves an item in its list; null for every other key. */
export function moveDelta(event: KeyPress, orientation: 'vertical' | 'horizontal' = 'vertical'): -1 | 1 | null {
  if (!event.altKey || event.shiftKey || ctrlOf(event)) return null;
  return STEPS[orientation][event.key] ?? null;
}

/** Null at the ends of the list. */
export function reorderTarget(from: number, delta: number, count: number): number | null {
  const to = from + delta;
  return delta === 0 || Math.min(from, to) < 0 || Math.max(from, to) >= count ? null : to;
}

export function moveItem<Item>(list: readonly Item[], from: number, to: number): Item[] {
  const moved = [...list];
  if (from >= 0) moved.splice(Math.max(0, to), 0, ...moved.splice(from, 1));
  return moved;
}

/** Spoken after every move by keyboard. */
export const movedText = (t: Translator, name: string, to: number, count: number): string =>
  t('a11y.moved', { name, position: to + 1, count });
