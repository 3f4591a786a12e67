/*
 * Decides which pictures and films of a slide can be taken over and registers them in the deck's
 * media store. `image` and `takeVideo` both resolve a relationship id against the part that names
 * it, turn away what is external or not in the file, and get a key from `keep` for the rest.
 * Losses are reported through `ctx.warn`, and `ctx.videoMediaId` holds the one film a slide can
 * have.
 */
import type { TemplateBox } from '../../../shared/library/templates.ts';
import { attr, child, children, find, numAttr, type XmlNode } from '../xml.ts';
import type { LoadedPart } from './loadPart.ts';
import type { DraftElement, SlideContext } from './slideContext.ts';

const UNVIEWABLE: ReadonlySet<string> = new Set(['emf', 'wmf', 'tif', 'tiff', 'wdp', 'jxr', 'pict']);
const RECOLOUR = ['a:duotone', 'a:clrChange', 'a:grayscl', 'a:biLevel', 'a:clrRepl'];
const AUDIO = ['a:audioFile', 'a:wavAudioFile', 'a:audioCd'];

export const isViewableImage = (partPath: string): boolean => !UNVIEWABLE.has(partPath.slice(partPath.lastIndexOf('.') + 1).toLowerCase());

export const isRecoloured = (blip: XmlNode | null): boolean => RECOLOUR.some((name) => find(blip, name));

/** The key of a picture or film that is in the file; null when it is too large. */
export function keep(ctx: SlideContext, path: string): string | null {
  const key = ctx.deck.media.add(path);
  if (!key) ctx.warn('importMain.pptxMediaTooLarge');
  return key;
}

/** A picture that fills `box`; `fill` stands in `part`. */
export function image(ctx: SlideContext, part: Pick<LoadedPart, 'path'>, fill: XmlNode, box: TemplateBox): DraftElement[] {
  const { pkg } = ctx.deck;
  const blip = child(fill, 'a:blip');
  const [embedded, linked] = [attr(blip, 'r:embed'), attr(blip, 'r:link')];
  const rel = pkg.rel(part.path, embedded || linked);
  // The linked id serves only to choose the warning: without an embedded picture nothing is shown,
  // and a fill that names neither is dropped silently.
  if (!rel || rel.external || !embedded) {
    if (rel?.external || linked) ctx.warn('importMain.pptxLinkedPicture');
    return [];
  }
  if (!isViewableImage(rel.target)) {
    ctx.warn('importMain.pptxPictureFormat');
    return [];
  }
  if (pkg.sizeOf(rel.target) === null) {
    ctx.warn('importMain.pptxPictureMissing');
    return [];
  }
  const mediaId = keep(ctx, rel.target);
  if (!mediaId) return [];
  if (isRecoloured(blip)) ctx.warn('importMain.pptxRecoloured');
  // A side that is absent or 0 does not count as cropped. The crop itself is not applied, only
  // reported.
  if (['l', 't', 'r', 'b'].some((side) => numAttr(child(fill, 'a:srcRect'), side))) ctx.warn('importMain.pptxCropped');
  return [{ type: 'image', box, mediaId, fit: 'cover' }];
}

/** Of what is said of a picture: it is the sign of a sound, and nothing to be seen. */
export const isAudio = (properties: XmlNode | null): boolean => AUDIO.some((name) => child(properties, name));

/** Whether the picture is that of a film that plays instead of it. */
export function takeVideo(ctx: SlideContext, part: LoadedPart, properties: XmlNode | null): boolean {
  const { pkg, keepVideo } = ctx.deck;
  const film = child(properties, 'a:videoFile') ?? child(properties, 'a:quickTimeFile');
  const [source = null] = children(child(properties, 'p:extLst'), 'p:ext').flatMap((ext) => child(ext, 'p14:media') ?? []);
  if (!film && !source) return false;

  // The embedded `p14:media` comes first and the older film element after it; `||` also passes
  // over empty ids.
  const id = attr(source, 'r:embed') || attr(source, 'r:link') || attr(film, 'r:link') || attr(film, 'r:embed');
  const rel = pkg.rel(part.path, id);
  if (!rel || rel.external || pkg.sizeOf(rel.target) === null) {
    ctx.warn('importMain.pptxLinkedVideo');
    return false;
  }
  if (!keepVideo) {
    ctx.warn('importMain.pptxEmbeddedVideo');
    return false;
  }
  if (ctx.videoMediaId) {
    ctx.warn('importMain.pptxFirstVideo');
    return true;
  }
  // A film that is too large leaves this null, so a later film of the slide can still take the
  // place.
  ctx.videoMediaId = keep(ctx, rel.target);
  return ctx.videoMediaId !== null;
}
