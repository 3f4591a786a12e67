import { type FocusEvent, useCallback, useLayoutEffect, useRef, useState } from 'react';
import type { KeyPress } from '../keys.ts';
import { type Orientation, rovingIndex } from './rovingIndex.ts';

/** A list or grid that is one stop of the Tab key and walked with the arrow keys. */
export interface Roving {
  /** For the element around the items. */
  ref: (container: HTMLElement | null) => void;
  /** The item that Tab comes to. */
  active: number;
  /** For each item. The props of an item stay equal while another one is active: a memoised row is then not drawn again. */
  item(index: number): RovingItem;
  /** Moves the focus and answers where to; null when the key does not move in the list. */
  onKeyDown(event: KeyPress & Pick<Event, 'preventDefault'>): number | null;
  focusItem(index: number): void;
  setActive(index: number): void;
}

export interface RovingItem {
  'data-roving': number;
  tabIndex: 0 | -1;
  onFocus: (event: FocusEvent<HTMLElement>) => void;
}

/** The Tab stop starts at the selected item and follows whenever another one is selected, by whomever. */
export function useRoving(count: number, selected: number | null = null, orientation: Orientation = 'vertical'): Roving {
  const container = useRef<HTMLElement>(null);
  const [wanted, setActive] = useState(selected ?? 0);
  const [followed, follow] = useState(selected);
  if (selected !== followed) {
    follow(selected);
    if (selected !== null && selected >= 0) setActive(selected);
  }
  const active = Math.max(0, Math.min(wanted, count - 1));

  function focusItem(index: number) {
    const item = container.current?.querySelector<HTMLElement>(`[data-roving="${index}"]`);
    item?.focus({ preventScroll: true });
    item?.scrollIntoView({ block: 'nearest', inline: 'nearest' });
  }

  const hadFocus = container.current?.contains(document.activeElement);
  useLayoutEffect(() => {
    // The item that had it has left. Without a place of its own, the next arrow key would step the show.
    if (hadFocus && document.activeElement === document.body) focusItem(active);
  });

  const ref = useCallback((element: HTMLElement | null) => {
    container.current = element;
  }, []);
  const onFocus = useCallback((event: FocusEvent<HTMLElement>) => setActive(Number(event.currentTarget.dataset.roving)), []);

  return {
    ref,
    active,
    item: (index) => ({ 'data-roving': index, tabIndex: index === active ? 0 : -1, onFocus }),
    onKeyDown(event) {
      const columns = orientation === 'grid' && container.current ? gridColumns(container.current) : 1;
      const index = rovingIndex(event, active, count, orientation, columns);
      if (index === null) return null;
      event.preventDefault();
      setActive(index);
      focusItem(index);
      return index;
    },
    focusItem,
    setActive,
  };
}

/** How many items stand in the first row now: that follows the width. */
function gridColumns(container: HTMLElement): number {
  const [first, ...others] = container.querySelectorAll('[data-roving]');
  // On the page: within their own tiles, all of them may stand at the same place.
  const top = first?.getBoundingClientRect().top;
  const second = others.findIndex((item) => item.getBoundingClientRect().top !== top);
  return 1 + (second === -1 ? others.length : second);
}
