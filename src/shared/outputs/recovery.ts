/** How the page of an output fares. Times are in ms since 1970. */
export interface RecoveryStatus {
  /** `holding` shows the last good picture until the page is back, `crash-loop` until the operator loads it again. */
  state: 'live' | 'holding' | 'crash-loop';
  /** Why it failed last; kept after it has recovered. */
  reason: string | null;
  holdingSince: number | null;
  /** How long the last good picture was held the last time. */
  lastRecoveryMs: number | null;
  recoveredAt: number | null;
  /** Within the last minute. */
  crashes: number;
}

/** The last time that the studio's page came back after it had failed, for its notice. */
export interface StudioRecovered {
  at: number;
  reason: string;
  /** How long it was gone. */
  ms: number;
}

/** Of a page that never failed. */
export const LIVE_RECOVERY: RecoveryStatus = {
  state: 'live',
  reason: null,
  holdingSince: null,
  lastRecoveryMs: null,
  recoveredAt: null,
  crashes: 0,
};

const RANKS: Record<RecoveryStatus['state'], number> = { live: 0, holding: 1, 'crash-loop': 2 };

/** Of two pages of one output, the one of which the operator must hear; else the one that recovered last. */
export function worstRecovery(a: RecoveryStatus, b: RecoveryStatus | undefined): RecoveryStatus {
  if (!b) return a;
  if (RANKS[a.state] !== RANKS[b.state]) return RANKS[a.state] > RANKS[b.state] ? a : b;
  return (b.recoveredAt ?? 0) > (a.recoveredAt ?? 0) ? b : a;
}
