import { mainT } from '../../i18n/said.ts';
import { isWhole } from '../../shared/library/isWhole.ts';

/** More entries of one list are never looked at. */
export const MAX_BATCH = 500;

/** A list of ids or paths, as a page gives it. */
export const givenTexts = (value: unknown, most = MAX_BATCH): string[] =>
  Array.isArray(value) ? value.filter((text) => typeof text === 'string').slice(0, most) : [];

/** For the operator: how many entries of a list that he has chosen were left out, if any. */
export function leftOut(chosen: unknown, most = MAX_BATCH): string[] {
  const count = Array.isArray(chosen) ? chosen.length - most : 0;
  return count > 0 ? [mainT()('errors.leftOut', { count, most })] : [];
}

/** An id or a path. */
export const givenText = (value: unknown): string => (typeof value === 'string' ? value : '');

/** Null is the end of the list. */
export const givenIndex = (value: unknown): number | null => (isWhole(value) ? value : null);
