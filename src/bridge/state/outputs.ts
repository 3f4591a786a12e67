import type { Output } from '../../shared/library/outputs.ts';
import type { DisplayInfo } from '../../shared/outputs/displays.ts';
import type { OutputStatus } from '../../shared/outputs/outputs.ts';

export interface OutputsState {
  displays: DisplayInfo[];
  outputs: Output[];
  /** By output id. */
  outputStatus: Record<string, OutputStatus>;
}
