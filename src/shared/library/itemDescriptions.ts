import type { MediaKind } from './mediaKinds.ts';
import type { ItemDraft, ItemPlan, ServiceItem } from './serviceItems.ts';
import type { Service } from './services.ts';

/** Somebody who edits a record on another computer. */
export interface LockHolder {
  name: string;
  device?: string;
}

/** What lists, history and automation say of an item, in the operator's language. */
export interface ItemDescription<Item extends ItemDraft = ServiceItem> {
  item: Item;
  title: string;
  subtitle: string;
  /** What it names is not in the library, or its file is not on the disk or cannot be shown. */
  missing: boolean;
  /** The missing file is on its way from the church's library. */
  downloading: boolean;
  slideCount: number;
  /** Of a file that is there. */
  mediaKind?: MediaKind;
  plan: ItemPlan;
  /** "09:05"; null unless its service has a start. */
  startsAt: string | null;
  lockedBy: LockHolder | null;
}

/** The open service as the studio shows it. */
export interface ServiceDetail extends Service {
  items: ItemDescription[];
}
