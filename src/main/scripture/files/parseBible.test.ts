/*
 * Runs small Bible texts through the readers and compares verses, notes and refusals. The first
 * test expects one result from each of its four inputs, whatever the order of their verses.
 * Refusals are compared as the sentence that importProblem makes of the error, so they depend on
 * its wording too. Many of them are made by cutting or changing the fixtures that the first test
 * reads whole, so an edit to a fixture can move both tests. Cleaning, verse-per-line files and
 * book names are tested directly, and the last test sets a time limit.
 */
import { expect, test } from 'vitest';
import { importProblem } from '../../../shared/scripture/importProblem.ts';
import { parseBookNames } from './bookNames.ts';
import { clean } from './markup.ts';
import { parseBible } from './parseBible.ts';
import { parseVpl } from './parseVpl.ts';

/** John 3:16 before Genesis 1:1, with all that may stand around the words of a verse. */
const ZEFANIA = `<?xml version="1.0"?>
<xmlbible biblename="SML Small">
  <INFORMATION><title>Small Bible</title><identifier>SML</identifier><rights>Free</rights><language>pt_BR</language></INFORMATION>
  <BIBLEBOOK bnumber="43" bname="João"><CHAPTER cnumber="3">
    <VERS vnumber="16"><NOTE/>For God <gr str="25">so</gr> loved<NOTE>Or: <b>thus</b></NOTE><XREF>Rm 5:8</XREF>.</VERS>
    <VERS vnumber="17"></VERS>
  </CHAPTER></BIBLEBOOK>
  <BIBLEBOOK bnumber="1"><CHAPTER cnumber="1"><VERS vnumber="1">In the beginning &#8217;</VERS></CHAPTER></BIBLEBOOK>
  <BIBLEBOOK bnumber="67" bname="Tobit"><CHAPTER cnumber="1"><VERS vnumber="1">The book</VERS></CHAPTER></BIBLEBOOK>
</xmlbible>`;

/**
 * The header has no language element, so the language must come from xml:lang. The identifier
 * "Bible.pt.SML" must shrink to "SML".
 */
const osis = (body: string) => `<osis><osisText osisIDWork="SML" xml:lang="pt-BR">
  <header><work osisWork="SML"><title>Small Bible</title><identifier>Bible.pt.SML</identifier><rights>Free</rights></work></header>
  ${body}</osisText></osis>`;
/**
 * Tobit is not among the 66 books, so its verse becomes the note "book:Tob".
 */
const OSIS_ELEMENTS = osis(`
  <verse osisID="John.3.16"><title/>For God so loved<note>Or: thus</note>.</verse>
  <verse osisID="Gen.1.1"><title>Creation</title>In the beginning &#x2019;</verse><verse osisID="Tob.1.1">The book</verse>`);
/**
 * The first verse has an sID unlike its osisID and closes in the next paragraph. The other two
 * have only an sID, which must then serve as the verse's id.
 */
const OSIS_MILESTONES = osis(`
  <p><verse sID="a" osisID="John.3.16"/>For God <note/></p><p>so loved.<verse eID="a"/></p>
  <verse sID="Gen.1.1"/>In the beginning &#x2019;<verse eID="Gen.1.1"/><verse sID="Tob.1.1"/>The book<verse eID="Tob.1.1"/>`);

/**
 * Genesis comes first here although the fixtures begin with John: the result is in canonical
 * order.
 */
const VERSES = [
  { book: 'GEN', chapter: 1, verse: 1, text: 'In the beginning ’' },
  { book: 'JHN', chapter: 3, verse: 16, text: 'For God so loved.' },
];
/**
 * Untidy on purpose: a lower-case code, doubled blanks, a tag, and three book names that must be
 * dropped because they are blank, of an unknown code or not a string.
 */
const JSON_FILE = {
  format: 'orvella-bible',
  version: 1,
  translation: { abbreviation: 'SML', name: 'Small Bible', language: 'pt-BR', license: 'Free' },
  verses: [{ book: 'jhn', chapter: 3, verse: 16, text: 'For  God <i>so</i> loved.' }, VERSES[0]],
  bookNames: { JHN: ' João ', GEN: ' ', XYZ: 'X', REV: 3 },
};
/**
 * Replaces whole top-level fields. A field set to undefined disappears, as JSON.stringify omits
 * it.
 */
const json = (changes: object) => JSON.stringify({ ...JSON_FILE, ...changes });

// Only the first case begins with a byte-order mark, which JSON.parse would refuse.
test.each([
  ['the own format', 'a.json', `\ufeff${json({})}`, { JHN: 'João' }, []],
  ['Zefania', 'a.xml', ZEFANIA, { JHN: 'João' }, ['book:Tobit']],
  ['OSIS', 'a.xml', OSIS_ELEMENTS, {}, ['book:Tob']],
  ['OSIS whose verses run over paragraphs', 'a.xml', OSIS_MILESTONES, {}, ['book:Tob']],
])('%s gives the same two verses', (_title, name, text, bookNames, notes) => {
  const meta = { abbreviation: 'SML', name: 'Small Bible', language: 'pt-BR', license: 'Free', source: null, edition: null };
  expect(parseBible(name, text)).toEqual({ meta, verses: VERSES, bookNames, notes });
});

