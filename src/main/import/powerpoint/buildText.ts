import { roundTo } from '../../../shared/library/cleaning.ts';
import type { Outline, Shadow, TextStyle } from '../../../shared/library/textStyles.ts';
import { boolAttr, child, children, numAttr, ownText, type XmlNode } from '../xml.ts';
import { type ColorContext, colorIn, fillColor } from './colors.ts';
import { numberLabel } from './numberLabel.ts';
import {
  type BodyProps,
  type Bullet,
  type ListStyle,
  levelOf,
  mergePara,
  mergeRun,
  type ParagraphProps,
  type RunProps,
  readListStyle,
  readPPr,
  readRPr,
} from './textProps.ts';
import type { ThemeInfo } from './theme.ts';

export interface TextContext {
  color: ColorContext;
  /** Pixels of the slide to one EMU. */
  scale: number;
}

/** A text has one style here. */
export interface BuiltText {
  text: string;
  style: TextStyle;
}

type RunStyle = Omit<TextStyle, 'autoFit' | 'align' | 'valign' | 'lineHeight'>;

interface Run {
  text: string;
  style: RunStyle;
}

/** Something that holds for so many letters. */
interface Weighed<Value> {
  value: Value;
  weight: number;
}

const EMU_PER_POINT = 12_700;
/** In hundredths of a point. */
const DEFAULT_SIZE = 1800;
/** For each level of a list; drawing keeps em spaces at the beginning of a line. */
const INDENT = '\u2003\u2003';
const SINGLE_SPACING = 1.2;
const TIGHTEST_SPACING = 0.5;

/**
 * The text of a shape, in the style that most of its letters have; null when nothing of it can be seen. `chain` are the list styles that it
 * inherits, the weakest first.
 */
export function buildText(
  txBody: XmlNode,
  chain: readonly ListStyle[],
  fontRef: RunProps,
  body: BodyProps,
  ctx: TextContext,
): BuiltText | null {
  const shapeStyle = { ...readPPr(null), run: fontRef };
  const own = readListStyle(child(txBody, 'a:lstStyle'));
  const fontScale = body.autofit === 'norm' ? (body.fontScale ?? 1) : 1;
  const prefixOf = listCounters();

  const paragraphs = children(txBody, 'a:p').map((p) => {
    const level = levelOf(p);
    const props = [...atLevel(chain, level), shapeStyle, ...atLevel([own], level), readPPr(child(p, 'a:pPr'))].reduce(mergePara);
    const runs = paragraphRuns(p, props.run, ctx, fontScale);
    const words = textOf(runs);
    const size = dominant(runs.map(({ text, style }) => ({ value: style.fontSize, weight: weight(text) })));
    return {
      runs,
      text: prefixOf(props.bullet, level, weight(words) > 0) + words,
      weight: weight(words),
      align: mapAlign(props.algn),
      lineHeight: lineHeight(props, size ?? pixels(DEFAULT_SIZE, ctx), ctx, body),
    };
  });

  const seen = paragraphs.filter((paragraph) => paragraph.weight > 0);
  const style = dominantStyle(seen.flatMap(({ runs }) => runs));
  if (!style) return null;
  return {
    text: paragraphs
      .map(({ text }) => text)
      .join('\n')
      .trimEnd(),
    style: {
      ...style,
      autoFit: body.autofit === 'norm',
      align: dominant(seen.map(({ align, weight }) => ({ value: align, weight }))) ?? 'left',
      valign: mapAnchor(body.anchor),
      lineHeight: dominant(seen.map(({ lineHeight, weight }) => ({ value: lineHeight, weight }))) ?? SINGLE_SPACING,
    },
  };
}

/** The cells of a table, a line for each row. */
export function buildTableText(tbl: XmlNode, chain: readonly ListStyle[], ctx: TextContext): BuiltText | null {
  const seen: Run[] = [];
  const cellText = (cell: XmlNode) =>
    children(child(cell, 'a:txBody'), 'a:p')
      .map((p) => {
        const props = [readPPr(null), ...atLevel(chain, levelOf(p)), readPPr(child(p, 'a:pPr'))].reduce(mergePara);
        const runs = paragraphRuns(p, props.run, ctx, 1);
        seen.push(...runs);
        return textOf(runs).replaceAll('\n', ' ').trim();
      })
      .filter((text) => text !== '')
      .join(' ');

  const rows = children(tbl, 'a:tr')
    .map((row) => children(row, 'a:tc').filter(isOwnCell).map(cellText))
    .filter((cells) => cells.some((text) => text !== ''));
  const style = dominantStyle(seen);
  if (!style) return null;
  const text = rows.map((cells) => cells.join(' | ')).join('\n');
  return { text, style: { ...style, autoFit: true, align: 'left', valign: 'top', lineHeight: SINGLE_SPACING } };
}

/** Not covered by a neighbour that reaches over it. */
const isOwnCell = (cell: XmlNode): boolean => !boolAttr(cell, 'hMerge') && !boolAttr(cell, 'vMerge');

/** The words alone, as speaker notes are kept. */
export const plainText = (txBody: XmlNode | null): string =>
  children(txBody, 'a:p')
    .map((p) => textOf(rawRuns(p)))
    .join('\n')
    .trimEnd();

const atLevel = (styles: readonly ListStyle[], level: number): ParagraphProps[] => styles.flatMap((style) => style[level] ?? []);

