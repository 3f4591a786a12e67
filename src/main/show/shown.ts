import type { ResolvedItem } from '../../shared/show/showState.ts';

/** What an item comes to. Fields that its type does not have are left out. */
export type Shown = Pick<ResolvedItem, 'title' | 'subtitle' | 'slides'> & Partial<ResolvedItem>;

/** What most slides are without. */
export const PLAIN_SLIDE = { group: null, color: null, notes: '' } as const;
