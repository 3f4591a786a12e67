/*
 * Puts schedules into words for menus and lists, and writes changes of them back. The texts are
 * made from a schedule and, for its target, from the state's services, in the current language
 * unless a translator is given. All changes go through the one setting that holds the whole list,
 * also a change of a single schedule.
 */
import type { StateSnapshot } from '../../bridge/state.ts';
import type { Translator } from '../../i18n/translator.ts';
import type { Schedule, ScheduleTarget } from '../../shared/show/schedules.ts';
import { changeSetting } from './changeSetting.ts';
import type { ScheduleRequest } from './dialogRequest.ts';
import type { MenuEntry } from './menus/menu.ts';
import { openingEntry } from './opening.ts';
import { weekdayNames } from './times.ts';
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

/** "every week" */
export function repeatText({ when: { repeat, days } }: Pick<Schedule, 'when'>, t = getT()): string {
  switch (repeat) {
    case 'once':
      return t('automation.repeatOnce');
    case 'daily':
      return t('automation.repeatDaily');
    case 'weekly':
      return t('automation.repeatWeekly');
    case 'days': {
      // The days are indexes into names that begin with Sunday: in English [0, 3] reads "Sun,
      // Wed", in the order in which the days are stored.
      const names = weekdayNames(t);
      return t('automation.repeatDays', { days: days.map((day) => names[day]).join(', ') });
    }
  }
}

/** "3 items from Sunday, in order" */
export function targetText(
  target: ScheduleTarget,
  { service, services }: Pick<StateSnapshot, 'service' | 'services'>,
  t: Translator = getT(),
): string {
  // Drafts belong to no service, so they must be dealt with before the service's name is looked
  // up.
  if (target.kind === 'drafts') return t('automation.targetDrafts', { count: target.drafts.length });
  // Titles come only from the service whose items are in the state; an item that is not in it
  // gives undefined.
  const titleOf = (itemId: string | undefined) => service?.items.find(({ item }) => item.id === itemId)?.title;
  const name = services.find(({ id }) => id === target.serviceId)?.title ?? '';
  switch (target.kind) {
    case 'items': {
      const [first, ...others] = target.itemIds;
      // A single item is called by its title if that is found. Several, none, or one without a
      // known title are told as a count with the service's name.
      const title = others.length === 0 ? titleOf(first) : undefined;
      return title === undefined
        ? t('automation.targetItems', { count: target.itemIds.length, service: name })
        : t('automation.targetItem', { title });
    }
    case 'section':
      return t('automation.targetSection', { title: titleOf(target.headerId) ?? '' });
    case 'service':
      return t('automation.targetService', { service: name });
  }
}

/**
 * What `change` returns replaces the whole list, so it must also contain the schedules that stay
 * as they are.
 */
export const changeSchedules = (change: (schedules: readonly Schedule[]) => Schedule[]): Promise<void> =>
  changeSetting(({ 'automation.schedules': schedules }) => ['automation.schedules', change(schedules)]);

/** The same for one of them. */
export const changeSchedule = (id: string, changes: Partial<Schedule>): Promise<void> =>
  changeSchedules((schedules) => schedules.map((schedule) => (schedule.id === id ? { ...schedule, ...changes } : schedule)));
