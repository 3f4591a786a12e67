/*
 * Checks how ChordPro text becomes a song: its sections with words and chords, the order in which
 * they are sung, and the facts told by directives. The cases set a few shared lyric lines among
 * different directives, and the file name serves as the title when no directive gives one.
 */
import { expect, test } from 'vitest';
import { cleanSong } from '../../shared/library/cleanSong.ts';
import { parseChordPro } from './parseChordPro.ts';

const GRACE = '[G]Amazing [D]grace';
const LOST = 'I [C]once was lost';
const FOUND = 'But [D]now am found';

test.each<[string, string, Record<string, string>, string[]]>([
  [
    'sections by their short and long names',
    `{soc}\n${GRACE}\n{eoc}\n{start-of-bridge}\n${LOST}\n{end-of-bridge}`,
    { Chorus: GRACE, Bridge: LOST },
    [],
  ],
  [
    'verses without names, and one with its own',
    `{sov}\n${GRACE}\n{eov}\n{start_of_verse}\n${LOST}\n{eov}\n{sov: V3}\n${FOUND}`,
    { 'Verse 1': GRACE, 'Verse 2': LOST, 'Verse 3': FOUND },
    [],
  ],
  ['a section that nobody ended', `{sov}\n${GRACE}\n{soc}\n${LOST}`, { 'Verse 1': GRACE, Chorus: LOST }, []],
  [
    'a chorus that is called again',
    `{chorus}\n{soc}\n${GRACE}\n{eoc}\n{sov}\n${LOST}\n{eov}\n{chorus}`,
    { Chorus: GRACE, 'Verse 1': LOST },
    ['Chorus', 'Verse 1', 'Chorus'],
  ],
  [
    'lines under a comment',
    `{c: Verse 2}\n${GRACE}\n{c: play softly}\n${LOST}\n\n${FOUND}`,
    { 'Verse 2': `${GRACE}\n${LOST}\n\n${FOUND}` },
    [],
  ],
  ['characters of no width', `\u200b{soc}\n${GRACE}\u200b\n\u200b\n${LOST}\n{eoc}\u200b`, { Chorus: `${GRACE}\n\n${LOST}` }, []],
  ['what is for the guitar', `# Capo 2\n{sot}\ne|--[3]--|\n{eot}\n{sog}\n| G . |\n{eog}\n${GRACE}`, { 'Verse 1': GRACE }, []],
  [
    'remarks, chords alone and a label amid the words',
    `{soc}\nChorus:\n${GRACE}\n{ci: softly}\n[G] [D]\n# slower\n${LOST}\n{eoc}`,
    { Chorus: `${GRACE}\n[G] [D]\n${LOST}` },
    [],
  ],
])('%s', (_what, file, charts, arrangement) => {
  const song = parseChordPro(`{title: Grace}\n${file}`, 'a.cho');
  // Keyed by label, so this does not check the order of the sections.
  expect(Object.fromEntries(song.sections.map(({ label, chords }) => [label, chords]))).toEqual(charts);
  // Empty unless a section is called again. The {chorus} that stands before any chorus adds
  // nothing, so that case begins with a single "Chorus".
  expect(song.arrangement).toEqual(arrangement);
  // The parser's result must already be in the form that cleaning gives, so a second pass changes
  // nothing.
  expect(cleanSong(song)).toEqual(song);
});

test('words stand without their chords, and a section without chords has none', () => {
  const { sections } = parseChordPro(`{sov}\n${GRACE}\n\n${LOST}\n{eov}\n{soc}\nMy chains are gone`, 'a.cho');
  // The blank line between stanzas stays in both text and chords, which keeps the two in step.
  expect(sections).toEqual([
    { label: 'Verse 1', type: 'verse', text: 'Amazing grace\n\nI once was lost', chords: `${GRACE}\n\n${LOST}` },
    { label: 'Chorus', type: 'chorus', text: 'My chains are gone' },
  ]);
});

// The first artist wins over a later one, and a composer over a subtitle, which counts as author
// only when nobody else is named.
test.each([
  [
    '{Title : Hymn: one}\n{meta: artist  Jane   Doe}\n{artist: B}\n{ccli 22025}',
    { title: 'Hymn: one', author: 'Jane Doe', ccliNumber: '22025' },
  ],
  ['{subtitle: X}\n{copyright: 1779}\n{composer: C}', { title: 'Amazing Grace', author: 'C', copyright: '1779' }],
  ['{st: X}', { author: 'X' }],
])('%s tells of the song', (file, told) => {
  expect(parseChordPro(`${file}\n${GRACE}`, 'Amazing Grace.cho')).toMatchObject(told);
});

test('a file without words is refused by its title', () => {
  // A call of the chorus and a line of chords alone are no words.
  expect(() => parseChordPro('{title: Grace}\n{chorus}\n[G] [D]', 'a.cho')).toThrow('"Grace" has no lyrics.');
});
