import type { ItemDraft, ServiceItem } from '../../shared/library/serviceItems.ts';
import type { ServicePatch } from '../../shared/library/services.ts';

/** Items are those of the open service. An `index` is a row of it, from 0; without one, new items go last. */
export interface ServiceCalls {
  'services.open'(id: string): void;
  /** Opens it and answers its id. */
  'services.create'(title: string): string;
  'services.rename'(id: string, title: string): void;
  'services.update'(id: string, patch: ServicePatch): void;
  'services.remove'(id: string): void;
  /** Answers the item's id. */
  'services.addItem'(item: ItemDraft, index?: number | null): string;
  /** All or none; at most 500. */
  'services.addItems'(items: ItemDraft[], index?: number | null): string[];
  /** Answers the copies' ids. Without an index they stand behind the last item that is copied. */
  'services.duplicateItems'(ids: string[], index?: number | null): string[];
  /** `toIndex` counts the other items only. */
  'services.moveItem'(id: string, toIndex: number): void;
  /** Together, to the gap before the row that is at `toIndex` now. */
  'services.moveItems'(ids: string[], toIndex: number): void;
  'services.updateItem'(item: ServiceItem): void;
  /** In whatever service it is. Null: the song's own key. */
  'services.setMusicKey'(itemId: string, key: string | null): void;
  'services.removeItem'(id: string): void;
  'services.removeItems'(ids: string[]): void;
}
