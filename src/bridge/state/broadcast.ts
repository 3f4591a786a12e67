/** Times are in ms since 1970. */
export interface BroadcastState {
  broadcast: {
    /** The service that is being logged; null between services. */
    session: { id: string } | null;
    /** The stream; its statistics come some time after it has begun. */
    live: { since: number; stats: { viewers: number } | null } | null;
    recording: { since: number } | null;
    /** What is wrong with either. */
    error: string | null;
  };
  /** Nothing leaves this computer's own screens. */
  rehearsal: boolean;
}
