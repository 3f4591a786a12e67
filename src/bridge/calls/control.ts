import type { Raw } from '../../shared/library/cleaning.ts';
import type { ApiAction } from '../../shared/remote/actions.ts';

export interface ControlCalls {
  /** One of the short actions that phones and control apps have too; for MIDI cues. */
  'control.act'(action: ApiAction, args?: Raw): void;
}
