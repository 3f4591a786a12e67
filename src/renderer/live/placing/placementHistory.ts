import { useState } from 'react';
import { type PicturePlacement, samePlacement } from '../../../shared/show/picturePlacement.ts';

const MERGES_WITHIN_MS = 800;
const MOST_STEPS = 100;

interface Steps {
  placement: PicturePlacement;
  /** The oldest first. */
  past: readonly PicturePlacement[];
  /** The nearest first. */
  future: readonly PicturePlacement[];
  /** What was changed last, if it was something that goes on, as typing does. */
  run: { key: string; at: number } | null;
}

export const firstStep = (placement: PicturePlacement): Steps => ({ placement, past: [], future: [], run: null });

/** A change that follows one with the same key soon is the same step. */
export function withChange(steps: Steps, placement: PicturePlacement, now: number, key?: string): Steps {
  if (samePlacement(placement, steps.placement)) return steps;
  const goesOn = key !== undefined && steps.run?.key === key && now - steps.run.at < MERGES_WITHIN_MS;
  return {
    placement,
    past: goesOn ? steps.past : [...steps.past, steps.placement].slice(-MOST_STEPS),
    future: [],
    run: key === undefined ? null : { key, at: now },
  };
}

export function stepBack({ placement, past, future, ...rest }: Steps): Steps {
  const before = past.at(-1);
  if (!before) return { ...rest, placement, past, future };
  return { placement: before, past: past.slice(0, -1), future: [placement, ...future], run: null };
}

export function stepOn({ placement, past, future, ...rest }: Steps): Steps {
  const [next, ...others] = future;
  if (!next) return { ...rest, placement, past, future };
  return { placement: next, past: [...past, placement], future: others, run: null };
}

export interface PlacementHistory {
  placement: PicturePlacement;
  /** By the operator, since it was begun. */
  changed: boolean;
  canUndo: boolean;
  canRedo: boolean;
  change(placement: PicturePlacement, key?: string): void;
  undo(): void;
  redo(): void;
}

/** Begins with what is saved, and again with each other `about`. */
export function usePlacementHistory(saved: PicturePlacement, about: string): PlacementHistory {
  const [steps, setSteps] = useState(() => firstStep(saved));
  const [begun, begin] = useState(about);
  if (begun !== about) {
    begin(about);
    setSteps(firstStep(saved));
  }
  const canUndo = steps.past.length > 0;
  const canRedo = steps.future.length > 0;
  return {
    placement: steps.placement,
    changed: canUndo || canRedo,
    canUndo,
    canRedo,
    change: (placement, key) => setSteps((now) => withChange(now, placement, Date.now(), key)),
    undo: () => setSteps(stepBack),
    redo: () => setSteps(stepOn),
  };
}
