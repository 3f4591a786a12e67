import type { GpuPreference } from '../../shared/app/graphics.ts';
import type { StudioRecovered } from '../../shared/outputs/recovery.ts';

export interface AppState {
  app: {
    version: string;
    /** From the start of the program to the studio's first picture; null until then. */
    startupMs: number | null;
    /** Where the log and the local crash dumps are written. */
    logFile: string;
    crashDumps: string;
    /** Null while it has never failed, and while it is gone. */
    studioRecovered: StudioRecovered | null;
    gpu: {
      /** For the next start. */
      preference: GpuPreference;
      running: GpuPreference;
    };
  };
}