const textOf = (runs: readonly { text: string }[]): string => runs.map(({ text }) => text).join('');

/** Texts, fields with what they showed last, and line breaks. */
const rawRuns = (p: XmlNode): { node: XmlNode; text: string }[] =>
  children(p)
    .map((node) => ({ node, text: node.name === 'a:br' ? '\n' : RUNS.has(node.name) ? ownText(child(node, 'a:t')) : '' }))
    .filter(({ text }) => text !== '');

const RUNS: ReadonlySet<string> = new Set(['a:r', 'a:fld']);

const paragraphRuns = (p: XmlNode, base: RunProps, ctx: TextContext, fontScale: number): Run[] =>
  rawRuns(p).map(({ node, text }) => ({ text, style: resolveRun(mergeRun(base, readRPr(child(node, 'a:rPr'))), ctx, fontScale) }));

function resolveRun(props: RunProps, ctx: TextContext, fontScale: number): RunStyle {
  return {
    fontFamily: resolveFont(props.font, ctx.color.theme),
    fontSize: roundTo(pixels((props.sz ?? DEFAULT_SIZE) * fontScale, ctx), 1),
    color: fillColor(props.fill, ctx.color) ?? '#000000',
    bold: props.b ?? false,
    italic: props.i ?? false,
    underline: props.u ?? false,
    uppercase: props.cap ?? false,
    shadow: props.shadow === 'none' ? null : readShadow(props.shadow, ctx),
    outline: readOutline(props.outline, ctx),
  };
}

/** From hundredths of a point. */
const pixels = (size: number, { scale }: TextContext): number => (size / 100) * EMU_PER_POINT * scale;

function resolveFont(font: string | null, { majorFont, minorFont }: ThemeInfo): string {
  if (font === null || font.startsWith('+mn-')) return minorFont;
  return font.startsWith('+mj-') ? majorFont : font;
}

function readShadow(node: XmlNode | null, { color: colors, scale }: TextContext): Shadow | null {
  const color = colorIn(node, colors);
  if (!color) return null;
  const distance = (numAttr(node, 'dist') ?? 0) * scale;
  const direction = (((numAttr(node, 'dir') ?? 0) / 60_000) * Math.PI) / 180;
  return {
    color,
    blur: roundTo((numAttr(node, 'blurRad') ?? 0) * scale, 1),
    offsetX: roundTo(distance * Math.cos(direction), 1),
    offsetY: roundTo(distance * Math.sin(direction), 1),
  };
}

function readOutline(line: XmlNode | null, { color: colors, scale }: TextContext): Outline | null {
  const color = fillColor(child(line, 'a:solidFill') ?? child(line, 'a:gradFill'), colors);
  if (!color || child(line, 'a:noFill')) return null;
  return { color, width: Math.max(0.5, roundTo((numAttr(line, 'w') ?? EMU_PER_POINT) * scale, 1)) };
}

function lineHeight({ lnSpcPct, lnSpcPts }: ParagraphProps, sizePx: number, ctx: TextContext, body: BodyProps): number {
  const spacing = lnSpcPts !== null && sizePx > 0 ? pixels(lnSpcPts, ctx) / sizePx : SINGLE_SPACING * (lnSpcPct ?? 1);
  const shrunk = body.autofit === 'norm' ? spacing * (1 - (body.lnSpcReduction ?? 0)) : spacing;
  return roundTo(Math.max(TIGHTEST_SPACING, shrunk), 2);
}

/** Tells how the paragraphs of one text begin, one after the other; an empty one has no number and leaves the next one its own. */
function listCounters(): (bullet: Bullet | null, level: number, seen: boolean) => string {
  const counters: (number | undefined)[] = [];
  return (bullet, level, seen) => {
    counters.length = Math.min(counters.length, level + 1);
    if (!seen) return '';
    const indent = INDENT.repeat(level);
    if (bullet?.kind !== 'num') {
      counters[level] = undefined;
      return indent + (bullet?.kind === 'char' ? '• ' : '');
    }
    const last = counters[level];
    const number = last === undefined ? bullet.startAt : last + 1;
    counters[level] = number;
    return `${indent}${numberLabel(bullet.scheme, number)} `;
  };
}

const dominantStyle = (runs: readonly Run[]): RunStyle | null =>
  dominant(runs.map(({ text, style }) => ({ value: style, weight: weight(text) })).filter((run) => run.weight > 0));

/** The value that holds for the most letters, the first of several; null when there is none. */
function dominant<Value>(items: readonly Weighed<Value>[]): Value | null {
  const totals = new Map<string, Weighed<Value>>();
  for (const { value, weight } of items) {
    const key = JSON.stringify(value);
    totals.set(key, { value: totals.get(key)?.value ?? value, weight: (totals.get(key)?.weight ?? 0) + weight });
  }
  return (
    [...totals.values()].reduce<Weighed<Value> | null>((best, item) => (best && best.weight >= item.weight ? best : item), null)?.value ??
    null
  );
}

/** How many letters can be seen. */
const weight = (text: string): number => text.replace(/\s+/g, '').length;

function mapAlign(algn: string | null): TextStyle['align'] {
  if (algn === 'ctr' || algn === 'dist') return 'center';
  return algn === 'r' ? 'right' : 'left';
}

function mapAnchor(anchor: string | null): TextStyle['valign'] {
  if (anchor === 'ctr') return 'middle';
  return anchor === 'b' ? 'bottom' : 'top';
}
