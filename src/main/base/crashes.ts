import type { EndReason } from '../../desktop/desktop.ts';

/** More crashes than this within the window are a crash loop: loading the page again does not help. */
export const LOOP_CRASHES = 3;
const LOOP_WINDOW_MS = 60_000;

/** Those that still count. */
export const recent = (crashes: readonly number[], now: number): number[] => crashes.filter((at) => now - at < LOOP_WINDOW_MS);

const REASONS: Record<EndReason, string> = {
  crashed: 'crashed',
  oom: 'out of memory',
  killed: 'killed',
  'launch-failed': 'failed to start',
  'integrity-failure': 'failed a code check',
  'memory-eviction': 'closed to free memory',
};

/** For the log and the studio. */
export const crashReason = (reason: EndReason): string => REASONS[reason];
