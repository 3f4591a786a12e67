import { expect, test } from 'vitest';
import { countdownEnd } from './countdownEnd.ts';

const at = (time: string) => new Date(`2026-06-14T${time}`).getTime();

test.each([
  [0.2, 1],
  [90, 90],
])('a countdown of %d s ends on a whole second', (seconds, later) => {
  expect(countdownEnd('for', '', seconds, at('10:00:05.700'))).toBe(at('10:00:05') + later * 1000);
});

test.each([
  ['09:30', at('10:00')],
  ['15:59:59', at('10:00')],
  ['16:00', at('10:00') + 86_400_000],
  ['23:00', at('10:00') + 86_400_000],
])('a countdown until 10:00 that begins at %s', (time, end) => {
  expect(countdownEnd('until', '10:00', 0, at(time))).toBe(end);
});
