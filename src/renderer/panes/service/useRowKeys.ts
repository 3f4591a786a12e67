import { type KeyboardEvent, useRef } from 'react';
import type { ItemDescription } from '../../../shared/library/itemDescriptions.ts';
import { toggleSection } from '../../kit/foldedSections.ts';
import { moveDelta } from '../../kit/lists/reorder.ts';
import type { useRowFocus } from '../../kit/lists/useRowFocus.ts';
import type { useSelection } from '../../kit/lists/useSelection.ts';
import { openByKey } from '../../kit/menus/menu.ts';
import { announce } from '../../kit/speech/announce.ts';
import { actOk, setError } from '../../kit/studio.ts';
import { useT } from '../../kit/useT.ts';
import { moveByKey } from './moving/moveRows.ts';
import { isOn, rowAt } from './rowAt.ts';
import { removeRows } from './rowMenus.ts';
import type { OrderRight } from './useOrderRight.ts';

interface RowKeysNeeds {
  items: readonly ItemDescription[];
  selection: ReturnType<typeof useSelection>;
  right: OrderRight;
  focus: Pick<ReturnType<typeof useRowFocus>, 'roving' | 'followRow'>;
}

/** What keys do on a row: they choose, then act, then walk. Whatever is left goes to the studio's shortcuts. */
export function useRowKeys({ items, selection, right: { canChange, why }, focus }: RowKeysNeeds) {
  const t = useT();
  /** The moves that are still to be done. */
  const moves = useRef<Promise<void> | null>(null);

  function actionOf(event: KeyboardEvent, view: ItemDescription): (() => void) | null {
    const { item, title, lockedBy } = view;
    const step = moveDelta(event);
    if (step) return () => move(view, step, event.repeat);
    if (event.altKey || event.ctrlKey) return null;
    if (item.type === 'header' && (event.key === 'ArrowLeft' || event.key === 'ArrowRight')) {
      return () => void toggleSection(view, event.key === 'ArrowRight');
    }
    if (event.metaKey || event.shiftKey) return null;
    if (event.key === 'Enter') return () => void previewRow(item.id, title);
    return event.key === 'Delete' && canChange && !lockedBy ? () => removeChosen(view) : null;
  }

  async function previewRow(serviceItemId: string, title: string) {
    if (await actOk(() => orv.show.preview({ serviceItemId }))) announce(t('announce.inPreview', { title }));
  }

  function move({ item, lockedBy }: ItemDescription, step: -1 | 1, held: boolean) {
    if (lockedBy) return setError(t('studio.beingEditedTryAgain', { who: lockedBy.name }));
    if (!canChange) return setError(why ?? t('servicePane.orderCantChange'));
    // A key that is held down goes on when the row has arrived; single presses are all done, one after the other.
    if (held && moves.current) return;
    const ids = selection.forDrag(item.id);
    const next = (moves.current ?? Promise.resolve()).then(async () => {
      if (await moveByKey(item.id, ids, step)) focus.followRow(item.id);
      if (moves.current === next) moves.current = null;
    });
    moves.current = next;
  }

  function removeChosen({ item, title }: ItemDescription) {
    const ids = selection.forDrag(item.id);
    const locked = items.some(({ item: { id }, lockedBy }) => lockedBy && ids.includes(id));
    if (locked) setError(t('servicePane.orderCantChange'));
    else void removeRows(ids, title);
  }

  return (event: KeyboardEvent) => {
    const { view, row } = rowAt(items, event) ?? {};
    // The buttons in a row have that key to themselves.
    if (!view || !row || (event.key === 'Enter' && !isOn('[data-roving]', event))) return;
    if (selection.key(event, view.item.id) || openByKey(event, row)) return;
    const action = actionOf(event, view);
    if (!action) return void focus.roving.onKeyDown(event);
    event.preventDefault();
    // Held down, Delete and Enter would go on with the next row.
    if (!event.repeat || moveDelta(event)) action();
  };
}
