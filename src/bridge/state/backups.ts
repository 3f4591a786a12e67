export interface BackupsState {
  backups: {
    /** When the newest one was made, as an ISO date; null when there is none. */
    lastAt: string | null;
  };
}
