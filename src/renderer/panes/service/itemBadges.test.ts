/*
 * Checks which rows get a badge and for what time, with schedules aimed at single items, a section
 * or a whole service. The moment taken as now is passed in, so the results don't depend on the
 * clock.
 */
import { expect, test } from 'vitest';
import { cleanSchedules, type ScheduleTarget } from '../../../shared/show/schedules.ts';
import { itemBadges } from './itemBadges.ts';

const serviceId = 'sunday';
const items = [
  { item: { id: 'WORD', type: 'header' as const } },
  { item: { id: 'reading', type: 'scripture' as const } },
  { item: { id: 'song', type: 'song' as const } },
];
/**
 * `Date.UTC` counts months from 0, so 5 is the 06 in the schedules' date.
 */
const noon = Date.UTC(2026, 5, 14, 12);
/**
 * Repeats daily, which is why 09:00 is expected on the 15th: at noon on the 14th it has passed.
 * `rest` comes last and can override or add fields.
 */
const plays = (target: ScheduleTarget, time: string, rest: object = {}) => ({
  id: `at-${time.replace(':', '-')}`,
  target,
  when: { date: '2026-06-14', time, timeZone: 'UTC', repeat: 'daily' },
  ...rest,
});
const song: ScheduleTarget = { kind: 'items', serviceId, itemIds: ['song'] };

test.each<[string, object[], Record<string, string>]>([
  ['of two times, the earlier one', [plays(song, '15:00'), plays(song, '14:00')], { song: '14 14:00' }],
  ['today’s time has passed', [plays(song, '09:00')], { song: '15 09:00' }],
  ['a section, on its heading', [plays({ kind: 'section', serviceId, headerId: 'WORD' }, '14:00')], { WORD: '14 14:00' }],
  ['a whole service, on all but headings', [plays({ kind: 'service', serviceId }, '14:00')], { reading: '14 14:00', song: '14 14:00' }],
  ['switched off', [plays(song, '14:00', { enabled: false })], {}],
  ['of another service', [plays({ ...song, serviceId: 'easter' }, '14:00')], {}],
])('a row tells when it plays by itself: %s', (_, schedules, badges) => {
  const found = itemBadges(cleanSchedules(schedules), { id: serviceId, items }, noon);
  // Cuts day and time out of the ISO text, giving "14 14:00", the form used in the table.
  const written = [...found].map(([id, at]) => [id, new Date(at).toISOString().slice(8, 16).replace('T', ' ')]);
  expect(Object.fromEntries(written)).toEqual(badges);
});
