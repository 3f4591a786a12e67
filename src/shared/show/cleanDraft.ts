import { cleanItem } from '../library/cleanItem.ts';
import type { ItemDraft } from '../library/serviceItems.ts';

/** An item that is kept outside of a service, to be shown later. Null for what could not be shown, and for headers. */
export function cleanDraft(value: unknown): ItemDraft | null {
  try {
    const { id: _, ...draft } = cleanItem(value);
    return draft.type === 'header' ? null : draft;
  } catch {
    // Nobody waits for the reason: the others of the list are kept.
    return null;
  }
}
