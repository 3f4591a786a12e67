import type { ItemDraft } from '../library/serviceItems.ts';

/** What the studio asks to preview or to show: an item of the open service, or something of the library that is not in it. */
export type ShowTarget = { serviceItemId: string } | { draft: ItemDraft };
