/*
 * Translates items of a service to rows of their table and back. `toRow` gives the common fields
 * columns of their own and puts whatever else the item has into `settings` as JSON; `toItem` joins
 * the two again. A field that gets a column has to be handled in both, or it is lost on the way.
 */
import { canonicalJson } from '../../../shared/library/canonicalJson.ts';
import { type ItemType, itemPlan, type ServiceItem } from '../../../shared/library/serviceItems.ts';

/** An item as its table holds it. */
export interface ItemRow {
  id: string;
  item_type: ItemType;
  ref_id: string | null;
  /** What has no column of its own. */
  settings: string;
  theme_id: string | null;
  /** Null in services that were saved before items had keys. */
  sort_key: string | null;
  duration_sec: number | null;
  notes: string;
  attachments: string;
  music_key: string | null;
  audio_ref: string | null;
  master_item_id: string | null;
  overridden: number;
}

export function toRow(item: ServiceItem, key: string): ItemRow {
  // What is not named here ends up in `settings`, so a new field of one item type is stored
  // without a change.
  const { id, type, themeId, durationSec, notes, attachments, musicKey, audioRef, masterItemId, overridden, ...rest } = item;
  const { refId, ...settings }: { refId?: string; advanceEverySec: number | null } = rest;
  return {
    id,
    item_type: type,
    ref_id: refId ?? null,
    settings: canonicalJson(settings),
    theme_id: themeId,
    sort_key: key,
    duration_sec: durationSec,
    notes,
    attachments: JSON.stringify(attachments),
    music_key: musicKey,
    audio_ref: audioRef && JSON.stringify(audioRef),
    master_item_id: masterItemId,
    overridden: Number(overridden),
  };
}

export function toItem(row: ItemRow): ServiceItem {
  // Settings may lack any of these, so they get defaults; an empty label is left out further down.
  const { advanceEverySec = null, label, overrides = {}, ...content } = JSON.parse(row.settings);
  const common = {
    id: row.id,
    themeId: row.theme_id,
    advanceEverySec,
    ...(typeof label === 'string' && label && { label }),
    ...itemPlan({
      durationSec: row.duration_sec,
      notes: row.notes,
      attachments: JSON.parse(row.attachments),
      musicKey: row.music_key,
      audioRef: row.audio_ref === null ? null : JSON.parse(row.audio_ref),
      masterItemId: row.master_item_id,
      overridden: row.overridden === 1,
    }),
  };
  // Items that refer to a record have a string here even if the column is null.
  const refId = row.ref_id ?? '';
  switch (row.item_type) {
    case 'song':
    case 'presentation':
      return { ...common, type: row.item_type, refId };
    case 'media':
      return { ...common, type: row.item_type, refId, overrides };
    default:
      // `common` comes after `content`, so a column wins over a setting of the same name.
      return { ...content, ...common, type: row.item_type };
  }
}
