import type { DisplayInfo } from '../../shared/outputs/displays.ts';

export interface OutputsState {
  displays: DisplayInfo[];
  outputs: { id: string; name: string }[];
  /** By output id. */
  outputStatus: Record<string, { open: boolean; displayConnected: boolean }>;
}
