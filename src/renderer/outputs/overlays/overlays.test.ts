import { expect, test } from 'vitest';
import { NO_ANIMATION } from '../../../shared/library/slideDocs.ts';
import { formatClock } from './formatClock.ts';
import { groupsOf } from './slideParts.ts';

test('only elements that move by themselves get a picture of their own', () => {
  const element = (id: string, durationMs = 0) => {
    const fade = { type: 'fade', durationMs, delayMs: 0 } as const;
    return { id, animation: durationMs ? fade : NO_ANIMATION };
  };
  const groups = groupsOf([element('a'), element('b'), element('c', 300), element('d'), element('e')]);
  expect(groups.map((group) => group.map(({ id }) => id).join(''))).toEqual(['ab', 'c', 'de']);
});

test.each([
  [0, 5, '12:05 AM', '00:05'],
  [9, 30, '9:30 AM', '09:30'],
  [12, 5, '12:05 PM', '12:05'],
  [19, 0, '7:00 PM', '19:00'],
])('at %i:%i the clock says %s or %s', (hours, minutes, twelve, twentyFour) => {
  const time = new Date(2026, 5, 14, hours, minutes);
  expect([formatClock(time, '12h'), formatClock(time, '24h')]).toEqual([twelve, twentyFour]);
});
