import type { PlainKey } from '../../../i18n/keys.ts';
import type { Output } from '../../../shared/library/outputs.ts';
import type { OutputStatus } from '../../../shared/outputs/outputs.ts';

/** Why an output that is on does not show. */
export type Problem = 'noScreen' | 'crashed' | 'noNdi' | 'ndiError' | 'notShowing';

export const PROBLEMS: Readonly<Record<Problem, PlainKey>> = {
  noScreen: 'titleBar.outputNoScreen',
  crashed: 'titleBar.outputCrashed',
  noNdi: 'titleBar.outputNoNdi',
  ndiError: 'titleBar.outputNdiError',
  notShowing: 'titleBar.outputNotShowing',
};

export type AirState = 'off' | 'stopping' | 'starting' | 'on' | Problem;

/** How long an output may take to show before that is a problem. */
export const AIR_GRACE_MS = 6000;

/** What keeps it from showing; null when it shows. */
export function problemOf({ mode, ndi }: Pick<Output, 'mode' | 'ndi'>, status: OutputStatus | undefined): Problem | null {
  if (status?.recovery.state === 'crash-loop') return 'crashed';
  if (mode === 'headless') {
    if (status?.ndi?.sending) return null;
    return ndi.enabled ? 'ndiError' : 'noNdi';
  }
  if (status?.open) return null;
  return mode === 'fullscreen' && status?.displayConnected === false ? 'noScreen' : 'notShowing';
}

interface Air {
  enabled: boolean;
  /** What the operator has just asked for, while the program has not answered. */
  turning: boolean | undefined;
  problem: Problem | null;
  /** How long it has been on without showing. */
  waitedMs: number;
}

export function airState({ enabled, turning, problem, waitedMs }: Air): AirState {
  if (turning !== undefined) return turning ? 'starting' : 'stopping';
  if (!enabled) return 'off';
  if (!problem) return 'on';
  return waitedMs < AIR_GRACE_MS ? 'starting' : problem;
}
