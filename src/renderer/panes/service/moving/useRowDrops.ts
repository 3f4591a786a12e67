import { type PointerEvent, type RefObject, useCallback, useRef, useState } from 'react';
import type { Translator } from '../../../../i18n/translator.ts';
import type { LockAnswer } from '../../../../shared/cloud/teamwork.ts';
import type { ItemDescription } from '../../../../shared/library/itemDescriptions.ts';
import { ctrlOf } from '../../../kit/keys.ts';
import { beginDrag, type DragPayload, useDropZone } from '../../../kit/lists/drag.ts';
import { insertionIndex } from '../../../kit/lists/insertionIndex.ts';
import type { useSelection } from '../../../kit/lists/useSelection.ts';
import { act, notify, setError, useStudio } from '../../../kit/studio.ts';
import { getT } from '../../../kit/useT.ts';
import { mediaDraft } from '../../media/mediaMenu.ts';
import { reportUnshowable } from '../../media/readMedia.ts';
import { useFileDrop } from '../../resources/useFileDrop.ts';
import { openServiceId, plain, sectionAt } from '../sections.ts';
import { orderLockedText } from './moveRows.ts';
import { lockOrder, releaseOrder } from './orderLock.ts';
import { useEdgeScroll } from './useEdgeScroll.ts';

interface RowDropsNeeds {
  /** Holds one element a row, also for those that are out of sight. */
  list: RefObject<HTMLElement | null>;
  items: readonly ItemDescription[];
  selection: ReturnType<typeof useSelection>;
  canChange: boolean;
}

/** Rows that are dragged to another place, and what is dropped between them from the library or from the desktop. */
export function useRowDrops({ list, items, selection, canChange }: RowDropsNeeds) {
  /** Where something is held over the list, the place before which it would land, and how far down in the list that is. */
  const [over, setOver] = useState<{ y: number; at: number; top: number } | null>(null);
  /** Whether the rows that are being dragged may move; asked when they leave their place. */
  const lock = useRef<Promise<LockAnswer> | null>(null);

  const placeAt = useCallback((y: number) => insertionIndex(list.current?.children ?? [], y), [list]);
  const hover = useCallback(
    (y: number) => {
      const at = placeAt(y);
      const next = list.current?.children[at];
      setOver({ y, at, top: next instanceof HTMLElement ? next.offsetTop : (list.current?.clientHeight ?? 0) });
    },
    [list, placeAt],
  );
  useEdgeScroll(list, over?.y ?? null, hover);

  const zone = useDropZone({
    accepts: ({ kind }) => canChange && (kind === 'resource' || kind === 'service-item'),
    hover: (_, _x, y) => hover(y),
    leave: () => setOver(null),
    drop: (payload, _x, y) => void land(payload, placeAt(y)),
  });

  async function land(payload: DragPayload, place: number) {
    if (payload.kind === 'resource') {
      const ids = await act(() => orv.services.addItems(payload.drafts, place));
      if (!ids || ids.length < 2) return;
      notify(getT()('workspace.addedCount', { count: ids.length }));
      selection.set(ids);
    } else if (payload.kind === 'service-item') {
      const answer = await lock.current;
      if (answer && !answer.ok) setError(orderLockedText(answer.holder));
      else await act(() => orv.services.moveItems(payload.itemIds, place));
    }
  }

  function dragRow(press: PointerEvent, { item, title }: ItemDescription) {
    const serviceId = openServiceId();
    const itemIds = selection.forDrag(item.id);
    const locked = items.some((view) => view.lockedBy && itemIds.includes(view.item.id));
    if (!canChange || locked || !serviceId || press.shiftKey || ctrlOf(press)) return;
    beginDrag(
      press,
      { kind: 'service-item', itemIds, label: title },
      {
        onStart() {
          lock.current = lockOrder(serviceId);
        },
        onEnd() {
          void lock.current?.then(({ ok }) => ok && releaseOrder(serviceId));
          lock.current = null;
        },
      },
    );
  }

  async function addFiles(paths: string[], y: number) {
    // Bringing files in takes a while; until then rows may come and go above this place.
    const next = items[placeAt(y)]?.item.id;
    const files = await act(() => orv.media.import(paths));
    if (!files?.length) return;
    const place = useStudio.getState().state?.service?.items.findIndex(({ item }) => item.id === next) ?? -1;
    const added = await act(() => orv.services.addItems(files.map(mediaDraft), place === -1 ? null : place));
    // Why they are not in the service is what the operator has to read.
    if (!added) return;
    notify(getT()('servicePane.filesAdded', { count: files.length }));
    await reportUnshowable(files);
  }

  const files = useFileDrop(addFiles, canChange);

  return { over, filesOver: files.over, dragRow, area: { ref: zone, ...files.props } };
}

/** The heading of the section that something would land in at that place, and the words for it. */
export function landing(t: Translator, items: readonly ItemDescription[], at: number): { heading: string | null; text: string } {
  const heading = sectionAt(plain(items), at);
  const start = items.findIndex(({ item }) => item.id === heading) + 1;
  const n = items.slice(start, at).filter(({ item }) => item.type !== 'header').length + 1;
  const section = items[start - 1]?.title;
  return { heading, text: section === undefined ? t('workspace.dropAt', { n }) : t('workspace.dropInto', { section, n }) };
}
