import { cleanWhole } from '../../../shared/library/cleaning.ts';
import { attr, boolAttr, child, children, numAttr, type XmlNode } from '../xml.ts';

/** Null is what the file leaves open, so that an inherited value holds. */
export interface RunProps {
  /** In hundredths of a point. */
  sz: number | null;
  b: boolean | null;
  i: boolean | null;
  u: boolean | null;
  /** All in capitals. */
  cap: boolean | null;
  fill: XmlNode | null;
  /** A typeface, or one of the theme's: `+mj-lt`. */
  font: string | null;
  outline: XmlNode | null;
  /** `none` takes an inherited shadow away. */
  shadow: XmlNode | 'none' | null;
}

export type Bullet = { kind: 'none' | 'char' } | { kind: 'num'; scheme: string; startAt: number };

export interface ParagraphProps {
  run: RunProps;
  algn: string | null;
  bullet: Bullet | null;
  /** Of the single spacing, or in hundredths of a point: one replaces the other. */
  lnSpcPct: number | null;
  lnSpcPts: number | null;
}

export interface BodyProps {
  anchor: string | null;
  /** `none` lets the lines run out of the shape. */
  wrap: string | null;
  /** In EMU, like the other three. */
  lIns: number | null;
  tIns: number | null;
  rIns: number | null;
  bIns: number | null;
  /** `norm` shrinks the text, `shape` lets its box grow. */
  autofit: 'norm' | 'shape' | 'none' | null;
  /** How far PowerPoint has shrunk the letters and the spacing; with `norm` only. */
  fontScale: number | null;
  lnSpcReduction: number | null;
}

/** The properties of the nine levels of a list. */
export type ListStyle = readonly ParagraphProps[];

const LEVELS = 9;
/** The most that PowerPoint itself counts from. */
const HIGHEST_START = 32_767;
const TEXT_FILLS: ReadonlySet<string> = new Set(['a:solidFill', 'a:gradFill', 'a:noFill', 'a:pattFill']);

export function readRPr(node: XmlNode | null): RunProps {
  const [size, underline, capitals] = [numAttr(node, 'sz'), attr(node, 'u'), attr(node, 'cap')];
  const effects = child(node, 'a:effectLst');
  return {
    sz: size !== null && size > 0 ? size : null,
    b: boolAttr(node, 'b'),
    i: boolAttr(node, 'i'),
    u: underline === null ? null : underline !== 'none',
    cap: capitals === null ? null : capitals === 'all',
    fill: children(node).findLast(({ name }) => TEXT_FILLS.has(name)) ?? null,
    font: attr(child(node, 'a:latin'), 'typeface') || null,
    outline: child(node, 'a:ln'),
    shadow: effects && (child(effects, 'a:outerShdw') ?? 'none'),
  };
}

/** What the style of a shape says of its text. */
export function readFontRef(style: XmlNode | null): RunProps {
  const ref = child(style, 'a:fontRef');
  const font = { major: '+mj-lt', minor: '+mn-lt' }[attr(ref, 'idx') ?? ''] ?? null;
  return { ...readRPr(null), font, fill: children(ref).length > 0 ? ref : null };
}

export function readPPr(node: XmlNode | null): ParagraphProps {
  const spacing = child(node, 'a:lnSpc');
  const percent = numAttr(child(spacing, 'a:spcPct'), 'val');
  return {
    run: readRPr(child(node, 'a:defRPr')),
    algn: attr(node, 'algn'),
    bullet: readBullet(node),
    lnSpcPct: percent === null ? null : percent / 100_000,
    lnSpcPts: numAttr(child(spacing, 'a:spcPts'), 'val'),
  };
}

function readBullet(node: XmlNode | null): Bullet | null {
  const numbered = child(node, 'a:buAutoNum');
  if (numbered) {
    const startAt = cleanWhole(numAttr(numbered, 'startAt'), 1, HIGHEST_START, 1);
    return { kind: 'num', scheme: attr(numbered, 'type') ?? 'arabicPeriod', startAt };
  }
  if (child(node, 'a:buChar') ?? child(node, 'a:buBlip')) return { kind: 'char' };
  return child(node, 'a:buNone') && { kind: 'none' };
}

export function readListStyle(node: XmlNode | null): ListStyle {
  const base = readPPr(child(node, 'a:defPPr'));
  return Array.from({ length: LEVELS }, (_, level) => mergePara(base, readPPr(child(node, `a:lvl${level + 1}pPr`))));
}

export const levelOf = (paragraph: XmlNode): number => cleanWhole(numAttr(child(paragraph, 'a:pPr'), 'lvl'), 0, LEVELS - 1, 0);

export function readBodyPr(node: XmlNode | null): BodyProps {
  const shrunk = child(node, 'a:normAutofit');
  return {
    anchor: attr(node, 'anchor'),
    wrap: attr(node, 'wrap'),
    lIns: numAttr(node, 'lIns'),
    tIns: numAttr(node, 'tIns'),
    rIns: numAttr(node, 'rIns'),
    bIns: numAttr(node, 'bIns'),
    autofit: shrunk ? 'norm' : child(node, 'a:spAutoFit') ? 'shape' : child(node, 'a:noAutofit') && 'none',
    fontScale: shrunk && (numAttr(shrunk, 'fontScale') ?? 100_000) / 100_000,
    lnSpcReduction: shrunk && (numAttr(shrunk, 'lnSpcReduction') ?? 0) / 100_000,
  };
}

export const mergeRun = (base: RunProps, over: RunProps): RunProps => merged(base, over);

export function mergePara(base: ParagraphProps, over: ParagraphProps): ParagraphProps {
  const { lnSpcPct, lnSpcPts } = over.lnSpcPct === null && over.lnSpcPts === null ? base : over;
  return { ...merged(base, over), run: mergeRun(base.run, over.run), lnSpcPct, lnSpcPts };
}

export function mergeBody(base: BodyProps, over: BodyProps): BodyProps {
  const both = merged(base, over);
  return both.autofit === 'norm' ? both : { ...both, fontScale: null, lnSpcReduction: null };
}

/** The inherited values, with those laid over them that are set. */
function merged<Props extends object>(base: Props, over: Props): Props {
  const both = { ...base };
  for (const name in over) if (over[name] !== null) both[name] = over[name];
  return both;
}
