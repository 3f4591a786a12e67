import { type RefCallback, useCallback, useLayoutEffect, useRef } from 'react';
import { create } from 'zustand';
import type { ItemDraft } from '../../../shared/library/serviceItems.ts';

/** What is dragged inside of the studio; `label` goes with the pointer. */
export type DragPayload =
  | { kind: 'resource'; drafts: ItemDraft[]; label: string; excerpt?: string }
  /** Items of the open service, in their order. */
  | { kind: 'service-item'; itemIds: string[]; label: string }
  /** A place of a song's arrangement; -1 for a section that comes from outside of it. */
  | { kind: 'arrangement'; index: number; label: string; section?: string };

/** While nothing is dragged, the payload is null. */
export const useDrag = create<{ payload: DragPayload | null; x: number; y: number }>()(() => ({ payload: null, x: 0, y: 0 }));

export interface DropZone {
  accepts(payload: DragPayload): boolean;
  /** At each move over the zone. */
  hover(payload: DragPayload, x: number, y: number): void;
  leave(): void;
  /** After `leave`. */
  drop(payload: DragPayload, x: number, y: number): void;
}

interface DragHooks {
  /** The pointer has gone far enough: this is no click. */
  onStart?(): void;
  /** After the drop, if there was one. */
  onEnd?(): void;
}

const STARTS_AFTER_PX = 5;
const CLICK_AFTER_DROP_MS = 300;

const dropZones = new WeakMap<Element, DropZone>();
let hovered: DropZone | null = null;
let droppedAt = Number.NEGATIVE_INFINITY;

/** Releasing a dragged row over a row counts as a click there, too: rows ignore it while this is true. */
export const justDropped = (): boolean => performance.now() - droppedAt < CLICK_AFTER_DROP_MS;

export function dragCount(payload: DragPayload): number {
  if (payload.kind === 'resource') return payload.drafts.length;
  return payload.kind === 'service-item' ? payload.itemIds.length : 1;
}

/** Makes the element whose `ref` this is a place to drop on. */
export function useDropZone(zone: DropZone): RefCallback<HTMLElement> {
  const latest = useRef(zone);
  useLayoutEffect(() => {
    latest.current = zone;
  });
  return useCallback((element) => {
    if (!element) return;
    dropZones.set(element, {
      accepts: (payload) => latest.current.accepts(payload),
      hover: (...moved) => latest.current.hover(...moved),
      leave: () => latest.current.leave(),
      drop: (...dropped) => latest.current.drop(...dropped),
    });
  }, []);
}

/** The topmost that can be seen at that point: nothing that is scrolled away or lies behind a dialog. */
export function zoneAt(payload: DragPayload, x: number, y: number): DropZone | null {
  for (const element of document.elementsFromPoint(x, y)) {
    const zone = dropZones.get(element);
    if (zone?.accepts(payload)) return zone;
  }
  return null;
}

/**
 * To be called when the pointer goes down on what can be dragged. It is a drag once the pointer has moved, else a click. Escape leaves all
 * where it was.
 */
export function beginDrag(
  press: Pick<PointerEvent, 'button' | 'pointerId' | 'clientX' | 'clientY'>,
  payload: DragPayload,
  { onStart, onEnd }: DragHooks = {},
): void {
  if (press.button !== 0) return;
  const listening = new AbortController();
  let started = false;
  let givenUp = false;

  function move({ pointerId, clientX: x, clientY: y }: PointerEvent) {
    if (pointerId !== press.pointerId || givenUp) return;
    if (!started) {
      if (Math.hypot(x - press.clientX, y - press.clientY) < STARTS_AFTER_PX) return;
      started = true;
      document.body.classList.add('dragging');
      onStart?.();
    }
    useDrag.setState({ payload, x, y });
    const zone = zoneAt(payload, x, y);
    if (zone !== hovered) leave();
    hovered = zone;
    zone?.hover(payload, x, y);
  }

  function giveUp(event: KeyboardEvent) {
    if (event.key !== 'Escape' || !started) return;
    event.preventDefault();
    event.stopImmediatePropagation();
    givenUp = true;
    useDrag.setState({ payload: null });
    leave();
  }

  function end({ type, pointerId, clientX: x, clientY: y }: PointerEvent) {
    if (pointerId !== press.pointerId) return;
    listening.abort();
    if (!started) return;
    const dropped = type === 'pointerup';
    if (dropped) droppedAt = performance.now();
    document.body.classList.remove('dragging');
    useDrag.setState({ payload: null });
    try {
      const zone = dropped && !givenUp ? zoneAt(payload, x, y) : null;
      leave();
      zone?.drop(payload, x, y);
    } finally {
      // Whatever the zones do: the pane may hold a lock until then.
      onEnd?.();
    }
  }

  const { signal } = listening;
  window.addEventListener('pointermove', move, { signal });
  window.addEventListener('pointerup', end, { signal });
  window.addEventListener('pointercancel', end, { signal });
  window.addEventListener('keydown', giveUp, { signal, capture: true });
  // A picture or link under the pointer would start a drag of the browser's own, which takes the pointer away.
  window.addEventListener('dragstart', (event) => event.preventDefault(), { signal });
}

function leave(): void {
  const left = hovered;
  hovered = null;
  left?.leave();
}
