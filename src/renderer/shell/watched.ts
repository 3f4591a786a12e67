import type { OutputStatus } from '../../shared/outputs/outputs.ts';

/** How an output fares, as the bars tell it. */
export interface WatchedOutput extends Pick<OutputStatus, 'open' | 'displayConnected'> {
  /** It stands in a window until its screen is back. */
  standIn: boolean;
  /** Pictures a second, as its page measures them; null while it has not. */
  fps: number | null;
  /** Null while nothing goes to the network. */
  ndi: { source: string; sending: boolean; connections: number; error: string | null } | null;
  recovery: Recovery;
}

/** Times are in ms since 1970. */
export interface Recovery {
  /** `holding` shows the last good picture until the page is back, `crash-loop` until the operator loads it again. */
  state: 'live' | 'holding' | 'crash-loop';
  /** Why its page failed last. */
  reason: string | null;
  /** Within the last minute. */
  crashes: number;
  recoveredAt: number | null;
  lastRecoveryMs: number | null;
}

/** What the program does not report of its outputs yet. */
const NOT_REPORTED: Pick<WatchedOutput, 'standIn' | 'fps' | 'ndi' | 'recovery'> = {
  standIn: false,
  fps: null,
  ndi: null,
  recovery: { state: 'live', reason: null, crashes: 0, recoveredAt: null, lastRecoveryMs: null },
};

/** What it does report goes before. */
export const watched = (status: OutputStatus | undefined): WatchedOutput | null => (status ? { ...NOT_REPORTED, ...status } : null);
