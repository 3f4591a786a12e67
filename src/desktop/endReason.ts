import type { EndReason } from './desktop.ts';

const REASONS: Record<string, EndReason> = {
  killed: 'killed',
  oom: 'oom',
  'launch failed': 'launch-failed',
  'integrity failure': 'integrity-failure',
};

/** Of the process of a page, as the browser tells it. */
export const endReason = (status: string): EndReason => REASONS[status] ?? 'crashed';
