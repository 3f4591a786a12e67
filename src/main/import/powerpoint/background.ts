import type { Background } from '../../../shared/library/themes.ts';
import { attr, child, children, numAttr, path, type XmlNode } from '../xml.ts';
import { averageColor, type ColorContext, colorIn, fillColor, resolveColor } from './colors.ts';
import { firstFill } from './fills.ts';
import type { LoadedPart } from './loadPart.ts';
import { isRecoloured, isViewableImage, keep } from './pictures.ts';
import type { SlideContext } from './slideContext.ts';

/** What PowerPoint and other office programs show where a presentation says nothing; dark words would be lost on a theme. */
const PAPER: Background = { kind: 'color', color: '#ffffff' };

/** Of the slide, or else of its layout, or else of the master. */
export function background(ctx: SlideContext): Background {
  for (const part of [ctx.slide, ctx.layout, ctx.master.part]) {
    const found = part && partBackground(ctx, part);
    if (found) return found;
  }
  return PAPER;
}

function partBackground(ctx: SlideContext, part: LoadedPart): Background | null {
  const bg = path(part.root, 'p:cSld', 'p:bg');
  const own = firstFill(child(bg, 'p:bgPr'));
  if (own) return fillBackground(ctx, part.path, own, ctx.text.color);
  const ref = child(bg, 'p:bgRef');
  if (!ref) return null;

  const { theme, themePath } = ctx.master;
  const phClr = colorIn(ref, ctx.text.color);
  const idx = numAttr(ref, 'idx') ?? 0;
  const style = idx > 1000 ? theme.bgFillStyles[idx - 1001] : theme.fillStyles[idx - 1];
  const styled = style && themePath !== null && fillBackground(ctx, themePath, style, { ...ctx.text.color, phClr });
  return styled || (phClr ? { kind: 'color', color: phClr } : null);
}

/** `partPath` is where the fill stands: the part that names its picture. */
function fillBackground(ctx: SlideContext, partPath: string, fill: XmlNode, colors: ColorContext): Background | null {
  if (fill.name === 'a:blipFill') return pictureBackground(ctx, partPath, child(fill, 'a:blip'), colors);
  if (fill.name === 'a:gradFill' || fill.name === 'a:pattFill') ctx.warn('importMain.pptxGradientBackground');
  const color = fillColor(fill, colors);
  return color ? { kind: 'color', color } : null;
}

function pictureBackground(ctx: SlideContext, partPath: string, blip: XmlNode | null, colors: ColorContext): Background | null {
  const tint = averageColor(children(child(blip, 'a:duotone')).map((color) => resolveColor(color, colors)));
  if (tint) {
    ctx.warn('importMain.pptxTintedBackground');
    return { kind: 'color', color: tint };
  }
  const { pkg } = ctx.deck;
  const rel = pkg.rel(partPath, attr(blip, 'r:embed'));
  if (!rel || rel.external || !isViewableImage(rel.target) || pkg.sizeOf(rel.target) === null) {
    ctx.warn('importMain.pptxBackgroundPicture');
    return null;
  }
  const mediaId = keep(ctx, rel.target);
  if (!mediaId) return null;
  if (isRecoloured(blip)) ctx.warn('importMain.pptxRecoloured');
  return { kind: 'image', mediaId, fit: 'cover' };
}
