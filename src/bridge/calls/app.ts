import type { GpuPreference } from '../../shared/app/graphics.ts';

export interface AppCalls {
  /** Holds from the next start on. */
  'app.setGpuPreference'(preference: GpuPreference): void;
}
