export interface BroadcastState {
  broadcast: {
    /** The service that is being logged; null between services. */
    session: { id: string } | null;
  };
  /** Nothing leaves this computer's own screens. */
  rehearsal: boolean;
}
