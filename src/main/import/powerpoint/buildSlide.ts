import { mainT } from '../../../i18n/said.ts';
import { attr, boolAttr, child, children, path, type XmlNode } from '../xml.ts';
import { background } from './background.ts';
import { plainText } from './buildText.ts';
import { firstFill } from './fills.ts';
import { graphicFrame } from './frames.ts';
import { inherited } from './inherited.ts';
import { type LoadedPart, loadRelated, type MasterInfo, nonVisual, placeholderOf } from './loadPart.ts';
import { image, isAudio, takeVideo } from './pictures.ts';
import { IDENTITY, insideGroup, isRotated, type Transform } from './placing.ts';
import { type Fill, placed, shape } from './shapes.ts';
import type { DeckContext, DraftElement, DraftSlide, SlideContext } from './slideContext.ts';
import { readClrMap } from './theme.ts';

/** What a drawing may need of later versions of PowerPoint to be read here. */
const KNOWN_NAMESPACES: ReadonlySet<string> = new Set(['p14', 'p15', 'p16', 'p159', 'a14', 'a15', 'a16']);

/** The parts of a slide; `warn` is told what cannot be as in PowerPoint. */
export function buildSlide(
  deck: DeckContext,
  { slide, layout, master }: Pick<SlideContext, 'slide' | 'layout' | 'master'>,
  warn: (message: string) => void,
): DraftSlide {
  const clrMap = overriddenColors(slide) ?? overriddenColors(layout) ?? master.clrMap;
  const ctx: SlideContext = {
    deck,
    slide,
    layout,
    master,
    text: { color: { theme: master.theme, clrMap }, scale: deck.scale },
    videoMediaId: null,
    warn: (key) => warn(mainT()(key)),
  };
  if (boolAttr(slide.root, 'show') === false) ctx.warn('importMain.pptxHidden');
  const elements = drawnParts(slide, layout, master).flatMap((part) => walk(ctx, part, part.spTree, IDENTITY, null));
  return { elements, background: background(ctx), notes: notesOf(ctx), videoMediaId: ctx.videoMediaId };
}

const overriddenColors = (part: LoadedPart | null) => readClrMap(path(part?.root ?? null, 'p:clrMapOvr', 'a:overrideClrMapping'));

/** The lowest first. A slide or a layout may hide what lies behind it. */
function drawnParts(slide: LoadedPart, layout: LoadedPart | null, master: MasterInfo): LoadedPart[] {
  const hides = (part: LoadedPart | null) => boolAttr(part?.root ?? null, 'showMasterSp') === false;
  if (hides(slide)) return [slide];
  return [...(hides(layout) ? [] : [master.part]), ...(layout ? [layout] : []), slide];
}

function walk(ctx: SlideContext, part: LoadedPart, tree: XmlNode | null, transform: Transform, groupFill: Fill | null): DraftElement[] {
  return children(tree).flatMap((node): DraftElement[] => {
    // Those of a master and a layout only say how the slide's own look.
    if (part !== ctx.slide && placeholderOf(node)) return [];
    if (boolAttr(child(nonVisual(node), 'p:cNvPr'), 'hidden')) return [];
    switch (node.name) {
      case 'p:sp':
      case 'p:cxnSp':
        return shape(ctx, part, node, transform, groupFill);
      case 'p:pic':
        return picture(ctx, part, node, transform);
      case 'p:grpSp':
        return group(ctx, part, node, transform, groupFill);
      case 'p:graphicFrame':
        return graphicFrame(ctx, node, transform);
      case 'mc:AlternateContent':
        return walk(ctx, part, alternative(node), transform, groupFill);
      case 'p:contentPart':
        ctx.warn('importMain.pptxInk');
        return [];
      default:
        return [];
    }
  });
}

/** The same drawing is there for several versions of PowerPoint. */
function alternative(node: XmlNode): XmlNode | null {
  const known = children(node, 'mc:Choice').find((choice) =>
    (attr(choice, 'Requires') ?? '')
      .split(/\s+/)
      .filter((name) => name !== '')
      .every((name) => KNOWN_NAMESPACES.has(name)),
  );
  return known ?? child(node, 'mc:Fallback');
}

function group(ctx: SlideContext, part: LoadedPart, node: XmlNode, transform: Transform, outerFill: Fill | null): DraftElement[] {
  const properties = child(node, 'p:grpSpPr');
  const xfrm = child(properties, 'a:xfrm');
  if (isRotated(xfrm)) ctx.warn('importMain.pptxRotated');
  const fill = firstFill(properties);
  const groupFill = fill?.name === 'a:grpFill' ? outerFill : fill && { part, node: fill };
  return walk(ctx, part, node, insideGroup(xfrm, transform), groupFill);
}

function picture(ctx: SlideContext, part: LoadedPart, node: XmlNode, transform: Transform): DraftElement[] {
  const box = placed(ctx, inherited(ctx, part, node).sources, transform);
  if (!box) return [];
  const properties = child(nonVisual(node), 'p:nvPr');
  if (isAudio(properties)) {
    ctx.warn('importMain.pptxAudio');
    return [];
  }
  const fill = child(node, 'p:blipFill');
  return fill && !takeVideo(ctx, part, properties) ? image(ctx, part, fill, box) : [];
}

function notesOf({ deck, slide }: SlideContext): string {
  const notes = loadRelated(deck.pkg, slide.path, 'notesSlide');
  const body = notes?.placeholders.find(({ type }) => type === 'body');
  return plainText(child(body?.node ?? null, 'p:txBody'));
}
