import type { Output } from '../library/outputs.ts';
import { type DisplayInfo, resolveDisplay } from './displays.ts';
import type { RecoveryStatus } from './recovery.ts';

/** What an output is doing now. */
export interface OutputStatus {
  /** It has a window. */
  open: boolean;
  displayConnected: boolean;
  /** It stands in a frame until its display is back. */
  standIn: boolean;
  /** As its page measures it; null while it has not. */
  fps: number | null;
  /** How long the page draws at one picture, on average. */
  frameMs: number | null;
  /** What goes to the network; null while nothing does. */
  ndi: { source: string; sending: boolean; connections: number; error: string | null } | null;
  recovery: RecoveryStatus;
}

export interface WindowPlan {
  open: boolean;
  /** Null while open: in a frame, wherever the system puts it. */
  display: DisplayInfo | null;
  displayConnected: boolean;
}

type Placed = Pick<Output, 'enabled' | 'mode' | 'displayId' | 'displayLabel'>;

/** A display that the operator chose is waited for, unless a frame may stand in; where the program chooses and none is free, one always does. */
export function plannedWindow(output: Placed, displays: readonly DisplayInfo[], { standIn }: { standIn: boolean }): WindowPlan {
  const display = resolveDisplay(output, displays);
  const waits = output.mode === 'fullscreen' && !display && output.displayId !== null && !standIn;
  return { open: output.enabled && output.mode !== 'headless' && !waits, display, displayConnected: display !== null };
}
