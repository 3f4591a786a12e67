/*
 * Runs pasted lyrics through the whole way from text to song draft: cutting into blocks, joining
 * pages, labelling sections and working out the arrangement. The big table compares the sections
 * by label along with the order in which they are sung. Shorter tests cover the title, both as
 * something to leave out of the lyrics and as the name of the song, and a last one sets a time
 * limit for very large pastes.
 */
import { expect, test } from 'vitest';
import { parsePlainText } from './parsePlainText.ts';

const GRACE = 'Amazing grace, how sweet the sound,\nThat saved a wretch like me!';
const LOST = 'I once was lost, but now am found,\nWas blind, but now I see.';
const SANTO = '¡Santo, santo, santo!\nSeñor omnipotente';
const SIEMPRE = 'Siempre el labio mío\nloores te dará';
const GLOIRE = 'À toi la gloire, ô Ressuscité !\nÀ toi la victoire pour l’éternité !';
const BRILLANT = 'Brillant de lumière, l’ange est descendu';
const CASTELO = 'Castelo forte é nosso Deus\nEspada e bom escudo';

// Each row holds a name, the paste, the text under each label and the arrangement, which is empty
// when the sections are sung once each in their order. In the row with a title over labelled
// lyrics, `Verse 1`, `Verse 2` and `Chorus` have words of their own further down, so the title
// becomes `Verse 3` and the call that comes twice `Chorus 2`.
test.each<[string, string, Record<string, string>, string[]]>([
  [
    'a chord sheet from the web, with its credits',
    `[Verse 1]\nG      G7      C       G\n${GRACE}\n\n[Verse 2 x2]\r\n  I [G]once was lost, but [C]now am   found,\nWas blind, but now I see.\n\nCCLI Song # 22025\n© Public Domain`,
    { 'Verse 1': GRACE, 'Verse 2': `${LOST}\n\nCCLI Song # 22025\n© Public Domain` },
    [],
  ],
  [
    'stanzas without labels, one of them twice',
    `${SANTO}\n\n${SIEMPRE}\n\n\n${SANTO}`,
    { Chorus: SANTO, 'Verse 1': SIEMPRE },
    ['Chorus', 'Verse 1', 'Chorus'],
  ],
  [
    'a refrain that is only named where it comes again',
    `Refrain :\n\n${GLOIRE.replaceAll(' !', '\u00a0!')}\n\nV1:\n${BRILLANT}\n\nRefrain`,
    { Refrain: GLOIRE, 'Verse 1': BRILLANT },
    ['Refrain', 'Verse 1', 'Refrain'],
  ],
  ['lines that a word processor has ended', `Verse\v${CASTELO.replace('\n', '\u2028')}`, { Verse: CASTELO }, []],
  [
    'lyrics with characters of no width',
    `\ufeffVerse 1\u200b\n${GRACE.replace(' ', '\u200d \u2060')}\n\n\u200b\n\n\u200cChorus\u200d:\nمی\u200cخواهم 👨\u200d👩 ന്\u200d`,
    { 'Verse 1': GRACE, Chorus: 'می\u200cخواهم 👨\u200d👩 ന്\u200d' },
    [],
  ],
  ['a long verse on two pages', `Verse 1\n${GRACE}\n \t\n\n${LOST}`, { 'Verse 1': `${GRACE}\n\n${LOST}` }, []],
  [
    'a chorus that comes again without its label',
    `Chorus\n${GRACE}\n\nVerse 1\n${LOST}\n\n${GRACE}`,
    { Chorus: GRACE, 'Verse 1': LOST },
    ['Chorus', 'Verse 1', 'Chorus'],
  ],
  [
    'labels that are given twice',
    'Chorus\na1\nChorus\nb\nVerse 1\nc\nVerse 1\nd\nChorus\nb',
    { Chorus: 'a1', 'Chorus 2': 'b', 'Verse 1': 'c', 'Verse 1 (2)': 'd' },
    ['Chorus', 'Chorus 2', 'Verse 1', 'Verse 1 (2)', 'Chorus 2'],
  ],
  [
    'words before the first label, and a label that nothing belongs to',
    `${CASTELO}\n\nBridge\n\nVerse 1\n${LOST}`,
    { 'Verse 2': CASTELO, 'Verse 1': LOST },
    [],
  ],
  [
    'a title over labelled lyrics, and a call that comes twice',
    `Castelo forte\n\n${SANTO}\n\n${SANTO}\n\nVerse 1\n${CASTELO}\n\nChorus\n${LOST}\n\nVerse 2\n${GRACE}`,
    { 'Verse 3': 'Castelo forte', 'Chorus 2': SANTO, 'Verse 1': CASTELO, Chorus: LOST, 'Verse 2': GRACE },
    ['Verse 3', 'Chorus 2', 'Chorus 2', 'Verse 1', 'Chorus', 'Verse 2'],
  ],
  [
    'a verse that is named only where it comes again',
    `${GRACE}\n\nChorus\n${LOST}\n\nVerse 1`,
    { 'Verse 1': GRACE, Chorus: LOST },
    ['Verse 1', 'Chorus', 'Verse 1'],
  ],
  ['nothing but chords', 'G D\n[Em] [C]', {}, []],
])('%s becomes a song', (_what, pasted, sections, arrangement) => {
  const song = parsePlainText(pasted);
  // Labels are unique within a song, so no section is lost when they become keys.
  expect(Object.fromEntries(song.sections.map(({ label, text }) => [label, text]))).toEqual(sections);
  expect(song.arrangement).toEqual(arrangement);
});

test('a title that was copied along is not sung, but a first line that is the title is', () => {
  // Case and punctuation do not count when the first block is compared with the title. It is
  // dropped only if a later block has a label; otherwise it stays and becomes `Verse 1`.
  const labels = (pasted: string) => parsePlainText(pasted, 'Castelo Forte!').sections.map(({ label }) => label);
  expect(labels(`Castelo forte\n\nVerse 1\n${CASTELO}`)).toEqual(['Verse 1']);
  expect(labels(`Castelo forte\n\n${CASTELO}`)).toEqual(['Verse 1', 'Verse 2']);
});

// A given title is trimmed and wins. Without one, the first line loses the punctuation at its end,
// and a line of nothing but dots leaves no name at all, so the fallback is used.
test.each([
  [GRACE, '  Hymn 1 ', 'Hymn 1'],
  [GRACE, null, 'Amazing grace, how sweet the sound'],
  [GLOIRE, '', 'À toi la gloire, ô Ressuscité'],
  ['...', null, 'Untitled'],
])('"%s" with the title "%s" is called "%s"', (lyrics, given, title) => {
  expect(parsePlainText(lyrics, given).title).toBe(title);
});

test('no paste keeps the typist waiting', () => {
  // Distinct words keep the blocks from being taken for repeats, so each becomes a section with a
  // label that has to be found.
  const words = Array.from({ length: 12_000 }, (_, place) => String.fromCharCode(0x4e00 + place));
  const pastes = [
    '.'.repeat(49_999),
    '['.repeat(49_999),
    'A '.repeat(25_000),
    ' '.repeat(49_999),
    words.join('\n\n'),
    `C:${words.join('\nC:\n')}`,
  ];
  const start = performance.now();
  // The added letter is no chord, so the long line of `A` is refused only at its last token.
  for (const paste of pastes) parsePlainText(`${paste}a`);
  // The limit is for all the pastes together.
  expect(performance.now() - start).toBeLessThan(2000);
});
