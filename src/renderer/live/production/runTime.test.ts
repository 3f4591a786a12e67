import { expect, test } from 'vitest';
import { airTime, serviceTime } from './runTime.ts';

test.each([
  [4503, '75:03', '1:15:03'],
  [36_303, '605:03', '10:05:03'],
  // The clock of the bar may be a second late.
  [-1, '0:00', '0:00:00'],
])('after %i seconds the stream shows %s and the service %s', (seconds, air, service) => {
  expect([airTime(0, seconds * 1000), serviceTime(0, seconds * 1000)]).toEqual([air, service]);
});
