import { useMemo, useState } from 'react';
import { ctrlOf, type KeyPress, type Modifiers } from '../keys.ts';
import { clicked, keyed, NOTHING_CHOSEN, pruned } from './selection.ts';

/** Several chosen items of a list; `order` are the ids as the list shows them now. */
export function useSelection(order: readonly string[]) {
  const listed = useMemo(() => new Set(order), [order]);
  const [stored, choose] = useState(NOTHING_CHOSEN);
  const selection = pruned(stored, listed);
  if (selection !== stored) choose(selection);
  const { chosen } = selection;
  const ids = useMemo(() => order.filter((id) => chosen.has(id)), [order, chosen]);

  return {
    /** In the order of the list. */
    ids,
    count: chosen.size,
    has: (id: string): boolean => chosen.has(id),
    /** How many are chosen together with this one; 0 unless it is one of several. */
    countWith: (id: string): number => (chosen.size > 1 && chosen.has(id) ? chosen.size : 0),
    /** True when the click only chose; after a plain one the list goes on with what a click does there. */
    click(event: Modifiers, id: string): boolean {
      choose(clicked(selection, order, event, id));
      return event.shiftKey || ctrlOf(event);
    },
    /** True when the key on this item was one that chooses. */
    key(event: KeyPress & Pick<Event, 'preventDefault'>, id: string): boolean {
      const next = keyed(selection, order, event, id);
      if (!next) return false;
      event.preventDefault();
      choose(next);
      return true;
    },
    /** What moves when this item is dragged. */
    forDrag: (id: string): string[] => (chosen.size > 1 && chosen.has(id) ? ids : [id]),
    set: (wanted: readonly string[]): void => choose({ chosen: new Set(wanted), anchor: wanted.at(-1) ?? null }),
    clear: (): void => choose(NOTHING_CHOSEN),
  };
}
