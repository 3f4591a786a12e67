import type { ScheduleRequest } from './dialogRequest.ts';
import { open } from './studio.ts';

/** The time zones to choose from; the platform's list lacks some that a computer can be set to, as UTC. */
export const zones = (): string[] => [
  ...new Set([Intl.DateTimeFormat().resolvedOptions().timeZone, ...Intl.supportedValuesOf('timeZone')]),
];

export const openSchedule = (request: ScheduleRequest): void => open({ kind: 'schedule', ...request });
