import { formatMinutes, pad } from '../../../shared/library/lengths.ts';

/** How long something has run, both in ms since 1970; a clock that is a little late never makes it less than nothing. */
const secondsSince = (since: number, now: number): number => Math.max(0, Math.floor((now - since) / 1000));

/** "0:12" and "75:03": minutes are not made into hours. */
export const airTime = (since: number, now: number): string => formatMinutes(secondsSince(since, now));

/** "1:05:09" */
export function serviceTime(since: number, now: number): string {
  const seconds = secondsSince(since, now);
  return [Math.floor(seconds / 3600), pad(Math.floor(seconds / 60) % 60), pad(seconds % 60)].join(':');
}
