import { useEffect, useState } from 'react';
import type { LowerThird } from '../../../shared/library/lowerThirds.ts';
import { setUnsavedLowerThird, useStudio } from '../../kit/studio.ts';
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

  function stopWaiting(): LowerThird | undefined {
    clearTimeout(waiting?.timer);
    const { edited } = waiting ?? {};
    waiting = null;
    return edited;
  }
  function drop(): void {
    const edited = stopWaiting();
    if (edited) forget(edited);
  }
  async function save(): Promise<void> {
    const edited = stopWaiting();
    if (!edited) return;
    // Without a first line the strap would leave the list.
    if (edited.line1.trim()) await changeSaved((saved) => saved.map((other) => (other.id === edited.id ? edited : other)));
    forget(edited);
  }
  const now = () => void save();
  function later(edited: LowerThird): void {
    stopWaiting();
    setUnsavedLowerThird(edited);
    waiting = { edited, timer: setTimeout(now, SAVE_AFTER_MS) };
  }
  return { now, later, drop };
}

/** What was typed after it stays. */
function forget(edited: LowerThird): void {
  if (useStudio.getState().unsavedLowerThird === edited) setUnsavedLowerThird(null);
}
