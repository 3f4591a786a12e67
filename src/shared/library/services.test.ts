/*
 * Checks which fields of a service a change sets, clears or leaves alone.
 */
import { expect, test } from 'vitest';
import { cleanServicePatch } from './services.ts';

// `24:00` is no time, so `startsAt` is left out of the patch, whereas an empty one clears it. A
// date that cannot be read becomes null.
test.each([
  [{ startsAt: '9:30' }, { startsAt: '9:30' }],
  [{ startsAt: '24:00', scheduledFor: 'soon' }, { scheduledFor: null }],
  [
    { startsAt: '', scheduledFor: '2025-03-09T10:00' },
    { startsAt: null, scheduledFor: '2025-03-09T10:00' },
  ],
  [
    { title: ' Easter ', notes: null },
    { title: 'Easter', notes: '' },
  ],
  [undefined, {}],
])('the change %j stores %j', (given, patch) => {
  expect(cleanServicePatch(given)).toEqual(patch);
});

test('a service keeps a title', () => {
  expect(() => cleanServicePatch({ title: ' ' })).toThrow('The service needs a title');
});
