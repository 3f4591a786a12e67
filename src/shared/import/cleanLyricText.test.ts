/*
 * Feeds pasted song pages to `cleanLyricText` and checks both halves of its result: the lyrics
 * with labels and cues, and the credits read from the rest. One long page runs through the rules
 * together, and a table of short texts then tries their limits one at a time.
 */
import { expect, test } from 'vitest';
import { CUE, cleanLyricText } from './cleanLyricText.ts';

const PAGE = `Amazing Grace
Words and music by John Newton | Key: G | Capo 2; Tempo 72 bpm time 4/4

[Verse 1]
G        C      G
Amazing grace! How sweet the sound (x2)
E|--0---2--|
[G]That saved a [D/F#]wretch like me

Pre Chorus: G D Em
My chains are gone
(Repeat the chorus twice)
C2  G/B
I once was lost
[Rpt. Verse 1]

© 1779 Public hymnal
CCLI Song # 22025
CCLI License # 11111
For use solely with the SongSelect® Terms of Use.
https://www.example.org/amazing-grace
* * *`;

test('a page from the web gives its lyrics, and what it says of the song', () => {
  // The ten are the line of credits, two lines of chords, one of tablature and the six at the
  // foot. The title is not counted, and the two repeat lines become cues.
  expect(cleanLyricText(PAGE)).toEqual({
    title: 'Amazing Grace',
    author: 'John Newton',
    copyright: '1779 Public hymnal',
    ccliNumber: '22025',
    removed: 10,
    text: [
      '[Verse 1]\nAmazing grace! How sweet the sound\nThat saved a wretch like me',
      'Pre Chorus\nMy chains are gone',
      `${CUE}Chorus`,
      'I once was lost',
      `${CUE}Verse 1`,
    ].join('\n\n'),
  });
});

// Only the fields named in a row are compared. A first line that ends in a comma is no title, even
// with a blank line under it.
test.each([
  // The first line is the author only before all lyrics, and "by" a word of its own.
  ['By John Newton\nAmazing grace', { author: 'John Newton', text: 'Amazing grace' }],
  ['Bye bye, my sorrow\nby the river', { author: null, title: null, removed: 0 }],
  ['Amazing grace\nhow sweet', { title: null, text: 'Amazing grace\nhow sweet' }],
  ['Amazing grace,\n\nhow sweet', { title: null }],
  ['Amazing grace', { title: null, text: 'Amazing grace' }],
  ['Public Domain.\n(Instrumental)\nAdmin. by Hymns Ltd\n-----', { copyright: 'Public Domain', removed: 4, text: '' }],
  // Words of the song are not taken for instructions or credits.
  [
    'Let all the saints repeat\nThe key to my heart\n(C)  G  (D)',
    { text: 'Let all the saints repeat\nThe key to my heart', copyright: null },
  ],
  ['Santo\nCCLI: 22025', { ccliNumber: '22025', text: 'Santo' }],
  [`a${CUE}Chorus`, { text: 'aChorus' }],
])('%j', (text, expected) => {
  expect(cleanLyricText(text)).toMatchObject(expected);
});
