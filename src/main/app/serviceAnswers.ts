import type { ServiceCalls } from '../../bridge/calls/services.ts';
import type { Answers } from '../../bridge/calls.ts';
import { failure, later, mainT } from '../../i18n/said.ts';
import { cleanItem } from '../../shared/library/cleanItem.ts';
import { cleanList, cleanOptionalText, cleanText } from '../../shared/library/cleaning.ts';
import { isWhole } from '../../shared/library/isWhole.ts';
import { isKey } from '../../shared/library/musicKeys.ts';
import type { ItemDraft, ServiceItem } from '../../shared/library/serviceItems.ts';
import { cleanServicePatch } from '../../shared/library/services.ts';
import { describeItem } from '../library/records/describeItem.ts';
import { givenIndex, givenText, givenTexts, leftOut, MAX_BATCH } from './given.ts';
import type { Parts } from './parts.ts';
import { changedHere, serviceId, serviceItems } from './services.ts';
import { setSetting } from './settings.ts';
import { warnOperator } from './studio.ts';

type PlanCalls = Pick<ServiceCalls, 'services.open' | 'services.create' | 'services.rename' | 'services.update' | 'services.remove'>;
type ItemCalls = Omit<ServiceCalls, keyof PlanCalls>;

export const serviceAnswers = (parts: Parts): Answers<ServiceCalls> => ({ ...planAnswers(parts), ...itemAnswers(parts) });

function planAnswers(parts: Parts): Answers<PlanCalls> {
  const { services, library } = parts;

  const masterOnly = (id: string) => {
    if (services.get(id)?.campusId) throw failure('errors.campusCopyFollowsMaster');
  };

  return {
    'services.open': (given) => {
      const id = givenText(given);
      if (!services.get(id)) throw failure('errors.serviceGone');
      setSetting(parts, 'show.serviceId', id);
    },
    'services.create': (title) => library.createService(cleanText(title, 120) || mainT()('names.newService'), serviceId(parts)),
    'services.rename': (given, name) => {
      const id = givenText(given);
      const title = cleanText(name, 120);
      if (!title) throw failure('errors.serviceNeedsTitle');
      masterOnly(id);
      library.renameService(id, title);
    },
    'services.update': (given, changes) => {
      const id = givenText(given);
      const patch = cleanServicePatch(changes);
      masterOnly(id);
      library.updateService(id, patch);
    },
    'services.remove': (given) => {
      const id = givenText(given);
      const other = services.list().find((service) => service.id !== id);
      if (!other) throw failure('errors.onlyService');
      library.removeService(id, other.id);
    },
  };
}

function itemAnswers(parts: Parts): Answers<ItemCalls> {
  const { services, library } = parts;

  const titleOf = (item: ItemDraft) => describeItem(item, parts).title;

  const openId = (): string => {
    const id = serviceId(parts);
    if (id === null) throw failure('errors.createServiceFirst');
    return id;
  };

  /** One item is called by its name, several by their number. */
  const label = (
    items: readonly ItemDraft[],
    one: 'history.add' | 'history.duplicate' | 'history.remove',
    several: 'history.addItems' | 'history.duplicateItems' | 'history.removeItems',
  ) => {
    const [first, second] = items;
    return first && !second ? later(one, { name: titleOf(first) }) : later(several, { count: items.length });
  };

  /** Items of the open service, in its order. */
  const chosen = (ids: unknown): ServiceItem[] => {
    warnOperator(parts, leftOut(ids));
    const wanted = new Set(givenTexts(ids));
    return serviceItems(parts).filter(({ id }) => wanted.has(id));
  };

  return {
    'services.addItem': (draft, index) => {
      const item = cleanItem(draft);
      return library.addItem(openId(), item, givenIndex(index), titleOf(item));
    },
    'services.addItems': (drafts, index) => {
      const items = cleanList(drafts, MAX_BATCH, cleanItem);
      if (items.length === 0) return [];
      const ids = library.addItems(openId(), items, label(items, 'history.add', 'history.addItems'), givenIndex(index));
      warnOperator(parts, leftOut(drafts));
      return ids;
    },
    'services.duplicateItems': (ids, index) => {
      const items = chosen(ids);
      if (items.length === 0) return [];
      return library.duplicateItems(openId(), idsOf(items), givenIndex(index), label(items, 'history.duplicate', 'history.duplicateItems'));
    },
    'services.moveItem': (id, toIndex) => {
      const [item] = chosen([id]);
      if (item && isWhole(toIndex)) library.moveItem(openId(), item.id, toIndex, titleOf(item));
    },
    'services.moveItems': (ids, toIndex) => {
      const items = chosen(ids);
      if (items.length > 0 && isWhole(toIndex)) library.moveItems(openId(), idsOf(items), toIndex);
    },
    'services.updateItem': (given) => {
      const { id, ...item } = cleanItem(given);
      if (id === undefined) throw failure('errors.itemGone');
      library.updateItem(openId(), changedHere(parts, { ...item, id }), titleOf(item));
    },
    'services.setMusicKey': (given, name) => {
      const stored = services.item(givenText(given));
      if (!stored) throw failure('errors.itemGone');
      if (name !== null && name !== '' && !(typeof name === 'string' && isKey(name))) throw failure('errors.keyFormat');
      library.setMusicKey(stored.item.id, cleanOptionalText(name, 12), titleOf(stored.item));
    },
    'services.removeItem': (id) => {
      const [item] = chosen([id]);
      if (item) library.removeItem(openId(), item.id, titleOf(item));
    },
    'services.removeItems': (ids) => {
      const items = chosen(ids);
      if (items.length > 0) library.removeItems(openId(), idsOf(items), label(items, 'history.remove', 'history.removeItems'));
    },
    'services.resolveAll': () => Promise.all(serviceItems(parts).map((item) => parts.resolver.resolve(item))),
  };
}

const idsOf = (items: readonly ServiceItem[]): string[] => items.map(({ id }) => id);
