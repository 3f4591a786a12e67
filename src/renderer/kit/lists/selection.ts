import { ctrlOf, type KeyPress, type Modifiers } from '../keys.ts';
import { rovingIndex } from './rovingIndex.ts';

/** What is chosen in a list. Ranges start at the anchor. */
export interface Selection {
  chosen: ReadonlySet<string>;
  anchor: string | null;
}

export const NOTHING_CHOSEN: Selection = { chosen: new Set(), anchor: null };

/** Without what has left the list; the same object when nothing has. */
export function pruned(selection: Selection, listed: ReadonlySet<string>): Selection {
  const chosen = [...selection.chosen].filter((id) => listed.has(id));
  const anchor = selection.anchor !== null && listed.has(selection.anchor) ? selection.anchor : null;
  if (chosen.length === selection.chosen.size && anchor === selection.anchor) return selection;
  return { chosen: chosen.length === selection.chosen.size ? selection.chosen : new Set(chosen), anchor };
}

/** After a click on an item of the list. */
export function clicked(selection: Selection, order: readonly string[], event: Modifiers, id: string): Selection {
  if (event.shiftKey) {
    const range = rangeTo(selection, order, id);
    return { ...selection, chosen: new Set(ctrlOf(event) ? [...selection.chosen, ...range] : range) };
  }
  return ctrlOf(event) ? toggled(selection, id) : only(id);
}

/** After a key on the focused item; null for a key that chooses nothing. */
export function keyed(selection: Selection, order: readonly string[], event: KeyPress, id: string): Selection | null {
  const ctrl = ctrlOf(event);
  if (event.key === ' ' && event.shiftKey) return { ...selection, chosen: new Set(rangeTo(selection, order, id)) };
  if (event.key === ' ' && ctrl) return toggled(selection, id);
  if (event.key.toLowerCase() === 'a' && ctrl && !event.shiftKey && !event.altKey) return { ...selection, chosen: new Set(order) };
  if (event.key === 'Escape' && selection.chosen.size > 1) return only(id);
  return null;
}

const only = (id: string): Selection => ({ chosen: new Set([id]), anchor: id });

function toggled({ chosen }: Selection, id: string): Selection {
  const next = new Set(chosen);
  if (!next.delete(id)) next.add(id);
  return { chosen: next, anchor: id };
}

function rangeTo({ anchor }: Selection, order: readonly string[], id: string): string[] {
  const ends = [order.indexOf(anchor ?? id), order.indexOf(id)];
  return order.slice(Math.min(...ends), Math.max(...ends) + 1);
}

/** A run of neighbours, as verses: with Shift a key moves its end, without it the run begins anew. Null when the key does neither. */
export function extendSelection(event: KeyPress, anchor: number, end: number, count: number): { anchor: number; end: number } | null {
  const next = rovingIndex(event, end, count);
  return next === null ? null : { anchor: event.shiftKey ? anchor : next, end: next };
}
