import type { StateSnapshot } from '../../../bridge/state.ts';
import type { Schedule } from '../../../shared/show/schedules.ts';

/** The schedule that plays next; null when nothing is due, or its schedule is gone. */
export function nextAction(
  { upcoming }: StateSnapshot['automation'],
  schedules: readonly Pick<Schedule, 'id' | 'name'>[],
): { name: string; at: number } | null {
  const [next] = upcoming;
  const schedule = schedules.find(({ id }) => id === next?.scheduleId);
  return next && schedule ? { name: schedule.name, at: next.at } : null;
}
