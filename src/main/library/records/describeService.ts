import { mainT } from '../../../i18n/said.ts';
import type { LockHolder, ServiceDetail } from '../../../shared/library/itemDescriptions.ts';
import type { ServiceItem } from '../../../shared/library/serviceItems.ts';
import type { Service } from '../../../shared/library/services.ts';
import { itemTimes } from '../../../shared/library/serviceTimes.ts';
import { type DescribeSources, describeItem } from './describeItem.ts';

export interface DescribeServiceSources extends DescribeSources {
  /** Who edits the record on another computer. */
  lockedBy(kind: 'service' | 'service_item', id: string): LockHolder | null;
}

/** The open service for the studio. Whoever holds the whole service holds each of its items. */
export function describeService(service: Service, items: readonly ServiceItem[], sources: DescribeServiceSources): ServiceDetail {
  const times = itemTimes(service.startsAt, items);
  const holder = sources.lockedBy('service', service.id);
  // The language is a setting: read once, not for each item.
  const t = mainT();
  return {
    ...service,
    items: items.map((item, place) => ({
      ...describeItem(item, sources, t),
      startsAt: times[place] ?? null,
      lockedBy: sources.lockedBy('service_item', item.id) ?? holder,
    })),
  };
}
