import { type Action, can, ROLE_NAMES, type Role, refusal, type SharedKind } from '../../shared/cloud/permissions.ts';
import { lockHolder } from '../../shared/cloud/teamwork.ts';
import type { LockHolder } from '../../shared/library/itemDescriptions.ts';
import { useStudio } from './studio.ts';
import { getT, useT } from './useT.ts';

/** The operator's role in his church's team. In a library of his own, and until it is known, he may do everything. */
export const useRole = (): Role =>
  useStudio(({ state }) => (state?.cloud.mode === 'local' ? undefined : state?.cloud.identity?.role) ?? 'owner');

/** Whether the operator may do it, else why not: controls that he may not use are disabled and say that in their tooltip. */
export function useCan(action: Action, kind: SharedKind): { ok: boolean; why?: string } {
  const t = useT();
  const role = useRole();
  if (can(role, action)) return { ok: true };
  return { ok: false, why: t('studio.signedInAs', { refusal: refusal(t, action, kind), role: t(ROLE_NAMES[role]) }) };
}

export const holderName = (holder: LockHolder): string => lockHolder(getT(), holder);

export const lockText = (holder: LockHolder): string => getT()('studio.beingEdited', { who: holderName(holder) });
