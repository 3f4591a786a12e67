import type { ItemDraft, ServiceItem } from '../../shared/library/serviceItems.ts';
import { neighbour } from '../../shared/show/neighbour.ts';
import { type ScheduleTarget, targetItemIds } from '../../shared/show/schedules.ts';

/** What a schedule plays, in turn. */
export interface Programme {
  drafts: readonly ItemDraft[];
  /** What comes after them in their service. */
  following: ServiceItem | null;
}

/** `items` are those of the target's service as it is now. */
export function programmeOf(target: ScheduleTarget, items: readonly ServiceItem[]): Programme {
  if (target.kind === 'drafts') return { drafts: target.drafts, following: null };
  const ids = new Set(targetItemIds(target, items));
  const drafts = items.filter(({ id }) => ids.has(id));
  return { drafts, following: neighbour(items, drafts.at(-1)?.id ?? null, 1) };
}
