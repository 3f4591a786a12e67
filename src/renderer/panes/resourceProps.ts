import type { KeyboardEvent, MouseEvent, PointerEvent, SyntheticEvent } from 'react';
import type { ItemDraft } from '../../shared/library/serviceItems.ts';
import { addAllToService, addToService } from '../shell/addToService.ts';
import { announce } from '../shell/announce.ts';
import { beginDrag, justDropped } from '../shell/drag.ts';
import { ctrlOf, type Modifiers } from '../shell/keys.ts';
import { onRowItself } from '../shell/onRowItself.ts';
import { act, actOk, sendLive } from '../shell/studio.ts';
import type { Roving } from '../shell/useRoving.ts';
import type { useSelection } from '../shell/useSelection.ts';
import { getT } from '../shell/useT.ts';

/** Something of the library, as a list shows it. */
export interface Resource {
  id: string;
  /** The item that it becomes in a service. */
  draft: ItemDraft;
  /** Its title or file name. */
  label: string;
}

export interface ResourceList {
  resources: readonly Resource[];
  roving: Roving;
  /** Where several can be chosen. */
  selection?: ReturnType<typeof useSelection>;
}

/** What the element of a row that has the focus tells screen readers of its keys. */
export const RESOURCE_KEYS = 'Enter Control+Enter Control+Space Shift+Space Control+A';

/**
 * For the element around the rows: a click previews, a double click goes live, Ctrl+Enter adds to the service, and rows can be dragged there.
 * Each row is an `li` with one element that has the props of `roving.item`.
 */
export function resourceProps({ resources, roving, selection }: ResourceList) {
  /** Null between the rows and on what else a row holds: that has a meaning of its own. */
  function rowItself({ target }: SyntheticEvent): Resource | null {
    const row = target instanceof Element ? target.closest('li') : null;
    const item = row?.querySelector<HTMLElement>('[data-roving]');
    if (!item || !onRowItself({ target, currentTarget: item })) return null;
    return resources[Number(item.dataset.roving)] ?? null;
  }

  function carried(resource: Resource): readonly Resource[] {
    const ids = selection?.forDrag(resource.id) ?? [];
    return ids.length > 1 ? resources.filter(({ id }) => ids.includes(id)) : [resource];
  }

  async function preview({ draft, label: title }: Resource) {
    if (await actOk(() => orv.show.preview({ draft }))) announce(getT()('announce.inPreview', { title }));
  }

  return {
    onClick(event: MouseEvent) {
      const resource = rowItself(event);
      if (!resource || event.detail > 1 || justDropped() || selection?.click(event, resource.id)) return;
      void act(() => orv.show.preview({ draft: resource.draft }));
    },

    onDoubleClick(event: MouseEvent) {
      const resource = rowItself(event);
      if (resource && !choosing(event)) void sendLive({ draft: resource.draft });
    },

    onKeyDown(event: KeyboardEvent) {
      const resource = rowItself(event);
      if (resource && selection?.key(event, resource.id)) return;
      if (!resource || event.key !== 'Enter') {
        roving.onKeyDown(event);
        return;
      }
      event.preventDefault();
      if (event.repeat) return;
      if (ctrlOf(event)) void add(carried(resource));
      else void preview(resource);
    },

    onPointerDown(event: PointerEvent) {
      const resource = rowItself(event);
      if (!resource || choosing(event)) return;
      const rows = carried(resource);
      beginDrag(event, { kind: 'resource', drafts: rows.map(({ draft }) => draft), label: rows[0]?.label ?? '' });
    },
  };
}

const choosing = (event: Modifiers): boolean => event.shiftKey || ctrlOf(event);

function add(resources: readonly Resource[]): Promise<void> {
  const [only, ...others] = resources;
  if (!only || others.length > 0) return addAllToService(resources.map(({ draft }) => draft));
  return addToService(only.draft, only.label);
}
