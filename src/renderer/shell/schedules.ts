import type { Schedule } from '../../shared/show/schedules.ts';
import type { ScheduleRequest } from './dialogRequest.ts';
import { open } from './studio.ts';

/** The time zones to choose from; the platform's list lacks some that a computer can be set to, as UTC. */
export const zones = (): string[] => [
  ...new Set([Intl.DateTimeFormat().resolvedOptions().timeZone, ...Intl.supportedValuesOf('timeZone')]),
];

/** What the automation plays next; null when nothing is due, or its schedule has been removed meanwhile. */
export function nextAction(
  automation: { upcoming: readonly { scheduleId: string; at: number }[] } | null | undefined,
  schedules: readonly Schedule[],
): { name: string; at: number } | null {
  const next = automation?.upcoming[0];
  const schedule = schedules.find(({ id }) => id === next?.scheduleId);
  return next && schedule ? { name: schedule.name, at: next.at } : null;
}

export const openSchedule = (request: ScheduleRequest): void => open({ kind: 'schedule', ...request });
