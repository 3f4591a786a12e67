export const ITEM_TYPES = [
  'song',
  'presentation',
  'media',
  'scripture',
  'web',
  'quotation',
  'announcement',
  'countdown',
  'lowerThird',
  'header',
] as const;
export type ItemType = (typeof ITEM_TYPES)[number];

/** A link; files that were uploaded have a key as well. */
export interface Attachment {
  key: string;
  url: string;
  name: string;
  /** Bytes. */
  size: number;
}

/** What is planned for an item, beside what it shows. */
export interface ItemPlan {
  durationSec: number | null;
  notes: string;
  attachments: Attachment[];
  /** The key that the band plays in. */
  musicKey: string | null;
  /** The recording that the band learns from. */
  audioRef: { url: string; name: string } | null;
  /** The item of the master service that this one was copied from. */
  masterItemId: string | null;
  /** The copy was changed at its campus. */
  overridden: boolean;
}

export const itemPlan = (item: Partial<ItemPlan>): ItemPlan => ({
  durationSec: item.durationSec ?? null,
  notes: item.notes ?? '',
  attachments: item.attachments ?? [],
  musicKey: item.musicKey ?? null,
  audioRef: item.audioRef ?? null,
  masterItemId: item.masterItemId ?? null,
  overridden: item.overridden ?? false,
});
