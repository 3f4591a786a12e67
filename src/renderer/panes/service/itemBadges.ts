import { nextOccurrence } from '../../../shared/show/occurrences.ts';
import { type Schedule, targetItemIds } from '../../../shared/show/schedules.ts';
import type { Row } from './sections.ts';

/** When each row of the open service plays next by itself, in ms since 1970, by its id. */
export function itemBadges(
  schedules: readonly Schedule[],
  service: { id: string; items: readonly { item: Row }[] } | null,
  now = Date.now(),
): ReadonlyMap<string, number> {
  const badges = new Map<string, number>();
  if (!service) return badges;
  const rows = service.items.map(({ item }) => item);
  for (const { enabled, target, when } of schedules) {
    if (!enabled || target.kind === 'drafts' || target.serviceId !== service.id) continue;
    const at = nextOccurrence(when, now);
    if (at === null) continue;
    // A section plays as one: its heading says so for all of its rows.
    const marked = target.kind === 'section' ? [target.headerId] : targetItemIds(target, rows);
    for (const id of marked) badges.set(id, Math.min(at, badges.get(id) ?? at));
  }
  return badges;
}
