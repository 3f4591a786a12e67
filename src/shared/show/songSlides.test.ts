/*
 * Tests the slides that a song gives in the order it is sung, the line of credits made from its
 * details, and the slides on which a theme shows its footer.
 */
import { expect, test } from 'vitest';
import type { SongSection } from '../library/songs.ts';
import { DEFAULT_THEME_DEF } from '../library/themes.ts';
import { showFooter, songFooter, songSlides } from './songSlides.ts';

const sections: SongSection[] = [
  { label: 'Verse', type: 'verse', text: 'a\n\nb', chords: '[G]a\n\n[C]b', translation: 'c' },
  { label: 'Chorus', type: 'chorus', text: 'd', chords: '[G]other words' },
  { label: 'Break', type: 'other', text: '\n \n' },
];

test('a song is shown page by page as it is sung', () => {
  // A key holds the label, how often that section came before, and the page, so the second Chorus
  // is `Chorus#1#0`. A label without a section and a section of blank lines give no slide. The
  // Chorus loses its chart because the words differ, and the one page of translation goes with the
  // first page of the Verse.
  const slides = songSlides({ sections, arrangement: ['Chorus', 'Verse', 'Gone', 'Break', 'Chorus'] });
  const chorus = { label: 'Chorus', group: 'Chorus', color: '#f06292', text: 'd' };
  const verse = { group: 'Verse', color: '#8b5cf6' };
  expect(slides).toEqual([
    { key: 'Chorus#0#0', ...chorus },
    { key: 'Verse#0#0', label: 'Verse (1/2)', ...verse, text: 'a', chords: '[G]a', translation: 'c' },
    { key: 'Verse#0#1', label: 'Verse (2/2)', ...verse, text: 'b', chords: '[C]b' },
    { key: 'Chorus#1#0', ...chorus },
  ]);
  // With no arrangement the sections follow in their own order.
  expect(songSlides({ sections, arrangement: [] }).map(({ key }) => key)).toEqual(['Verse#0#0', 'Verse#0#1', 'Chorus#0#0']);
});

test.each([
  [{}, null],
  [{ copyright: '2020 X' }, 'Grace · © 2020 X'],
  [{ author: 'Ada', copyright: '© X', ccliNumber: '22' }, 'Grace · Ada · © X · CCLI Song # 22'],
])('a song with %j has the footer %j', (changes, footer) => {
  expect(songFooter({ title: 'Grace', author: null, copyright: null, ccliNumber: null, ...changes })).toBe(footer);
});

test.each([
  ['none', [false, false]],
  ['first', [true, false]],
  ['all', [true, true]],
] as const)('the footer of a theme that shows it on %s slides', (show, shown) => {
  const theme = { ...DEFAULT_THEME_DEF, footer: { ...DEFAULT_THEME_DEF.footer, show } };
  expect([0, 1].map((index) => showFooter(theme, index))).toEqual(shown);
});
