import type { OutputPatch } from '../../shared/outputs/cleanOutputPatch.ts';

export interface OutputCalls {
  'outputs.create'(): void;
  'outputs.update'(id: string, patch: OutputPatch): void;
  'outputs.remove'(id: string): void;
}
