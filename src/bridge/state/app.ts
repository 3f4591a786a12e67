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
    /** The file that holds the library. */
    database: string;
    gpu: {
      /** For the next start. */
      preference: GpuPreference;
      running: GpuPreference;
      /** The card that draws; null until it is known. */
      inUse: string | null;
      /** How many cards there are; 0 until it is known. */
      adapters: number;
    };
  };
}
