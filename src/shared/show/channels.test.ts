import { expect, test } from 'vitest';
import { channelName, cleanChannels, cleanLoop } from './channels.ts';

const song = { type: 'song', refId: 'grace' };

test.each([
  [{ everySec: 1, items: [song], on: true }, 3, 1, true],
  [{ everySec: 1000, items: [song], on: 'yes' }, 600, 1, false],
  [{ everySec: 7.6, items: [{ type: 'header' }, { type: 'film' }], on: true }, 8, 0, false],
  [{ everySec: 'slowly', items: Array.from({ length: 60 }, () => song), on: true }, 10, 50, true],
  [null, 10, 0, false],
])('the loop %j shows a slide for %d s, has %d items and runs: %s', (loop, everySec, count, on) => {
  const clean = cleanLoop(loop);
  expect([clean.everySec, clean.items.length, clean.on]).toEqual([everySec, count, on]);
});

test('there are three channels at most, each with an id and a name', () => {
  const ids = ['foyer', 'a b', 'foyer', 'nursery', '', 'hall', 'office'];
  const names = cleanChannels([null, ...ids.map((id, index) => ({ id, name: index === 0 ? ' The \n foyer ' : ' ' }))]).map(
    ({ name }) => name,
  );
  expect(names).toEqual(['The foyer', 'nursery', 'hall']);
  expect(channelName('x'.repeat(60), '')).toHaveLength(40);
});
