export interface AutomationCalls {
  /** Also what was missed. Waits for what plays, unless the schedule goes before it. */
  'automation.runNow'(scheduleId: string): void;
  'automation.skipMissed'(scheduleId: string): void;
  /** Ends what plays by itself. What is live stays. */
  'automation.stop'(): void;
  /** This computer plays the schedules from now on. */
  'automation.becomeDevice'(): void;
  /** A web player does, by the name under which it is present. */
  'automation.chooseDevice'(name: string): void;
}
