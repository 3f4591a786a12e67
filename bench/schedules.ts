import { nextOccurrence, type ScheduleTime } from '../src/shared/show/occurrences.ts';
import { compare } from './compare.ts';

const ZONES = ['Europe/London', 'America/New_York', 'Africa/Lagos', 'Asia/Kolkata', 'Pacific/Auckland'];
const REPEATS = ['once', 'daily', 'weekly', 'days'] as const;

const schedules = Array.from(
  { length: 200 },
  (_, index): ScheduleTime => ({
    date: '2026-01-01',
    time: `${String(index % 24).padStart(2, '0')}:30`,
    timeZone: ZONES[index % ZONES.length] ?? 'UTC',
    repeat: REPEATS[index % REPEATS.length] ?? 'daily',
    days: [0, 3],
    until: null,
  }),
);
const noon = Date.UTC(2026, 5, 14, 12);
const clock = new Intl.DateTimeFormat('en-US', { timeZone: 'Europe/London', dateStyle: 'short', timeStyle: 'medium' });

let turn = 0;

// The studio asks for the next times of all schedules at once: 200 are to take less than 50 ms.
compare(
  'next time of a schedule',
  () => {
    const when = schedules[turn++ % schedules.length];
    return when && nextOccurrence(when, noon);
  },
  () => clock.format(noon),
);
