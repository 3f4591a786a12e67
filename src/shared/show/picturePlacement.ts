import { canonicalJson } from '../library/canonicalJson.ts';
import { isRecord } from '../library/cleaning.ts';
import type { MediaSettings } from '../library/media.ts';
import type { ItemDraft } from '../library/serviceItems.ts';
import { normaliseOutputTransforms, normaliseTransform } from '../outputs/pictureTransforms.ts';

/** Where a picture lies, for all outputs and for some by themselves. */
export type PicturePlacement = Pick<MediaSettings, 'transform' | 'outputTransforms'>;

/** Null where none is given. */
export const cleanPicturePlacement = (value: unknown): PicturePlacement | null =>
  isRecord(value)
    ? { transform: normaliseTransform(value.transform), outputTransforms: normaliseOutputTransforms(value.outputTransforms) }
    : null;

export const withPlacement = (item: ItemDraft, placement: PicturePlacement | null): ItemDraft =>
  item.type === 'media' && placement ? { ...item, overrides: { ...item.overrides, ...placement } } : item;

/** The same picture of the library is the same draft each time that it is shown. Empty for what is no media item. */
export const pictureIdOf = (item: ItemDraft, serviceItemId: string | null = null): string =>
  serviceItemId ?? (item.type === 'media' ? `draft:${item.refId}` : '');

/** Whatever the order of their fields. */
export const samePlacement = (one: PicturePlacement, other: PicturePlacement): boolean => canonicalJson(one) === canonicalJson(other);
