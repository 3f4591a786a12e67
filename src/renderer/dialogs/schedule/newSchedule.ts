/*
 * Makes a new schedule from the defaults, with a fresh id and a first time close at hand.
 */
import { pad } from '../../../shared/library/lengths.ts';
import type { ScheduleTime } from '../../../shared/show/occurrences.ts';
import { DEFAULT_SCHEDULE, type Schedule, type ScheduleTarget } from '../../../shared/show/schedules.ts';
import { uid } from '../../kit/texts.ts';

const QUARTER = 15;

export const newSchedule = (target: ScheduleTarget, name: string): Schedule => ({
  ...DEFAULT_SCHEDULE,
  id: uid(),
  name: name.slice(0, 120),
  target,
  when: soon(new Date()),
});

/** Once, in a quarter of an hour or a little later, on a quarter of this computer's clock. */
export function soon(now: Date): ScheduleTime {
  // A copy, since setting minutes would change the caller's date.
  const at = new Date(now);
  at.setMinutes(now.getMinutes() + QUARTER);
  // Minutes beyond 59 carry over: 10:31 becomes 10:46, is rounded up to 60 and so gives 11:00. At
  // 23:50 the day moves on too.
  at.setMinutes(Math.ceil(at.getMinutes() / QUARTER) * QUARTER, 0, 0);
  return {
    date: [at.getFullYear(), pad(at.getMonth() + 1), pad(at.getDate())].join('-'),
    time: `${pad(at.getHours())}:${pad(at.getMinutes())}`,
    timeZone: Intl.DateTimeFormat().resolvedOptions().timeZone,
    repeat: 'once',
    days: [],
    until: null,
  };
}
