import { type FocusEvent, type RefObject, useCallback, useState } from 'react';
import { useRoving } from './useRoving.ts';

/** The keyboard's place in the list. It goes wherever its row goes. */
export function useRowFocus(list: RefObject<HTMLElement | null>, visible: readonly string[]) {
  const [focused, setFocused] = useState<string | null>(null);
  const place = visible.indexOf(focused ?? '');
  const roving = useRoving(visible.length, place === -1 ? null : place);
  const ref = useCallback(
    (element: HTMLElement | null) => {
      list.current = element;
      roving.ref(element);
    },
    [list, roving.ref],
  );

  return {
    roving,
    ref,
    /** After it was moved; not when the operator has gone elsewhere meanwhile. */
    followRow(id: string) {
      const row = list.current?.querySelector<HTMLElement>(`[data-item="${CSS.escape(id)}"]`);
      if (row?.contains(document.activeElement)) row.scrollIntoView({ block: 'nearest' });
    },
    onFocus({ target }: FocusEvent) {
      setFocused(target.closest<HTMLElement>('[data-item]')?.dataset.item ?? null);
    },
  };
}
