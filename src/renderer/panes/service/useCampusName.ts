import { useStudio } from '../../kit/studio.ts';

/** Of the campus that this computer stands at; null when that is not known. */
export const useCampusName = (): string | null =>
  useStudio(({ state }) => state?.cloud.campuses.find(({ id }) => id === state.cloud.campusId)?.name ?? null);
