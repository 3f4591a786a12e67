/*
 * Checks how the colours of a fill become one hex text. Each case wraps a piece of XML in a fill
 * element, parses it and compares what `fillColor` returns. The theme is shared by all cases, and
 * so is the default name map, except in the last test, which reads its own.
 */
import { expect, test } from 'vitest';
import { parseXml } from '../xml.ts';
import { fillColor } from './colors.ts';
import { DEFAULT_CLR_MAP, readClrMap, readTheme } from './theme.ts';

/**
 * `accent2` has only five digits, so the cases expect the default `#ed7d31` for it. `lt1` has no
 * `lastClr` and is expected to be white, while `dk1` must give its `lastClr` of `111111`, which no
 * fixed black could be taken for.
 */
const theme = readTheme(
  parseXml(`<a:theme><a:themeElements><a:clrScheme>
    <a:accent1><a:srgbClr val="4472C4"/></a:accent1>
    <a:accent2><a:srgbClr val="12345"/></a:accent2>
    <a:lt1><a:sysClr val="window"/></a:lt1>
    <a:dk1><a:sysClr val="windowText" lastClr="111111"/></a:dk1>
  </a:clrScheme></a:themeElements></a:theme>`),
);

test.each([
  ['a plain colour', '<a:srgbClr val="FF0000"/>', '#ff0000'],
  ['half of it', '<a:srgbClr val="FF0000"><a:alpha val="50000"/></a:srgbClr>', '#ff000080'],
  ['a colour of the theme', '<a:schemeClr val="accent1"/>', '#4472c4'],
  ['one that is darker', '<a:schemeClr val="accent1"><a:lumMod val="75000"/></a:schemeClr>', '#2f5597'],
  ['one that is paler', '<a:schemeClr val="accent1"><a:lumMod val="20000"/><a:lumOff val="80000"/></a:schemeClr>', '#dae3f3'],
  ['one that the theme writes wrongly', '<a:schemeClr val="accent2"/>', '#ed7d31'],
  ['the ground of the slide', '<a:schemeClr val="bg1"/>', '#ffffff'],
  ['its words', '<a:schemeClr val="tx1"/>', '#111111'],
  ['none for a name that nobody knows', '<a:schemeClr val="constructor"/>', null],
  ['a placeholder colour outside of a theme', '<a:schemeClr val="phClr"/>', null],
  ['a colour by its name', '<a:prstClr val="dkGray"/>', '#a9a9a9'],
  ['half the light, which looks brighter than half', '<a:scrgbClr r="50000" g="50000" b="50000"/>', '#bcbcbc'],
  ['a hue after a whole turn', '<a:hslClr hue="21600000" sat="100000" lum="50000"/>', '#ff0000'],
  ['a hue that was turned back', '<a:srgbClr val="FF0000"><a:hueOff val="-7200000"/></a:srgbClr>', '#0000ff'],
  ['a tint and a shade', '<a:srgbClr val="000000"><a:tint val="60000"/><a:shade val="50000"/></a:srgbClr>', '#333333'],
])('%s', (_what, color, expected) => {
  const fill = parseXml(`<a:solidFill>${color}</a:solidFill>`);
  expect(fillColor(fill, { theme, clrMap: DEFAULT_CLR_MAP })).toBe(expected);
});

// The third stop is empty and must stay out of the mean instead of counting as black: (0 + 1) / 2
// * 255 is 127.5, rounded to 128, which is `80`.
test.each([
  ['gradFill', '<a:gsLst><a:gs><a:srgbClr val="000000"/></a:gs><a:gs><a:srgbClr val="FFFFFF"/></a:gs><a:gs/></a:gsLst>', '#808080'],
  ['gradFill', '<a:gsLst><a:gs><a:prstClr val="unknown"/></a:gs></a:gsLst>', null],
  ['pattFill', '<a:bgClr><a:srgbClr val="000000"/></a:bgClr><a:fgClr><a:srgbClr val="FFFFFF"/></a:fgClr>', '#ffffff'],
  ['noFill', '', null],
])('an area with a %s has one colour', (name, inside, expected) => {
  expect(fillColor(parseXml(`<a:${name}>${inside}</a:${name}>`), { theme, clrMap: DEFAULT_CLR_MAP })).toBe(expected);
});

test('a dark slide turns the ground and the words of its theme around', () => {
  // Here `bg1` leads to `dk1`. Were the map not read, the default one would give white and the
  // test would fail.
  const clrMap = readClrMap(parseXml('<p:clrMap bg1="dk1" tx1="lt1"/>')) ?? DEFAULT_CLR_MAP;
  expect(fillColor(parseXml('<a:solidFill><a:schemeClr val="bg1"/></a:solidFill>'), { theme, clrMap })).toBe('#111111');
});
