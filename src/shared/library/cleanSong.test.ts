/*
 * Runs whole songs through cleanSong and checks the stored record or the message of the error. The
 * cases start from one valid song and spread a change over it, so each refusal comes from the
 * changed part alone.
 */
import { expect, test } from 'vitest';
import { cleanSong } from './cleanSong.ts';

const verse = { label: ' Verse 1 ', type: 'verse', text: 'Amazing grace\r\n\r\nHow sweet ' };
const song = { title: ' Amazing Grace ', sections: [verse] };

// Line ends become line feeds and the blank after "sweet" stays. Chords fit although their case,
// spacing and number of blank lines differ from the lyrics. Chords or a translation of blanks
// alone leave no field.
test('a song is stored with what it has', () => {
  expect(
    cleanSong({
      ...song,
      id: 'a',
      author: ' John Newton ',
      copyright: ' ',
      ccliNumber: ' 22-0 25x',
      themeId: 'dark',
      liked: true,
      sections: [
        { ...verse, chords: '[G]Amazing  grace\n\n\nhow [D]sweet', translation: ' \n' },
        { label: 'Coda', type: 'coda', text: 7, chords: ' ', translation: 'Fin' },
      ],
      arrangement: ['Coda', 'Verse 2', ' Verse 1', 4, 'Coda'],
    }),
  ).toEqual({
    id: 'a',
    title: 'Amazing Grace',
    author: 'John Newton',
    copyright: null,
    ccliNumber: '22025',
    themeId: 'dark',
    sections: [
      { label: 'Verse 1', type: 'verse', text: 'Amazing grace\n\nHow sweet ', chords: '[G]Amazing  grace\n\n\nhow [D]sweet' },
      { label: 'Coda', type: 'other', text: '', translation: 'Fin' },
    ],
    arrangement: ['Coda', 'Verse 1', 'Coda'],
  });
});

test('of a long arrangement those are cut that are over when the unknown ones are gone', () => {
  // 400 entries, of which 250 name a section: cutting to 200 before the filter would leave only
  // 50.
  const arrangement = [...Array(150).fill('Gone'), ...Array(250).fill('Verse 1')];
  expect(cleanSong({ ...song, arrangement }).arrangement).toHaveLength(200);
});

// The last two cases hold two faults each, and the one met first is told.
test.each([
  [{ ...song, title: ' ' }, 'The song needs a title'],
  [{ ...song, sections: {} }, 'The song has no sections'],
  [{ ...song, sections: [verse, null] }, 'Every section needs a label, such as "Verse 1"'],
  [{ ...song, sections: [verse, { label: 'Verse 1', chords: '[G]Other' }] }, 'Two sections are called "Verse 1"'],
  [
    { ...song, sections: [{ ...verse, chords: 'Amazing\n\ngrace\n\nHow sweet' }, {}] },
    'The chords for "Verse 1" don\'t match its lyrics: they need the same words and the same blank lines',
  ],
])('the song %j is refused', (given, reason) => {
  expect(() => cleanSong(given)).toThrow(reason);
});
