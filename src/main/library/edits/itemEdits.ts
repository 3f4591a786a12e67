import { randomUUID } from 'node:crypto';
import { isDeepStrictEqual } from 'node:util';
import { failure, later } from '../../../i18n/said.ts';
import { moveBlock } from '../../../shared/library/moveBlock.ts';
import type { ItemDraft, ItemPlan, ServiceItem } from '../../../shared/library/serviceItems.ts';
import type { ServicesRepo } from '../records/ServicesRepo.ts';
import type { History } from './History.ts';

export interface ItemEditsNeeds {
  history: History;
  services: ServicesRepo;
}

type Label = () => string;
type NewItem = ItemDraft & ItemPlan;

/** The items of any stored service. An index beyond the list is its end; `title` is what the label calls the item. */
export const itemEdits = ({ history, services }: ItemEditsNeeds) => {
  /** `ids` are those of the items that the edit adds, removes, changes or moves. */
  const change = (serviceId: string, ids: readonly string[], edit: (items: ServiceItem[]) => ServiceItem[], label: Label): void => {
    const before = services.items(serviceId);
    const after = edit(before);
    if (isDeepStrictEqual(after, before)) return;
    const write = (wanted: readonly ServiceItem[]) => () => {
      if (!services.get(serviceId)) throw failure('errors.serviceGone');
      services.setItems(serviceId, withItems(services.items(serviceId), ids, wanted));
    };
    history.perform({ label, apply: write(after), revert: write(before) });
  };

  /** Answers their ids, which are fresh. Without an index they go last. */
  const addItems = (serviceId: string, drafts: readonly NewItem[], label: Label, index: number | null): string[] => {
    const added = drafts.map((draft): ServiceItem => ({ ...draft, id: randomUUID() }));
    const ids = added.map(({ id }) => id);
    change(serviceId, ids, (items) => inserted(items, added, index ?? items.length), label);
    return ids;
  };

  /** Called "change …" unless a label says more. */
  const updateItem = (serviceId: string, item: ServiceItem, title: string, label?: Label): void => {
    const replace = (items: ServiceItem[]) => {
      const place = items.findIndex(({ id }) => id === item.id);
      if (place < 0) throw failure('errors.itemGone');
      return items.with(place, item);
    };
    change(serviceId, [item.id], replace, label ?? later('history.change', { name: title }));
  };

  /** What they show stays in the library. */
  const removeItems = (serviceId: string, ids: readonly string[], label: Label): void =>
    change(serviceId, ids, (items) => items.filter(({ id }) => !ids.includes(id)), label);

  return {
    addItem(serviceId: string, item: NewItem, index: number | null, title: string): string {
      const [id = ''] = addItems(serviceId, [item], later('history.add', { name: title }), index);
      return id;
    },

    addItems,

    /** Answers the ids of the copies, which follow no master. Without an index they go behind the last item that is copied. */
    duplicateItems(serviceId: string, ids: readonly string[], index: number | null, label: Label): string[] {
      const items = services.items(serviceId);
      const copies = items.filter(({ id }) => ids.includes(id)).map((item) => ({ ...item, masterItemId: null, overridden: false }));
      const behind = items.findLastIndex(({ id }) => ids.includes(id)) + 1;
      return addItems(serviceId, copies, label, index ?? behind);
    },

    /** `index` counts the other items only. */
    moveItem(serviceId: string, itemId: string, index: number, title: string): void {
      const move = (items: ServiceItem[]) => {
        const others = items.filter(({ id }) => id !== itemId);
        const moved = items.filter(({ id }) => id === itemId);
        return inserted(others, moved, index);
      };
      change(serviceId, [itemId], move, later('history.move', { name: title }));
    },

    /** Together, to the gap before the row at `index`. */
    moveItems(serviceId: string, ids: readonly string[], index: number): void {
      const count = services.itemIds(serviceId).filter((id) => ids.includes(id)).length;
      change(serviceId, ids, (items) => moveBlock(items, ids, index), later('history.moveItems', { count }));
    },

    updateItem,

    /** The key that the band plays in; in whatever service the item is. */
    setMusicKey(itemId: string, musicKey: string | null, title: string): void {
      const found = services.item(itemId);
      if (!found) throw failure('errors.itemGone');
      updateItem(found.serviceId, { ...found.item, musicKey }, title, later('history.changeKey', { name: title }));
    },

    removeItem: (serviceId: string, itemId: string, title: string): void =>
      removeItems(serviceId, [itemId], later('history.remove', { name: title })),

    removeItems,
  };
};

const inserted = (items: readonly ServiceItem[], added: readonly ServiceItem[], index: number): ServiceItem[] =>
  items.toSpliced(Math.max(0, index), 0, ...added);

/**
 * The list with these items as they are wanted, each behind the one that it follows there. The others stay as they are: they may have
 * come from another computer since.
 */
function withItems(present: readonly ServiceItem[], ids: readonly string[], wanted: readonly ServiceItem[]): ServiceItem[] {
  const items = present.filter(({ id }) => !ids.includes(id));
  let next = 0;
  for (const item of wanted) {
    if (ids.includes(item.id)) items.splice(next++, 0, item);
    else next = items.findIndex(({ id }) => id === item.id) + 1 || next;
  }
  return items;
}
