/*
 * Checks which song's key goes with the line that comes next, given what is live and the order of
 * the service.
 */
import { expect, test } from 'vitest';
import type { ApiItem, ApiPosition } from './apiState.ts';
import { nextKey } from './shownSong.ts';

const item = (id: string, type: ApiItem['type'] = 'song'): ApiItem => ({ id, type, title: id, subtitle: '', slideCount: 2 });
const service = { id: 's', title: 'Sunday', items: [item('first'), item('Communion', 'header'), item('second')] };
const at = (itemId: string | null, index: number): ApiPosition => ({
  itemId,
  title: 'Heard',
  index,
  slideCount: 2,
  slide: null,
  next: null,
});

// Items have two slides, so at index 0 the next line is in the same song and at index 1 it is in a
// later one, past the header. A song without an item id is known by its title.
test.each<[string, ApiPosition | null, string | null]>([
  ['of the song itself before its last slide', at('first', 0), 'first'],
  ['of the song after the header', at('first', 1), 'second'],
  ['of nothing at the end of the service', at('second', 1), null],
  ['of a song that is not in the service', at(null, 0), 'title:Heard'],
  ['of nothing after a song that is not in the service', at(null, 1), null],
  ['of nothing while nothing is live', null, null],
])('the band reads the next line in the key %s', (_whose, live, key) => {
  expect(nextKey({ live, service })).toBe(key);
});
