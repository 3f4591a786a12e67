import { expect, test } from 'vitest';
import { parseXml } from '../xml.ts';
import { buildTableText, buildText } from './buildText.ts';
import { readBodyPr, readFontRef, readListStyle } from './textProps.ts';
import { DEFAULT_CLR_MAP, readTheme } from './theme.ts';

const ctx = { color: { theme: readTheme(null), clrMap: DEFAULT_CLR_MAP }, scale: 1920 / 12_192_000 };
const chain = [
  readListStyle(
    parseXml(`<p:bodyStyle>
      <a:lvl1pPr><a:lnSpc><a:spcPct val="90000"/></a:lnSpc><a:buChar char="–"/>
        <a:defRPr sz="3200"><a:solidFill><a:schemeClr val="accent1"/></a:solidFill>
          <a:effectLst><a:outerShdw dist="12700" dir="5400000" blurRad="25400"><a:srgbClr val="000000"/></a:outerShdw></a:effectLst></a:defRPr></a:lvl1pPr>
      <a:lvl2pPr><a:buAutoNum type="alphaLcParenR" startAt="3"/></a:lvl2pPr>
    </p:bodyStyle>`),
  ),
];

/** `bodyPr` is what stands in the properties of the body. */
function built(paragraphs: string, bodyPr = '', styles = chain) {
  const body = readBodyPr(parseXml(`<a:bodyPr>${bodyPr}</a:bodyPr>`));
  return buildText(parseXml(`<p:txBody>${paragraphs}</p:txBody>`), styles, readFontRef(null), body, ctx);
}
const run = (text: string, properties = '') => `<a:r>${properties}<a:t>${text}</a:t></a:r>`;
const p = (text: string, properties = '') => `<a:p>${properties}${text && run(text)}</a:p>`;
const numbered = (text: string, type = 'arabicPeriod') => p(text, `<a:pPr><a:buAutoNum type="${type}"/></a:pPr>`);
const second = (text: string) => p(text, '<a:pPr lvl="1"/>');

test.each([
  ['bullets of the master', p('Ashes') + p('Palms'), '• Ashes\n• Palms'],
  ['none where the slide says so', p('Ashes', '<a:pPr><a:buNone/></a:pPr>'), 'Ashes'],
  ['numbers that go on after an empty line', numbered('Ashes') + numbered('') + numbered('Palms'), '1. Ashes\n\n2. Palms'],
  [
    'numbers that go on after a level below, which begins again',
    numbered('A') + second('a') + second('b') + numbered('B') + second('c'),
    '1. A\n\u2003\u2003c) a\n\u2003\u2003d) b\n2. B\n\u2003\u2003c) c',
  ],
  ['numbers that begin again after a bullet', numbered('A') + p('B') + numbered('C'), '1. A\n• B\n1. C'],
  ['a line break, a field and no blanks at the end', `<a:p>${run('A')}<a:br/><a:fld><a:t>7</a:t></a:fld></a:p>${p(' ')}`, '• A\n7'],
])('a list has %s', (_what, paragraphs, text) => {
  expect(built(paragraphs)?.text).toBe(text);
});

test.each([
  ['arabicParenR', 3, '3)'],
  ['alphaUcPeriod', 28, 'AB.'],
  ['romanLcParenBoth', 4, '(iv)'],
  ['romanUcPlain', 1994, 'MCMXCIV'],
  ['arabicDbPeriod', 3, '3.'],
  ['circleNumDbPlain', 3, '3.'],
  ['arabicPeriod', 1e15, '32767.'],
])('a list numbered by %s from %d begins with %s', (type, startAt, label) => {
  expect(built(p('A', `<a:pPr><a:buAutoNum type="${type}" startAt="${startAt}"/></a:pPr>`))?.text).toBe(`${label} A`);
});

test('a text looks as its master wants it, but for what the slide says', () => {
  const shadow = { color: '#000000', blur: 4, offsetX: 0, offsetY: 2 };
  const look = { fontFamily: 'Calibri', fontSize: 64, color: '#4472c4', bold: false, shadow, outline: null, lineHeight: 1.08 };
  expect(built(p('Ashes'))?.style).toEqual({
    ...{ ...look, autoFit: false, italic: false, underline: false, uppercase: false, align: 'left', valign: 'top' },
  });
  const own = `<a:rPr sz="2400" b="1" cap="all" u="sng"><a:ln w="1000"><a:solidFill><a:srgbClr val="FFFFFF"/></a:solidFill></a:ln>
    <a:latin typeface="+mj-lt"/><a:effectLst/></a:rPr>`;
  expect(built(`<a:p><a:pPr algn="ctr"/>${run('Ashes', own)}</a:p>`)?.style).toMatchObject({
    ...{ fontFamily: 'Calibri Light', fontSize: 48, bold: true, uppercase: true, underline: true, align: 'center' },
    ...{ shadow: null, outline: { color: '#ffffff', width: 0.5 } },
  });
});

test('the looks of most letters are those of the whole text', () => {
  const red = '<a:rPr b="1"><a:solidFill><a:srgbClr val="FF0000"/></a:solidFill></a:rPr>';
  const text = built(`<a:p>${run('by', '<a:rPr i="1"/>')}${run('Ash Wednesday', red)}${run(' '.repeat(50))}</a:p>`);
  expect(text?.style).toMatchObject({ color: '#ff0000', bold: true, italic: false });
});

test.each([
  ['a share', '<a:spcPct val="150000"/>', '', 1.8],
  ['points, which replace a share', '<a:spcPts val="3600"/>', '', 1.13],
  ['points of a text that was shrunk', '<a:spcPts val="3600"/>', '<a:normAutofit fontScale="50000" lnSpcReduction="20000"/>', 1.8],
])('lines stand apart by %s', (_what, spacing, bodyPr, lineHeight) => {
  expect(built(p('Ashes', `<a:pPr><a:lnSpc>${spacing}</a:lnSpc></a:pPr>`), bodyPr)?.style.lineHeight).toBe(lineHeight);
});

test('a text that PowerPoint has shrunk stays as small, and shrinks further when it grows', () => {
  expect(built(p('Ashes'), '<a:normAutofit fontScale="62500"/>')?.style).toMatchObject({ fontSize: 40, autoFit: true });
});

test('blanks alone are no text', () => {
  expect(built(p('  ') + p(''))).toBeNull();
});

test('a table has a line for each row', () => {
  const cell = (text: string, attrs = '') => `<a:tc ${attrs}><a:txBody>${p(text)}</a:txBody></a:tc>`;
  const row = (...cells: string[]) => `<a:tr>${cells.join('')}</a:tr>`;
  const table = (...rows: string[]) => buildTableText(parseXml(`<a:tbl>${rows.join('')}</a:tbl>`), chain, ctx);
  const text = table(
    row(cell('Monday'), cell('Prayer')),
    row(cell(''), cell(' ')),
    row(cell('Friday'), cell('over', 'hMerge="1"'), cell('')),
  );
  expect(text).toMatchObject({ text: 'Monday | Prayer\nFriday | ', style: { fontSize: 64, autoFit: true, lineHeight: 1.2 } });
  expect(table(row(cell('')))).toBeNull();
});
