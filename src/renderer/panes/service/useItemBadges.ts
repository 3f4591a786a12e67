import { useMemo } from 'react';
import { useStudio } from '../../kit/studio.ts';
import { itemBadges } from './itemBadges.ts';

const MINUTE_MS = 60_000;

/** As `itemBadges` says, for the minute in which the service is drawn. */
export function useItemBadges(): ReadonlyMap<string, number> {
  const schedules = useStudio(({ state }) => state?.settings['automation.schedules']);
  const service = useStudio(({ state }) => state?.service ?? null);
  const minute = Math.floor(Date.now() / MINUTE_MS);
  return useMemo(() => itemBadges(schedules ?? [], service, minute * MINUTE_MS), [schedules, service, minute]);
}
