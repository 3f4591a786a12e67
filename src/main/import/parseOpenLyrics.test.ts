/*
 * Feeds small songs to parseOpenLyrics and checks the sections, the arrangement and what the
 * operator is told. The helpers write the XML around the few words that a case is about, always
 * with the title Grace, which is why the messages name it. The first test and some of the refusals
 * write their own file, as they are about the elements themselves.
 */
import { expect, test } from 'vitest';
import { parseOpenLyrics } from './parseOpenLyrics.ts';

const song = (lyrics: string, properties = '') =>
  `<?xml version="1.0" encoding="UTF-8"?>
<song xmlns="http://openlyrics.info/namespace/2009/song" version="0.9">
  <properties><titles><title>Grace</title></titles>${properties}</properties>
  <lyrics>${lyrics}</lyrics>
</song>`;
/**
 * An empty `name` leaves the attribute out altogether, which is how the cases get a verse without
 * a name.
 */
const verse = (name: string, words: string) => `<verse${name && ` name="${name}"`}><lines>${words}</lines></verse>`;
const order = (names: string) => `<verseOrder>${names}</verseOrder>`;

// The title without a language wins over the marked one before it, and an author given twice is
// listed once. The chord inside "grace" must not part the word, and the line breaks of the file
// must not show in the text.
test('a whole song comes in, whatever prefix its elements have', () => {
  const file = `<ol:song xmlns:ol="urn:ol">
    <ol:properties>
      <ol:titles><ol:title lang="en">Amazing Grace</ol:title><ol:title> Sublime Gracia </ol:title></ol:titles>
      <ol:authors><ol:author type="words">John Newton</ol:author><ol:author type="music">John Newton</ol:author><ol:author>Ann B</ol:author></ol:authors>
      <ol:copyright>1779</ol:copyright><ol:ccliNo>22025</ol:ccliNo>
    </ol:properties>
    <ol:lyrics><ol:verse name="v1"><ol:lines>
      Amazing <ol:chord name="D"/>gra<ol:chord name="G">ce</ol:chord>,<ol:comment>softly</ol:comment><ol:br/>
      how  sweet&nbsp;the sound
    </ol:lines><ol:lines><ol:line>I once</ol:line><ol:line>was lost</ol:line></ol:lines></ol:verse></ol:lyrics>
  </ol:song>`;
  expect(parseOpenLyrics(file, 'a.xml')).toEqual({
    items: [
      {
        title: 'Sublime Gracia',
        author: 'John Newton, Ann B',
        copyright: '1779',
        ccliNumber: '22025',
        themeId: null,
        sections: [{ label: 'Verse 1', type: 'verse', text: 'Amazing grace,\nhow sweet the sound\n\nI once\nwas lost' }],
        arrangement: [],
      },
    ],
    warnings: [],
  });
});

// In the last row one section exists when the unnamed verse is reached, so the search begins at
// Verse 2. That and Verse 3 are taken, the latter by a verse still to come, so it becomes Verse 4.
// The blank "ending" makes no section.
test.each<[string, string, string, Record<string, string>, string[]]>([
  [
    'parts of a verse',
    verse('v1a', 'a') + verse('V01b', 'b') + verse('c', 'c'),
    'v1a v1b c v1a',
    { 'Verse 1': 'a\n\nb', Chorus: 'c' },
    ['Verse 1', 'Chorus', 'Verse 1'],
  ],
  ['verses without names', verse('c', 'a') + verse('', 'b') + verse('', 'c'), '', { Chorus: 'a', 'Verse 2': 'b', 'Verse 3': 'c' }, []],
  [
    'a verse without a name beside numbered ones',
    verse('v2', 'a') + verse('', 'b') + verse('v3', 'c') + verse('o2', 'd') + verse('ending', ' '),
    'v2',
    { 'Verse 2': 'a', 'Verse 4': 'b', 'Verse 3': 'c', 'Other 2': 'd' },
    ['Verse 2'],
  ],
])('%s become sections', (_what, lyrics, verseOrder, sections, arrangement) => {
  const { items, warnings } = parseOpenLyrics(song(lyrics, order(verseOrder)), 'a.xml');
  // Comparing objects ignores the order of their keys, so this checks labels and words but not the
  // order of the sections.
  expect(Object.fromEntries(items[0]?.sections.map(({ label, text }) => [label, text]) ?? [])).toEqual(sections);
  expect(items[0]?.arrangement).toEqual(arrangement);
  expect(warnings).toEqual([]);
});

// Only the verse in the first language is kept, so the two named "v1" don't become two pages. The
// order loses "v2" but keeps both times of "v1", since neither is a lettered part.
test('the operator hears of other languages and of verses that are not there', () => {
  const lyrics = '<verse name="v1" lang="en"><lines>Grace</lines></verse><verse name="v1" lang="de"><lines>Gnade</lines></verse>';
  const { items, warnings } = parseOpenLyrics(song(lyrics, order('v1 v2 v1')), 'a.xml');
  expect(items[0]).toMatchObject({ sections: [{ text: 'Grace' }], arrangement: ['Verse 1', 'Verse 1'] });
  expect(warnings).toEqual([
    '"Grace" has lyrics in 2 languages; only the first (en) was imported.',
    '"Grace": the verse order names "v2", which the song doesn\'t have; it was left out.',
  ]);
});

// The first three are told by the file name, as no title has been read yet; the last already has
// one. Its verse holds only a break, which leaves no page.
test.each([
  ['<opml><song/></opml>', '"a.xml" is XML but not an OpenLyrics song.'],
  ['<song>\n<lyrics>\n</song>', '"a.xml" is not valid XML (line 3: unexpected close tag).'],
  [' ', '"a.xml" has no XML content.'],
  [song(verse('v1', ' <br/>')), '"Grace" has no lyrics.'],
])('%j is refused: %s', (file, told) => {
  expect(() => parseOpenLyrics(file, 'a.xml')).toThrow(told);
});
