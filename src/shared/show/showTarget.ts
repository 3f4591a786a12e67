import { cleanItem } from '../library/cleanItem.ts';
import { isRecord, partOf } from '../library/cleaning.ts';
import type { ItemDraft } from '../library/serviceItems.ts';

/** What the studio asks to preview or to show: an item of the open service, or something of the library that is not in it. */
export type ShowTarget = { serviceItemId: string } | { draft: ItemDraft };

export function cleanTarget(value: unknown, use: 'preview' | 'show'): ShowTarget {
  const { serviceItemId, draft } = partOf(value);
  if (typeof serviceItemId === 'string') return { serviceItemId };
  if (!isRecord(draft)) throw new Error(`Nothing to ${use}`);
  return { draft: cleanItem(draft) };
}
