/*
 * Checks how files of notes become plain text, and which message the operator gets for those that
 * cannot be read. Word documents are built here from small pieces of XML and zipped, so that each
 * test holds just the paragraphs, styles and lists it is about. Other formats are given as raw
 * bytes or text together with a file name.
 */
import { expect, test } from 'vitest';
import { zip } from '../../../../test/zip.ts';
import { extractNotesText } from './extractNotesText.ts';

const part = (inside: string) => `<w:root xmlns:w="w" xmlns:mc="mc">${inside}</w:root>`;
/**
 * Text with a `<` in it is taken as finished XML and put in as it is; other text gets a run of its
 * own.
 */
const p = (text: string, looks = '') => `<w:p><w:pPr>${looks}</w:pPr>${/</.test(text) ? text : `<w:r><w:t>${text}</w:t></w:r>`}</w:p>`;
const styled = (id: string) => `<w:pStyle w:val="${id}"/>`;
const item = (list: number, level = 0) => `<w:numPr><w:ilvl w:val="${level}"/><w:numId w:val="${list}"/></w:numPr>`;
const level = (depth: number, format: string) => `<w:lvl w:ilvl="${depth}"><w:numFmt w:val="${format}"/></w:lvl>`;
/**
 * The list and the abstract one that it takes its formats from share their id here.
 */
const list = (id: number) => `<w:num w:numId="${id}"><w:abstractNumId w:val="${id}"/></w:num>`;

/**
 * List 1 has Roman numerals with small letters below them, and list 2 has bullets. List 7, used
 * further down, is left undefined and so counts in plain figures.
 */
const NUMBERING = part(
  `<w:abstractNum w:abstractNumId="1">${level(0, 'upperRoman')}${level(1, 'lowerLetter')}</w:abstractNum>
   <w:abstractNum w:abstractNumId="2">${level(0, 'bullet')}</w:abstractNum>${list(1)}${list(2)}`,
);
/**
 * The ids say nothing in English; only the names behind them tell that "Titre1" is a heading and
 * "a" the title.
 */
const STYLES = part(
  '<w:style w:styleId="Titre1"><w:name w:val="heading 1"/></w:style><w:style w:styleId="a"><w:name w:val="Title"/></w:style>',
);

/**
 * The picture is there to be passed over, and `others` adds parts such as styles, or broken ones.
 */
const docx = (body: string, others = {}) =>
  zip({ 'word/document.xml': part(`<w:body>${body}</w:body>`), 'word/media/a.png': 'x', ...others });

test('a Word document keeps its headings and lists, whatever language its styles are in', async () => {
  // The blank item takes no number, so "kept" is II. The item in the table goes on with b, while
  // "by power" starts at a again, as a new item above it ends the deeper count. "Heading6" has no
  // entry among the styles and is known by its id; its seven marks are cut to six.
  const body = [
    p('La foi', styled('a')),
    p('Dieu est avec nous', styled('Titre1')),
    p('born again', item(1)),
    p(' ', item(1)),
    p('by grace', item(1, 1)),
    `<w:tbl><w:tr><w:tc>${p('by faith', item(1, 1))}</w:tc></w:tr></w:tbl>`,
    p('kept', item(1)),
    p('by power', item(1, 1)),
    p('hope', item(2)),
    p('first', item(7)),
    p('Amen', styled('Heading6')),
  ];
  const files = { 'word/numbering.xml': NUMBERING, 'word/styles.xml': STYLES };
  expect(await extractNotesText(docx(body.join(''), files), 'a.docx')).toBe(
    '# La foi\n## Dieu est avec nous\nI. born again\n  a. by grace\n  b. by faith\nII. kept\n  a. by power\n- hope\n1. first\n###### Amen',
  );
});

test('a list with more items than the alphabet goes on with letters', async () => {
  const files = { 'word/numbering.xml': NUMBERING };
  // Item 26 is the last with one letter. The 27th starts over at a, written twice as 27 / 26
  // rounds up to 2, and the 28th is bb.
  const lines = (await extractNotesText(docx(p('x', item(1, 1)).repeat(28), files), 'a.docx')).split('\n');
  expect(lines.slice(25)).toEqual(['  z. x', '  aa. x', '  bb. x']);
});

const run = (text: string) => `<w:r><w:t>${text}</w:t></w:r>`;
/**
 * Two paragraphs, to show that their words stay apart when the box is read as part of the
 * paragraph around it.
 */
const box = (text: string) => `<w:txbxContent>${p(text)}${p('again')}</w:txbxContent>`;

test.each([
  [
    'deleted and inserted words',
    `${run('Grace ')}<w:del><w:r><w:delText>old</w:delText></w:r></w:del><w:ins>${run('new')}</w:ins>`,
    'Grace new',
  ],
  ['words that were moved', `<w:moveFrom>${run('hope')}</w:moveFrom><w:moveTo>${run('hope')}</w:moveTo>`, 'hope'],
  [
    'a text box, which is there for old programs too',
    `${run('Now')}<w:r><mc:AlternateContent><mc:Choice>${box('born')}</mc:Choice><mc:Fallback>${box('born')}</mc:Fallback></mc:AlternateContent></w:r>`,
    'Now born again',
  ],
  [
    'breaks, tabs and hyphens',
    '<w:r><w:t>a</w:t><w:br/><w:t>b</w:t><w:tab/><w:t>4:6</w:t><w:noBreakHyphen/><w:t>7</w:t></w:r>',
    'a b 4:6-7',
  ],
])('%s stand there once, as they are seen', async (_, content, expected) => {
  expect(await extractNotesText(docx(p(content)), 'a.docx')).toBe(expected);
});

// A string is the text expected, a pattern the message of the failure. Names without an ending
// leave only the content to go by, and "PK:" shares no more than two letters with the beginning of
// a zip.
test.each([
  ['notes', Buffer.from('\ufeffJésus', 'utf16le'), 'Jésus'],
  ['notes', "{\\rtf1 J\\'e9sus\\par Amen}", 'Jésus\nAmen'],
  ['notes.rtf', Buffer.from('{\\rtf1 J\xe9sus}', 'latin1'), 'Jésus'],
  ['notes.md', 'PK: preacher’s kids', 'PK: preacher’s kids'],
  ['notes.doc', Buffer.from('d0cf11e0a1b11ae100', 'hex'), /^"notes.doc" is an older Word/],
  ['notes.pages', zip({ a: 'b' }), /^"notes.pages" is not a Word document/],
  ['notes.docx', 'Amen', /is damaged or is not really/],
  ['notes.docx', 'PK\x03\x04', /could not be opened/],
  ['notes.docx', zip({ a: 'b' }), /is a zip file/],
  ['notes.docx', zip({ 'word/document.xml': '<a>' }), /its text could not be read/],
  ['notes.docx', docx(p('a'), { 'word/styles.xml': '<a>' }), /its text could not be read/],
  ['notes.pdf', '%PDF', /is not a file Orvella can read notes from/],
])('%s: a file is read, or the operator hears what to do (%#)', async (name, content, expected) => {
  const read = extractNotesText(Buffer.from(content), name);
  if (typeof expected === 'string') expect(await read).toBe(expected);
  else await expect(read).rejects.toThrow(expected);
});
