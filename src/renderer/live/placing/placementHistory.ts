import { useState } from 'react';
import { type PicturePlacement, samePlacement } from '../../../shared/show/picturePlacement.ts';
import { begin, change, type History, redo, undo } from '../../kit/design/history.ts';

/** Changes with the same key that follow each other soon are one step. The same place again is none. */
export const withPlacement = (
  history: History<PicturePlacement>,
  placement: PicturePlacement,
  key: string | null,
  at: number,
): History<PicturePlacement> => (samePlacement(placement, history.present) ? history : change(history, placement, key, at));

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
  const [history, setHistory] = useState(() => begin(saved));
  const [begun, beginAnew] = useState(about);
  if (begun !== about) {
    beginAnew(about);
    setHistory(begin(saved));
  }
  const canUndo = history.past.length > 0;
  const canRedo = history.future.length > 0;
  return {
    placement: history.present,
    changed: canUndo || canRedo,
    canUndo,
    canRedo,
    change(placement, key) {
      const at = Date.now();
      setHistory((now) => withPlacement(now, placement, key ?? null, at));
    },
    undo: () => setHistory(undo),
    redo: () => setHistory(redo),
  };
}
