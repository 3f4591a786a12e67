import type { FocusEvent, KeyboardEvent, MouseEvent, PointerEvent, SyntheticEvent } from 'react';
import type { ItemDraft } from '../../../shared/library/serviceItems.ts';
import { ctrlOf, type Modifiers, spokenKeys } from '../../kit/keys.ts';
import { beginDrag, justDropped } from '../../kit/lists/drag.ts';
import type { Roving } from '../../kit/lists/useRoving.ts';
import type { useSelection } from '../../kit/lists/useSelection.ts';
import { type MenuEntry, openByKey, openMenu } from '../../kit/menus/menu.ts';
import { announce } from '../../kit/speech/announce.ts';
import { act, actOk, sendLive } from '../../kit/studio.ts';
import { getT } from '../../kit/useT.ts';
import { actionsName } from '../rowWords.ts';
import { addAllToService, addToService } from '../service/addToService.ts';
import { onRowItself } from './onRowItself.ts';

/** Something of the library, as a list shows it. */
export interface Resource {
  id: string;
  /** The item that it becomes in a service. */
  draft: ItemDraft;
  /** Its title or file name. */
  label: string;
}

export interface ResourceRows<Shown extends Resource = Resource> {
  resources: readonly Shown[];
  roving: Roving;
  /** Where several can be chosen. */
  selection?: ReturnType<typeof useSelection>;
  /** Where a click or Enter does something else than to show it in Preview. */
  onPick?: ((resource: Shown) => unknown) | undefined;
  /** Where each has a menu, on a button of its own. */
  menuFor?: ((resource: Shown) => MenuEntry[]) | undefined;
}

/** What the element of a row that has the focus tells screen readers of its keys. */
export const RESOURCE_KEYS = spokenKeys('listPreview', 'listAdd', 'listChoose', 'listChooseRun', 'listChooseAll');

/**
 * For the element around the rows: a click previews, a double click goes live, Ctrl+Enter adds to the service, and rows can be dragged there.
 * Each row is an `li` with one element that has the props of `roving.item`.
 */
export function resourceProps<Shown extends Resource>({ resources, roving, selection, onPick, menuFor }: ResourceRows<Shown>) {
  /** An event on a row; `itself` when it is not on a button in it, which has a meaning of its own. */
  const onRow =
    <Happened extends SyntheticEvent>(hear: (event: Happened, resource: Shown, itself: boolean, row: HTMLElement) => void) =>
    (event: Happened) => {
      const row = event.target instanceof Element ? event.target.closest('li') : null;
      const item = row?.querySelector<HTMLElement>('[data-roving]');
      const resource = resources[Number(item?.dataset.roving)];
      if (row && item && resource) hear(event, resource, onRowItself({ target: event.target, currentTarget: item }), row);
    };

  function carried(resource: Resource): readonly Resource[] {
    const ids = selection?.forDrag(resource.id) ?? [];
    return ids.length > 1 ? resources.filter(({ id }) => ids.includes(id)) : [resource];
  }

  async function preview({ draft, label: title }: Resource) {
    if (await actOk(() => orv.show.preview({ draft }))) announce(getT()('announce.inPreview', { title }));
  }

  return {
    // Also by a button of the row: the keys go on from there.
    onFocus: onRow((_event: FocusEvent, resource) => roving.setActive(resources.indexOf(resource))),

    onClick: onRow((event: MouseEvent, resource, itself) => {
      const { id, draft } = resource;
      if (!itself || event.detail > 1 || justDropped() || selection?.click(event, id)) return;
      if (onPick) onPick(resource);
      else void act(() => orv.show.preview({ draft }));
    }),

    onDoubleClick: onRow((event: MouseEvent, { draft }, itself) => {
      if (itself && !onPick && !isChoosing(event)) void sendLive({ draft });
    }),

    onKeyDown: onRow((event: KeyboardEvent, resource, itself, row) => {
      if (itself && (selection?.key(event, resource.id) || (menuFor && openByKey(event, row)))) return;
      if (!itself || event.key !== 'Enter') {
        roving.onKeyDown(event);
        return;
      }
      event.preventDefault();
      if (event.repeat) return;
      if (ctrlOf(event)) void add(carried(resource));
      else if (onPick) onPick(resource);
      else void preview(resource);
    }),

    onPointerDown: onRow((event: PointerEvent, resource, itself) => {
      if (!itself || isChoosing(event)) return;
      const rows = carried(resource);
      beginDrag(event, { kind: 'resource', drafts: rows.map(({ draft }) => draft), label: rows[0]?.label ?? '' });
    }),

    onContextMenu: onRow((event: MouseEvent, resource, _itself, row) => {
      if (!menuFor) return;
      event.preventDefault();
      const { id, label } = resource;
      if (!selection?.has(id)) selection?.set([id]);
      const button = row.querySelector<HTMLElement>('[data-menu-button]');
      const name = actionsName(getT(), label, selection?.countWith(id) ?? 0);
      openMenu(name, menuFor(resource), button, { x: event.clientX, y: event.clientY });
    }),
  };
}

const isChoosing = (event: Modifiers): boolean => event.shiftKey || ctrlOf(event);

function add(resources: readonly Resource[]): Promise<void> {
  const [only, ...others] = resources;
  if (!only || others.length > 0) return addAllToService(resources.map(({ draft }) => draft));
  return addToService(only.draft, only.label);
}
