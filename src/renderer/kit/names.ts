/*
 * Maps the kind or type of a library item to what the interface shows for it: a translation key or
 * the name of an icon.
 */
import type { PlainKey } from '../../i18n/keys.ts';
import type { ItemDescription } from '../../shared/library/itemDescriptions.ts';
import type { MediaKind } from '../../shared/library/mediaKinds.ts';
import type { ItemDraft } from '../../shared/library/serviceItems.ts';
import type { IconName } from './look/Icon.tsx';

export const KIND_WORDS: Readonly<Record<MediaKind, PlainKey>> = {
  image: 'mediaPane.kindImage',
  video: 'mediaPane.kindVideo',
  audio: 'mediaPane.kindAudio',
};

/** The sign of an item, in the service and wherever else it is listed. */
export function iconFor({ item, mediaKind }: { item: Pick<ItemDraft, 'type'> } & Pick<ItemDescription, 'mediaKind'>): IconName {
  // A known media kind is itself the name of an icon; without one the item gets the sign of a
  // picture.
  if (item.type === 'media') return mediaKind ?? 'image';
  // Only a quotation needs another name here, since the remaining types are icon names as they
  // stand.
  return item.type === 'quotation' ? 'message' : item.type;
}
