/** The computer that plays the schedules. */
export interface AutomationDevice {
  id: string;
  name: string;
}

/** What became of a schedule at one of its times. */
export interface AutomationLogEntry {
  /** For a missed one, the time at which it was due. */
  at: number;
  scheduleId: string;
  /** As the schedule was called then. */
  name: string;
  outcome: 'missed' | 'started' | 'done' | 'failed' | 'skipped';
  reason: string | null;
}
