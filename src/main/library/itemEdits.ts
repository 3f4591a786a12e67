import { randomUUID } from 'node:crypto';
import { isDeepStrictEqual } from 'node:util';
import { failure, later } from '../../i18n/said.ts';
import { moveBlock } from '../../shared/library/moveBlock.ts';
import type { ItemDraft, ItemPlan, ServiceItem } from '../../shared/library/serviceItems.ts';
import type { History } from './History.ts';
import type { ServicesRepo } from './ServicesRepo.ts';

export interface ItemEditsNeeds {
  history: History;
  services: ServicesRepo;
}

type Label = () => string;
type NewItem = ItemDraft & ItemPlan;

/** The items of any stored service. An index is a row of the list; beyond its ends it is the end. `title` is what the label calls the item. */
export const itemEdits = ({ history, services }: ItemEditsNeeds) => {
  const change = (serviceId: string, before: readonly ServiceItem[], after: readonly ServiceItem[], label: Label): void => {
    history.perform({
      label,
      apply: () => services.setItems(serviceId, after),
      revert: () => services.setItems(serviceId, before),
    });
  };

  /** Answers their ids, which are fresh. Without an index they go last. */
  const addItems = (serviceId: string, drafts: readonly NewItem[], label: Label, index: number | null): string[] => {
    const before = services.items(serviceId);
    const added = drafts.map((draft): ServiceItem => ({ ...draft, id: randomUUID() }));
    change(serviceId, before, inserted(before, added, index ?? before.length), label);
    return added.map(({ id }) => id);
  };

  /** With a label for what else the change is called than "change …". */
  const updateItem = (serviceId: string, item: ServiceItem, title: string, label?: Label): void => {
    const before = services.items(serviceId);
    const place = before.findIndex(({ id }) => id === item.id);
    if (place < 0) throw failure('errors.itemGone');
    if (isDeepStrictEqual(item, before[place])) return;
    change(serviceId, before, before.with(place, item), label ?? later('history.change', { name: title }));
  };

  /** What they show stays in the library. */
  const removeItems = (serviceId: string, ids: readonly string[], label: Label): void => {
    const before = services.items(serviceId);
    const after = before.filter(({ id }) => !ids.includes(id));
    if (after.length < before.length) change(serviceId, before, after, label);
  };

  return {
    addItem(serviceId: string, item: NewItem, index: number | null, title: string): string {
      const [id = ''] = addItems(serviceId, [item], later('history.add', { name: title }), index);
      return id;
    },

    addItems,

    /** Answers the ids of the copies. Without an index they go behind the last item that is copied. */
    duplicateItems(serviceId: string, ids: readonly string[], index: number | null, label: Label): string[] {
      const items = services.items(serviceId);
      const copies = items.filter(({ id }) => ids.includes(id)).map((item) => ({ ...item, masterItemId: null, overridden: false }));
      if (copies.length === 0) return [];
      const behind = items.findLastIndex(({ id }) => ids.includes(id)) + 1;
      return addItems(serviceId, copies, label, index ?? behind);
    },

    /** `index` counts the other items only. */
    moveItem(serviceId: string, itemId: string, index: number, title: string): void {
      const before = services.items(serviceId);
      const item = before.find(({ id }) => id === itemId);
      if (!item) return;
      const others = before.filter(({ id }) => id !== itemId);
      const after = inserted(others, [item], index);
      if (!sameOrder(before, after)) change(serviceId, before, after, later('history.move', { name: title }));
    },

    /** To the gap before the row at `index`. */
    moveItems(serviceId: string, ids: readonly string[], index: number): void {
      const before = services.items(serviceId);
      const after = moveBlock(before, new Set(ids), index);
      const count = before.filter(({ id }) => ids.includes(id)).length;
      if (!sameOrder(before, after)) change(serviceId, before, after, later('history.moveItems', { count }));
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

const sameOrder = (before: readonly ServiceItem[], after: readonly ServiceItem[]): boolean =>
  before.every(({ id }, place) => id === after[place]?.id);
