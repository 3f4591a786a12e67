import type { Output } from '../../../../shared/library/outputs.ts';
import type { OutputPatch } from '../../../../shared/outputs/cleanOutputPatch.ts';

/** For whatever changes a part of an output. */
export interface OutputFieldProps {
  output: Output;
  change: (patch: OutputPatch) => Promise<boolean>;
}
