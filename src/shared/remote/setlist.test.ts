/*
 * Checks that the setlist leaves out headers and songs the library no longer has, and gives the
 * sections of the rest in the order they are sung.
 */
import { expect, test } from 'vitest';
import { itemPlan } from '../library/serviceItems.ts';
import type { SongSection } from '../library/songs.ts';
import { buildSetlist } from './setlist.ts';

const sections: SongSection[] = [
  { label: 'Verse 1', type: 'verse', text: 'a', chords: '[D]a' },
  { label: 'Chorus', type: 'chorus', text: 'b' },
];
/**
 * `Coda` names no section and is passed over; an empty arrangement means the sections in their
 * written order.
 */
const library = new Map([
  ['sung', { title: 'Sung', author: null, sections, arrangement: ['Chorus', 'Verse 1', 'Chorus', 'Coda'] }],
  ['plain', { title: 'Plain', author: 'Ada', sections, arrangement: [] }],
]);

test('the band gets the songs of the service as they are sung', () => {
  const items = ['sung', 'gone', 'plain'].map((refId, index) => ({ item: { id: `${index}`, type: 'song' as const, refId } }));
  const { songs } = buildSetlist({
    serviceId: 's',
    items: [{ item: { id: 'h', type: 'header' } }, ...items],
    song: (id) => library.get(id) ?? null,
    plan: () => itemPlan({ musicKey: 'E' }),
  });
  // D is found from the chords of the verse, even where the chorus is sung first; E is the planned
  // key.
  expect(songs.map((song) => [song.title, song.songKey, song.musicKey, song.sections.map(({ label }) => label)])).toEqual([
    ['Sung', 'D', 'E', ['Chorus', 'Verse 1', 'Chorus']],
    ['Plain', 'D', 'E', ['Verse 1', 'Chorus']],
  ]);
  // A section without chords has null here, not undefined.
  expect(songs[0]?.sections[0]?.chords).toBeNull();
});
