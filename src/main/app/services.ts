import type { ServiceDetail } from '../../shared/library/itemDescriptions.ts';
import type { ServiceItem } from '../../shared/library/serviceItems.ts';
import { describeService } from '../library/records/describeService.ts';
import type { Parts } from './parts.ts';

/** The open service: the one that was opened last, or the first of the list when that is gone. */
export function serviceId({ settings, services }: Parts): string | null {
  const opened = settings.get('show.serviceId');
  return opened !== null && services.get(opened) ? opened : (services.list()[0]?.id ?? null);
}

/** Of the open service, in order. */
export function serviceItems(parts: Parts): ServiceItem[] {
  const id = serviceId(parts);
  return id === null ? [] : parts.services.items(id);
}

/** Null is the first of the list. */
export function openService({ settings, services }: Parts, id: string | null): void {
  settings.set('show.serviceId', id ?? services.list()[0]?.id ?? null);
}

export function serviceDetail(parts: Parts): ServiceDetail | null {
  const { songs, presentations, media, bibles, services } = parts;
  const service = services.get(serviceId(parts) ?? '');
  // Without a church that shares the library nobody else edits it.
  return service && describeService(service, services.items(service.id), { songs, presentations, media, bibles, lockedBy: () => null });
}

/** An item of the open service as it is stored. On the copy of a campus it then stays so, whatever becomes of the master service. */
export function changedHere(parts: Parts, item: ServiceItem): ServiceItem {
  const stored = parts.services.item(item.id)?.item;
  const masterItemId = stored?.masterItemId ?? null;
  const onCopy = parts.services.get(serviceId(parts) ?? '')?.campusId !== null;
  return { ...item, masterItemId, overridden: stored?.overridden || (onCopy && masterItemId !== null) };
}
