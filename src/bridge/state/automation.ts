export interface AutomationState {
  automation: {
    /** What plays next, the soonest first; `at` is in ms since 1970. */
    upcoming: { scheduleId: string; at: number }[];
    /** The schedule that plays now. */
    running: { name: string } | null;
  };
}
