import type { ScheduleRequest } from './dialogRequest.ts';
import type { MenuEntry } from './menus/menu.ts';
import { openingEntry } from './opening.ts';
import { getT } from './useT.ts';

/** The time zones to choose from; the platform's list lacks some that a computer can be set to, as UTC. */
export const zones = (): string[] => [
  ...new Set([Intl.DateTimeFormat().resolvedOptions().timeZone, ...Intl.supportedValuesOf('timeZone')]),
];

/** A row of a menu that plans something for later. */
export const scheduleEntry = (label: string, request: ScheduleRequest): MenuEntry => ({
  id: 'schedule',
  label,
  ...openingEntry(getT(), { kind: 'schedule', ...request }),
});
