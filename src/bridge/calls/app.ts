import type { GpuPreference } from '../../shared/app/graphics.ts';

export interface AppCalls {
  /** Opens the system's file manager at the log file. */
  'app.openLogs'(): void;
  /** Holds from the next start on. */
  'app.setGpuPreference'(preference: GpuPreference): void;
  /** Answers first. Refused while something is streamed or recorded. */
  'app.restart'(): void;
}
