import { attr, child, children, numAttr, path, type XmlNode } from '../xml.ts';

/** Colours, fonts and fills that the slides of a master name instead of having their own. */
export interface ThemeInfo {
  /** Six hex digits, by slot. */
  colors: ReadonlyMap<string, string>;
  majorFont: string;
  minorFont: string;
  fillStyles: XmlNode[];
  bgFillStyles: XmlNode[];
  /** In EMU. */
  lineWidths: number[];
}

/** Three quarters of a point. */
export const USUAL_LINE_EMU = 9525;

const DEFAULT_COLORS: readonly (readonly [string, string])[] = [
  ['dk1', '000000'],
  ['lt1', 'ffffff'],
  ['dk2', '44546a'],
  ['lt2', 'e7e6e6'],
  ['accent1', '4472c4'],
  ['accent2', 'ed7d31'],
  ['accent3', 'a5a5a5'],
  ['accent4', 'ffc000'],
  ['accent5', '5b9bd5'],
  ['accent6', '70ad47'],
  ['hlink', '0563c1'],
  ['folHlink', '954f72'],
];

/** Other names stand for the slot of the same name. */
export const DEFAULT_CLR_MAP: ReadonlyMap<string, string> = new Map([
  ['bg1', 'lt1'],
  ['tx1', 'dk1'],
  ['bg2', 'lt2'],
  ['tx2', 'dk2'],
]);

/** Without a theme part all is as in the theme that PowerPoint gives to fresh presentations. */
export function readTheme(root: XmlNode | null): ThemeInfo {
  const elements = child(root, 'a:themeElements');
  const fonts = child(elements, 'a:fontScheme');
  const styles = child(elements, 'a:fmtScheme');
  return {
    colors: new Map([...DEFAULT_COLORS, ...children(child(elements, 'a:clrScheme')).flatMap(readSlot)]),
    majorFont: attr(path(fonts, 'a:majorFont', 'a:latin'), 'typeface') || 'Calibri Light',
    minorFont: attr(path(fonts, 'a:minorFont', 'a:latin'), 'typeface') || 'Calibri',
    fillStyles: children(child(styles, 'a:fillStyleLst')),
    bgFillStyles: children(child(styles, 'a:bgFillStyleLst')),
    lineWidths: children(child(styles, 'a:lnStyleLst'), 'a:ln').map((line) => numAttr(line, 'w') ?? USUAL_LINE_EMU),
  };
}

function readSlot(slot: XmlNode): [string, string][] {
  const system = child(slot, 'a:sysClr');
  const color = attr(child(slot, 'a:srgbClr'), 'val') ?? (system && systemColor(system)) ?? '';
  return /^[\da-f]{6}$/i.test(color) ? [[slot.name.replace(/^a:/, ''), color.toLowerCase()]] : [];
}

/** What the computer of whoever made the slides showed, or the usual colours of windows and their texts. */
export const systemColor = (node: XmlNode): string => attr(node, 'lastClr') ?? (attr(node, 'val') === 'window' ? 'ffffff' : '000000');

/** Of a master, or of a slide that turns light and dark around; null when there is no such element. */
export const readClrMap = (node: XmlNode | null): ReadonlyMap<string, string> | null =>
  node && new Map([...DEFAULT_CLR_MAP, ...Object.entries(node.attrs)]);
