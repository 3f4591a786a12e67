import { roundTo } from '../../../shared/library/cleaning.ts';
import type { TemplateBox } from '../../../shared/library/templates.ts';
import { attr, child, children, numAttr, path, type XmlNode } from '../xml.ts';
import { type BuiltText, buildText } from './buildText.ts';
import { colorIn, fillColor } from './colors.ts';
import { firstFill } from './fills.ts';
import { type Inherited, inherited, type Source, strongest } from './inherited.ts';
import type { LoadedPart } from './loadPart.ts';
import { image } from './pictures.ts';
import { isRotated, place, roundBox, type Transform } from './placing.ts';
import type { DraftElement, SlideContext } from './slideContext.ts';
import { type BodyProps, type ListStyle, mergeBody, readBodyPr, readFontRef, readListStyle } from './textProps.ts';
import { USUAL_LINE_EMU } from './theme.ts';

/** A fill and the part that names its picture. */
export interface Fill {
  part: LoadedPart;
  node: XmlNode;
}

interface ShapeText extends BuiltText {
  body: BodyProps;
}

/** In EMU, between a shape and its text. */
const [DEFAULT_INSET_X, DEFAULT_INSET_Y] = [91_440, 45_720];
/** Of the smaller side, in 100,000ths. */
const USUAL_RADIUS = 16_667;
const THINNEST_LINE = 0.5;

const KINDS: ReadonlyMap<string, 'rect' | 'ellipse' | 'line'> = new Map([
  ['rect', 'rect'],
  ['roundRect', 'rect'],
  ['flowChartProcess', 'rect'],
  ['flowChartAlternateProcess', 'rect'],
  ['ellipse', 'ellipse'],
  ['flowChartConnector', 'ellipse'],
  ['line', 'line'],
  ['straightConnector1', 'line'],
]);

/** Where a shape or a picture stands on the slide; null when nowhere. */
export function placed(ctx: SlideContext, sources: readonly Source[], transform: Transform): TemplateBox | null {
  const xfrm = strongest(sources, ({ node }) => path(node, 'p:spPr', 'a:xfrm'));
  const box = place(xfrm, transform, ctx.deck);
  if (box && isRotated(xfrm)) ctx.warn('importMain.pptxRotated');
  return box;
}

/** The picture that fills a shape, the shape itself and its text, as far as there are such. */
export function shape(ctx: SlideContext, part: LoadedPart, node: XmlNode, transform: Transform, groupFill: Fill | null): DraftElement[] {
  const looks = inherited(ctx, part, node);
  const box = placed(ctx, looks.sources, transform);
  if (!box) return [];

  const fill = fillOf(looks.sources, groupFill);
  const pictures = fill?.node.name === 'a:blipFill' ? image(ctx, fill.part, fill.node, box) : [];
  if (fill?.node.name === 'a:gradFill' || fill?.node.name === 'a:pattFill') ctx.warn('importMain.pptxGradientFill');
  const color = fill ? fillColor(fill.node, ctx.text.color) : styleColor(ctx, node, 'a:fillRef');
  const built = textOf(ctx, node, looks);
  return [
    ...pictures,
    ...outlined(ctx, node, looks.sources, box, color, transform),
    ...(built ? [{ type: 'text' as const, box: textBox(box, built, transform, ctx), text: built.text, style: built.style }] : []),
  ];
}

/** Null when no fill is named: then the style of the shape has one. */
function fillOf(sources: readonly Source[], groupFill: Fill | null): Fill | null {
  const fill = strongest(sources, ({ part, node }) => {
    const own = firstFill(child(node, 'p:spPr'));
    return own && { part, node: own };
  });
  return (fill?.node.name === 'a:grpFill' && groupFill) || fill;
}

/** What a reference of the shape's style to the theme gives, if it has one. */
function styleColor(ctx: SlideContext, node: XmlNode, reference: 'a:fillRef' | 'a:lnRef'): string | null {
  const ref = path(node, 'p:style', reference);
  return (numAttr(ref, 'idx') ?? 0) > 0 ? colorIn(ref, ctx.text.color) : null;
}

