import type { OutputPatch } from '../../shared/outputs/cleanOutputPatch.ts';

export interface OutputCalls {
  'outputs.create'(): void;
  'outputs.update'(id: string, patch: OutputPatch): void;
  'outputs.remove'(id: string): void;
  /** Loads its page afresh; without an id, every page that has stopped after crashing again and again. */
  'outputs.reload'(id?: string): void;
  /** Shows it in a window until its display is back. */
  'outputs.windowForNow'(id: string): void;
}
