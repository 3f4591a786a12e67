import type { LockHolder } from '../../../shared/library/itemDescriptions.ts';
import { holderName, useCan } from '../../kit/rights.ts';
import { type Studio, useStudio } from '../../kit/studio.ts';
import { useT } from '../../kit/useT.ts';

/** Whether the operator may change which rows the open service has, and their order. */
export interface OrderRight {
  canChange: boolean;
  /** Why not. */
  why: string | undefined;
  /** Who else is changing the order now. */
  holder: LockHolder | null;
}

export function useOrderRight(): OrderRight {
  const t = useT();
  const { ok, why } = useCan('service.edit', 'service_item');
  const holder = useStudio(orderHolder);
  if (!holder) return { canChange: ok, why, holder };
  return { canChange: false, why: t('servicePane.orderLocked', { who: holderName(holder) }), holder };
}

const orderHolder = ({ state }: Studio): LockHolder | null =>
  state?.cloud.locks.find(({ kind, id }) => kind === 'service' && id === state.service?.id)?.holder ?? null;
