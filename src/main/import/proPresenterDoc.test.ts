/*
 * Small ProPresenter documents are built in memory, read by the parser of their version, turned
 * into songs by toSong and compared with the expected songs and warnings. The file name is only
 * passed along: it gives a title where the document has none, and it appears in error messages.
 * Damaged files go to parsePro7 alone, because they have to be refused before toSong gets a
 * document.
 */
import { expect, test } from 'vitest';
import { cue, pro6, pro6Text, pro7 } from '../../../test/foreignSongs.ts';
import { wire } from '../../../test/wire.ts';
import { parsePro6 } from './parsePro6.ts';
import { parsePro7 } from './parsePro7.ts';
import { toSong } from './proPresenterDoc.ts';

/**
 * Slides by group name. The only slide of Blank is empty, so that group must yield no section and
 * vanish from arrangements too.
 */
const GROUPS = { 'Verse 1': ['Señor', 'omnipotente'], Chorus: ['Santo'], Blank: [''] };
const from7 = (...given: Parameters<typeof pro7>) => toSong(parsePro7(pro7(...given), 'a.pro'), 'a.pro');
const from6 = (file: string) => toSong(parsePro6(file, 'a.pro6'), 'a.pro6');

test('a document of version 7 becomes a song', () => {
  const ccli = { 1: 'Ann', 2: 'Ben', 4: ' Hymns Ltd ', 5: 0, 6: 22025 };
  // "Blank" has no section and "Gone" no group, so both drop out of the six entries and four
  // remain.
  expect(from7({ groups: GROUPS, ccli, arrangements: { Short: ['Verse 1', 'Chorus', 'Verse 1', 'Blank', 'Gone', 'Chorus'] } })).toEqual({
    items: [
      {
        title: 'Grace',
        author: 'Ann',
        copyright: 'Hymns Ltd',
        ccliNumber: '22025',
        themeId: null,
        sections: [
          { label: 'Verse 1', type: 'verse', text: 'Señor\n\nomnipotente' },
          { label: 'Chorus', type: 'chorus', text: 'Santo' },
        ],
        arrangement: ['Verse 1', 'Chorus', 'Verse 1', 'Chorus'],
      },
    ],
    warnings: [],
  });
});

test('of several arrangements the chosen one counts, else the first, and the operator hears of it', () => {
  // Neither order equals that of the sections, Verse 1 then Chorus. One that did would come back
  // as an empty arrangement and prove nothing here.
  const arrangements = { Long: ['Chorus', 'Verse 1', 'Chorus'], Short: ['Chorus'] };
  const short = from7({ groups: GROUPS, arrangements, selected: 'SHORT' });
  expect(short.items[0]?.arrangement).toEqual(['Chorus']);
  expect(short.warnings).toEqual(['"Grace" has 2 arrangements; "Short" was used.']);
  // An unknown selection falls back to the first arrangement, Long, with its three entries.
  expect(from7({ groups: GROUPS, arrangements, selected: 'gone' }).items[0]?.arrangement).toHaveLength(3);
});

test('cues without groups are sections, and of a field that is written twice the last one counts', () => {
  const old = wire({ 3: 'Old', 13: [cue('a', 'Santo'), cue('b', 'Señor')] });
  // Two values of field 2 with fixed lengths: tag 17 (wire type 1) takes 8 bytes, tag 21 (wire
  // type 5) takes 4. The parser must step over exactly these to find the second title behind them.
  const fixed = Buffer.from([8 * 2 + 1, ...Array(8).fill(0), 8 * 2 + 5, ...Array(4).fill(0)]);
  const { items } = toSong(parsePro7(Buffer.concat([old, fixed, wire({ 3: 'New' })]), 'a.pro'), 'a.pro');
  expect(items).toMatchObject([{ title: 'New', sections: [{ text: 'Santo' }, { text: 'Señor' }], arrangement: [] }]);
});

// The first four break the wire format itself: 0xff announces a further byte that never comes, and
// the text claims 9 bytes but has one. In the last, the "c" of "cue" is 99 when read as a tag,
// which is field 12 with wire type 3, again a group.
test.each([
  ['a number without end', Buffer.from([0x18, 0xff])],
  ['a text that runs past the end', Buffer.from([0x1a, 9, 65])],
  ['field 0', Buffer.from([2, 0])],
  ['a group', Buffer.from([0x1b])],
  ['another message', wire({ 1: 'a' })],
  ['a cue that is none', wire({ 13: 'cue' })],
])('a file with %s is refused', (_what, file) => {
  expect(() => parsePro7(file, 'a.pro')).toThrow('"a.pro" could not be read as a ProPresenter document');
});

test('a document of version 6 becomes a song', () => {
  // Ids differ in case on purpose ("B" and "b", "chorus" and "Chorus") and must still match. Two
  // texts on one slide are joined by a single line break, not by the blank line that parts slides,
  // and the slide with only a shape adds nothing.
  const file = pro6({
    attributes:
      'CCLISongTitle="Santo" CCLIArtistCredits="Ann" CCLICopyrightYear="1826" CCLIPublisher="Hymns Ltd" selectedArrangementID="B"',
    groups: { 'Verse 1': [pro6Text('Señor') + pro6Text('omnipotente')], Chorus: [pro6Text('Santo ☺', 'PlainText'), '<RVShapeElement/>'] },
    arrangements: `<arrangements><RVSongArrangement uuid="a" name="A"/><RVSongArrangement uuid="b" name="">
      <array rvXMLIvarName="groupIDs"><NSString>chorus</NSString><NSString>VERSE 1</NSString></array></RVSongArrangement></arrangements>`,
  });
  expect(from6(file)).toMatchObject({
    items: [
      {
        title: 'Santo',
        author: 'Ann',
        copyright: '1826 Hymns Ltd',
        ccliNumber: null,
        sections: [
          { label: 'Verse 1', text: 'Señor\nomnipotente' },
          { label: 'Chorus', text: 'Santo ☺' },
        ],
        arrangement: ['Chorus', 'Verse 1'],
      },
    ],
    warnings: ['"Santo" has 2 arrangements; "the first" was used.'],
  });
});

test('version 5 keeps its texts in attributes and its lists under their names, with bytes as Windows writes them', () => {
  // In latin1 the ñ is the single byte 0xf1, which is not valid UTF-8 here, so it has to be
  // decoded by the code page that the text names.
  const words = Buffer.from('{\\rtf1\\ansicpg1252 Señor}', 'latin1').toString('base64');
  const file = `<RVPresentationDocument><groups><RVSlideGrouping name=""><slides><RVDisplaySlide><displayElements>
    <RVTextElement RTFData="${words}"/></displayElements></RVDisplaySlide></slides></RVSlideGrouping></groups></RVPresentationDocument>`;
  expect(from6(file).items).toMatchObject([{ title: 'a', sections: [{ label: 'Verse 1', text: 'Señor' }] }]);
});

test('a document of another program, or without words, is refused', () => {
  expect(() => from6('<song/>')).toThrow('"a.pro6" is XML but not a ProPresenter document.');
  // The parser accepts this one; toSong refuses it, naming it by the title taken from the file
  // name.
  expect(() => from6(pro6({ groups: {} }))).toThrow('"a" has no lyrics.');
});
