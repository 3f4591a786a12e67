import type { OutputPatch } from '../../shared/outputs/cleanOutputPatch.ts';

export interface OutputCalls {
  'outputs.create'(): void;
  'outputs.update'(id: string, patch: OutputPatch): void;
  'outputs.remove'(id: string): void;
  /** Starts its page again; null means every output that stopped after crashing. */
  'outputs.reload'(id: string | null): void;
  /** Shows it in a window until its screen is plugged in again. */
  'outputs.windowForNow'(id: string): void;
}
