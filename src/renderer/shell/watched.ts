import type { OutputStatus } from '../../shared/outputs/outputs.ts';

/** How an output fares, as the bars tell it. */
export interface WatchedOutput extends Pick<OutputStatus, 'open' | 'displayConnected'> {
  /** It stands in a window until its screen is back. */
  standIn: boolean;
  /** Null while nothing goes to the network. */
  ndi: { sending: boolean } | null;
  recovery: Recovery;
}

/** Times are in ms since 1970. */
export interface Recovery {
  /** `holding` shows the last good picture until the page is back, `crash-loop` until the operator loads it again. */
  state: 'live' | 'holding' | 'crash-loop';
  /** Within the last minute. */
  crashes: number;
  recoveredAt: number | null;
  lastRecoveryMs: number | null;
}

/** What the program does not report of its outputs yet. */
const NOT_REPORTED: Pick<WatchedOutput, 'standIn' | 'ndi' | 'recovery'> = {
  standIn: false,
  ndi: null,
  recovery: { state: 'live', crashes: 0, recoveredAt: null, lastRecoveryMs: null },
};

/** What it does report goes before. */
export const watched = (status: OutputStatus | undefined): WatchedOutput | null => (status ? { ...NOT_REPORTED, ...status } : null);
