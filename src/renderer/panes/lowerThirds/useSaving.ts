import { useEffect, useState } from 'react';
import type { LowerThird } from '../../../shared/library/lowerThirds.ts';
import { changeSaved } from './savedLowerThirds.ts';

export const SAVE_AFTER_MS = 400;

/** Saves what is edited when the operator has rested for a moment, and at once when its editor goes. */
export function useSaving() {
  const [saving] = useState(startSaving);
  useEffect(() => saving.now, [saving]);
  return saving;
}

function startSaving() {
  let waiting: { edited: LowerThird; timer: ReturnType<typeof setTimeout> } | null = null;

  function drop(): LowerThird | undefined {
    clearTimeout(waiting?.timer);
    const { edited } = waiting ?? {};
    waiting = null;
    return edited;
  }
  function now(): void {
    const edited = drop();
    // Without a first line the strap would leave the list.
    if (edited?.line1.trim()) void changeSaved((saved) => saved.map((other) => (other.id === edited.id ? edited : other)));
  }
  function later(edited: LowerThird): void {
    drop();
    waiting = { edited, timer: setTimeout(now, SAVE_AFTER_MS) };
  }
  return { now, later, drop };
}