/**
 * Changes only the second verse, John 3:16, so a complaint about its form must count it as verse
 * 2.
 */
const verse = (changes: object) => json({ verses: [VERSES[0], { ...VERSES[1], ...changes }] });
/**
 * One more than the limit, and all at the same place: the count must be tested before duplicates,
 * or another message would come out.
 */
const many = Array.from({ length: 40_001 }, () => ({ ...VERSES[0], text: '' }));

// Each problem is only a part of the message.
test.each([
  ['a.txt', 'In the beginning', 'a.txt is not a Bible file this app can read.'],
  ['a.xml', ZEFANIA.slice(0, -20), 'a.xml is not a Bible file this app can read.'],
  ['a.xml', OSIS_ELEMENTS.slice(0, -20), 'a.xml is not a Bible file this app can read.'],
  ['a.xml', osis(''), 'a.xml has no verses this app can read.'],
  ['a.xml', '<vpl><v b="GEN" c="1" v="1">In</v></vpl>', 'a.xml needs an abbreviation'],
  ['a.json', ZEFANIA, 'a.json is not valid JSON (Unexpected token'],
  ['a.json', json({ version: 2 }), 'a.json is JSON, but not an Orvella Bible file'],
  ['a.json', json({ translation: undefined }), 'a.json needs an abbreviation'],
  ['a.json', json({ translation: { ...JSON_FILE.translation, language: 'any English' } }), 'a.json gives a language that is not'],
  ['a.json', json({ verses: {} }), 'a.json has no "verses" list.'],
  ['a.json', verse({ chapter: '3' }), 'a.json: verse 2 needs a book, chapter, verse and text.'],
  ['a.json', verse({ book: 'JOHN' }), 'a.json: "JOHN" is not a book code'],
  ['a.json', verse({ verse: 200 }), 'a.json: JHN 3:200 is not a real chapter and verse.'],
  ['a.json', verse({ ...VERSES[0], text: '' }), 'a.json: GEN 1:1 appears twice.'],
  ['a.json', verse({ text: 'x'.repeat(4001) }), 'a.json: JHN 3:16 is longer than any verse.'],
  ['a.json', json({ verses: many }), 'a.json has more verses than any Bible.'],
  ['a.json', json({ verses: [{ ...VERSES[0], text: '<b> </b>' }] }), 'a.json has no verses this app can read.'],
])('%s: %.60s', (name, text, problem) => {
  // Stays when nothing is thrown, and then fails the comparison, since no case contains it.
  let said = 'It was accepted';
  try {
    parseBible(name, text);
  } catch (error) {
    said = importProblem(String(error instanceof Error && error.message), name).message;
  }
  expect(said).toContain(problem);
});

// 1114112 is one past the last code point, D800 is half of a surrogate pair, and zero is refused
// too: all three stay as written. Inline tags leave no gap, as in "only", but two lines of verse
// are parted by a blank.
test.each([
  ['¶ In *the*\n beginning', 'In the beginning'],
  ['God&#8217;s &#x2019;&apos;&AMP;', "God’s ’'&"],
  ['&hellip; &#1114112; &#xD800; &#0;', '&hellip; &#1114112; &#xD800; &#0;'],
  ['1 < 2 <b>and</b> 3 < 4', '1 and 3 < 4'],
  ['the <w lemma="G2889">world</w>, that <gr str="846">he</gr>: <STYLE css="x">on</STYLE>ly', 'the world, that he: only'],
  ['the <divineName>Lord</divineName>’s <transChange type="added">own</transChange><w>.</w>', 'the Lord’s own.'],
  ['<l>the <w>world</w></l><l>that <hi>he</hi>, loved</l>', 'the world that he, loved'],
])('the words "%s" are shown as "%s"', (written, shown) => {
  expect(clean(written)).toBe(shown);
});

test('a download is read line by line, and has the names of its own books', () => {
  const meta = { abbreviation: 'SML', name: 'Small Bible', language: 'yor', license: 'Free', source: null, edition: null };
  // The empty second verse vanishes without a note, while the unknown book leaves one.
  const text = '<vpl><v b="GEN" c="1" v="1">In <i>the</i></v>\n<v b="GEN" c="1" v="2"></v><v b="TOB" c="1" v="1">The</v></vpl>';
  expect(parseVpl(text, meta)).toMatchObject({ verses: [{ book: 'GEN', text: 'In the' }], notes: ['book:TOB'] });
  expect(
    parseBookNames('<book code="JHN" abbr="J" short="J&#xf3;h&amp;" /><book code="GEN" short=" "/><book short="A" code="ACT"/>'),
  ).toEqual({
    JHN: 'Jóh&',
  });
});

// One limit covers all four texts, each with 200,000 open pieces, to catch work that grows with
// the square of the length. The first 400 characters keep the root tag, so the Zefania reader gets
// them.
test('a file that never closes what it opens is refused within a moment', () => {
  const start = performance.now();
  for (const piece of ['<VERS vnumber="1">', '<VERS ', '<NOTE>', '<BIBLEBOOK bnumber="1"><CHAPTER><VERS>']) {
    expect(() => parseBible('a.xml', `${ZEFANIA.slice(0, 400)}${piece.repeat(200_000)}</xmlbible>`)).toThrow();
  }
  expect(performance.now() - start).toBeLessThan(3000);
});
