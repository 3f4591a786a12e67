import type { Output } from '../library/outputs.ts';
import { type DisplayInfo, resolveDisplay } from './displays.ts';

export interface OutputStatus {
  /** It has a window. */
  open: boolean;
  displayConnected: boolean;
}

export interface WindowPlan {
  open: boolean;
  /** Null while open: in a frame. */
  display: DisplayInfo | null;
}

/** A display that the operator chose is waited for; where the program chooses and none is free, the output stands in a frame. */
export function plannedWindow(output: Output, displays: readonly DisplayInfo[]): WindowPlan {
  const display = resolveDisplay(output, displays);
  return { open: output.enabled && (display !== null || output.displayId === null), display };
}
