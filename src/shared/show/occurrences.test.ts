/*
 * Tests how dates and times on the wall of a zone become moments in UTC, and which of them a
 * schedule plays. The tables give wall times with the UTC minute expected, around clock changes
 * and at the edges of a schedule. Moments are written as UTC text, so the results do not hang on
 * the zone of the machine.
 */
import { expect, test } from 'vitest';
import { nextOccurrence, occurrencesBetween, type ScheduleTime } from './occurrences.ts';
import { wallClock, zonedInstant } from './zones.ts';

/**
 * Without the Z, a date with a time would be read in the machine's own zone.
 */
const at = (utc: string) => Date.parse(`${utc}Z`);
/**
 * Null passes through, so that a table can expect that nothing plays.
 */
const written = (times: (number | null)[]) => times.map((time) => time && new Date(time).toISOString().slice(0, 16));
const when = (changes: Partial<ScheduleTime>): ScheduleTime => ({
  date: '2026-01-01',
  time: '09:00',
  timeZone: 'Europe/London',
  repeat: 'daily',
  days: [],
  until: null,
  ...changes,
});

test.each([
  // Forward: 01:30 never comes in London, nor 02:30 in New York.
  ['2026-03-29', '01:30', 'Europe/London', '2026-03-29T01:30'],
  ['2026-03-08', '02:30', 'America/New_York', '2026-03-08T07:30'],
  // Back: the hour comes twice.
  ['2026-10-25', '01:30', 'Europe/London', '2026-10-25T00:30'],
  ['2026-10-25', '02:00', 'Europe/London', '2026-10-25T02:00'],
  ['2026-11-01', '01:00', 'America/New_York', '2026-11-01T05:00'],
  // By half an hour.
  ['2026-04-05', '01:45', 'Australia/Lord_Howe', '2026-04-04T14:45'],
  ['2026-07-01', '00:00', 'Asia/Kolkata', '2026-06-30T18:30'],
])('%s %s in %s is played once, at %s UTC', (date, time, timeZone, utc) => {
  expect(written([zonedInstant(date, time, timeZone)])).toEqual([utc]);
  // The span opens 1 ms early because its start is left out, and ends after 20 hours: long enough
  // to catch a second playing in a doubled hour, too short for the next day's.
  expect(occurrencesBetween(when({ date, time, timeZone }), at(utc) - 1, at(utc) + 20 * 3_600_000)).toEqual([at(utc)]);
});

// In the first row 17:59 UTC is 05:59 on 15 June in Auckland, so 09:00 there is still to come, at
// 21:00 UTC on the 14th.
test.each([
  ['daily, in the early morning of that zone', when({ timeZone: 'Pacific/Auckland' }), '2026-06-14T17:59', '2026-06-14T21:00'],
  ['daily, at its very time', when({}), '2026-01-05T09:00', '2026-01-06T09:00'],
  ['before its first date', when({ date: '2027-08-01' }), '2026-01-05T09:00', '2027-08-01T08:00'],
  ['weekly', when({ repeat: 'weekly' }), '2026-01-01T09:00', '2026-01-08T09:00'],
  ['on Mondays and Fridays', when({ repeat: 'days', days: [1, 5] }), '2026-01-01T09:00', '2026-01-02T09:00'],
  ['once, before', when({ repeat: 'once' }), '2026-01-01T08:59', '2026-01-01T09:00'],
  ['once, afterwards', when({ repeat: 'once' }), '2026-01-01T09:00', null],
  ['on its last date', when({ until: '2026-01-03' }), '2026-01-02T10:00', '2026-01-03T09:00'],
  ['past its last date', when({ until: '2026-01-03' }), '2026-01-03T10:00', null],
  ['on a day that no month has', when({ date: '2026-02-30', repeat: 'once' }), '2026-01-01T00:00', '2026-03-02T09:00'],
  ['in a zone that nobody knows', when({ timeZone: 'Mars/Olympus' }), '2026-01-01T00:00', null],
])('a schedule %s plays next', (_what, schedule, after, next) => {
  expect(written([nextOccurrence(schedule, at(after))])).toEqual([next]);
});

test('the times of a span keep to their hour on the wall, and to the limit', () => {
  const weekly = when({ date: '2026-03-22', repeat: 'weekly' });
  // The start is left out and the end counts. London moves its clocks on 29 March, so 09:00 there
  // is 08:00 UTC from that day on.
  const times = occurrencesBetween(weekly, at('2026-03-22T09:00'), at('2026-04-05T08:00'));
  expect(written(times)).toEqual(['2026-03-29T08:00', '2026-04-05T08:00']);
  expect(occurrencesBetween(when({}), 0, at('2030-01-01T00:00'))).toHaveLength(50);
});

// Noon UTC is midnight in Auckland in June; the hour has to come out as 0, not 24, and the date as
// the 15th.
test('midnight is the first hour of its day', () => {
  expect(wallClock(at('2026-06-14T12:00:05'), 'Pacific/Auckland')).toEqual({
    year: 2026,
    month: 6,
    day: 15,
    hour: 0,
    minute: 0,
    second: 5,
    weekday: 1,
  });
});