function outlined(
  ctx: SlideContext,
  node: XmlNode,
  sources: readonly Source[],
  box: TemplateBox,
  color: string | null,
  transform: Transform,
): DraftElement[] {
  const geometry = strongest(sources, (source) => {
    const properties = child(source.node, 'p:spPr');
    return child(properties, 'a:prstGeom') ?? child(properties, 'a:custGeom');
  });
  const preset = geometry?.name === 'a:custGeom' ? 'custom' : (attr(geometry, 'prst') ?? 'rect');
  const kind = KINDS.get(preset);
  const fill = kind === 'line' || node.name === 'p:cxnSp' ? null : color;
  const line = stroke(ctx, node, sources, transform);
  if (!fill && !line) return [];
  if (!kind) {
    ctx.warn('importMain.pptxShapes');
    return [];
  }
  const radius = preset === 'roundRect' ? roundTo((Math.min(box.w, box.h) * roundness(geometry)) / 100_000, 2) : 0;
  return [{ type: 'shape', box, shape: kind, fill, stroke: line?.color ?? null, strokeWidth: line?.width ?? 0, radius }];
}

/** How round the corners are made with the yellow handle. */
function roundness(geometry: XmlNode | null): number {
  const handle = children(child(geometry, 'a:avLst'), 'a:gd').find((guide) => ['adj', 'adj1'].includes(attr(guide, 'name') ?? ''));
  const [, value] = /^val (-?\d+)$/.exec(attr(handle ?? null, 'fmla') ?? '') ?? [];
  return value === undefined ? USUAL_RADIUS : Number(value);
}

function stroke(
  ctx: SlideContext,
  node: XmlNode,
  sources: readonly Source[],
  { sx, sy }: Transform,
): { color: string; width: number } | null {
  const line = strongest(sources, (source) => path(source.node, 'p:spPr', 'a:ln'));
  const fill = firstFill(line);
  if (fill?.name === 'a:noFill') return null;
  const color = fill ? fillColor(fill, ctx.text.color) : styleColor(ctx, node, 'a:lnRef');
  if (!color) return null;
  const styled = ctx.master.theme.lineWidths[(numAttr(path(node, 'p:style', 'a:lnRef'), 'idx') ?? 0) - 1];
  const width = (numAttr(line, 'w') ?? styled ?? USUAL_LINE_EMU) * Math.min(sx, sy) * ctx.deck.scale;
  return { color, width: roundTo(Math.max(THINNEST_LINE, width), 2) };
}

function textOf(ctx: SlideContext, node: XmlNode, { sources, family }: Inherited): ShapeText | null {
  const txBody = child(node, 'p:txBody');
  if (!txBody) return null;
  const body = sources.map((source) => readBodyPr(path(source.node, 'p:txBody', 'a:bodyPr'))).reduce(mergeBody);
  const chain =
    family === null
      ? [ctx.deck.defaultTextStyle]
      : [masterStyle(ctx, family), ...sources.slice(0, -1).map((source) => readListStyle(path(source.node, 'p:txBody', 'a:lstStyle')))];
  const built = buildText(txBody, chain, readFontRef(child(node, 'p:style')), body, ctx.text);
  return built && { ...built, body };
}

function masterStyle({ master: { styles } }: SlideContext, family: string): ListStyle {
  if (family === 'title') return styles.title;
  return family === 'body' ? styles.body : styles.other;
}

/** The shape without its insets; the whole shape when they leave no room. */
function textBox(shape: TemplateBox, { body, style }: ShapeText, { sx, sy }: Transform, { deck: { scale } }: SlideContext): TemplateBox {
  const across = (inset: number | null) => (inset ?? DEFAULT_INSET_X) * sx * scale;
  const down = (inset: number | null) => (inset ?? DEFAULT_INSET_Y) * sy * scale;
  const [left, top] = [across(body.lIns), down(body.tIns)];
  const [w, h] = [shape.w - left - across(body.rIns), shape.h - top - down(body.bIns)];
  const box = w > 1 && h > 1 ? roundBox({ x: shape.x + left, y: shape.y + top, w, h }) : shape;
  return body.wrap === 'none' ? widened(box, style.align) : box;
}

/**
 * As far as the slide has room, so that lines stay whole. A box that somebody only clicked and typed into is just as wide as its words, and
 * the least difference between two fonts would break them.
 */
function widened({ x, y, w, h }: TemplateBox, align: BuiltText['style']['align']): TemplateBox {
  const [before, after] = [Math.max(0, x), Math.max(0, 1920 - x - w)];
  const both = Math.min(before, after);
  const left = { left: 0, center: both, right: before }[align];
  const right = { left: after, center: both, right: 0 }[align];
  return roundBox({ x: x - left, y, w: w + left + right, h });
}
