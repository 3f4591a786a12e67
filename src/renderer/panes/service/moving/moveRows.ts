/*
 * Moves rows within the open service, either to a given gap or one place at a time by key. Both
 * ways run through `underLock`, which takes the order lock, makes the move and then lets the lock
 * go after a short delay. A refused lock or a failed move comes back as false, so callers announce
 * or refocus only after success.
 */
import type { LockHolder } from '../../../../shared/library/itemDescriptions.ts';
import { movedText, reorderTarget } from '../../../kit/lists/reorder.ts';
import { holderName } from '../../../kit/rights.ts';
import { announce } from '../../../kit/speech/announce.ts';
import { actOk, setError, useStudio } from '../../../kit/studio.ts';
import { getT } from '../../../kit/useT.ts';
import { lockOrder, releaseOrder } from './orderLock.ts';

/** To the gap before the row that is at `gap` now. False when it was refused. */
export async function moveTo(ids: readonly string[], gap: number): Promise<boolean> {
  const move = () => orv.services.moveItems([...ids], gap);
  return underLock(move, () => getT()('servicePane.orderCantChange'));
}

/** One place up or down: the row, or several together. False when they stay where they are. */
export async function moveByKey(id: string, ids: readonly string[], step: -1 | 1): Promise<boolean> {
  const t = getT();
  const items = useStudio.getState().state?.service?.items ?? [];
  const title = items.find(({ item }) => item.id === id)?.title ?? '';
  const places = items.flatMap(({ item }, place) => (ids.includes(item.id) ? place : []));
  const [first = 0] = places;
  const last = places.at(-1) ?? 0;
  // The rows step from their leading edge: the first one going up, the last one going down.
  const to = reorderTarget(step === -1 ? first : last, step, items.length);
  if (to === null) {
    announce(t(step === -1 ? 'servicePane.alreadyFirst' : 'servicePane.alreadyLast', { title }));
    return false;
  }
  const several = ids.length > 1;
  // `moveItems` takes a gap counted before the move, `moveItem` the row's new index. Rows 1 and 2
  // going down to place 3 must pass the row there, so the gap is 4; going up, place and gap are
  // the same number.
  const move = () => (several ? orv.services.moveItems([...ids], step === -1 ? to : to + 1) : orv.services.moveItem(id, to));
  if (!(await underLock(move, orderLockedText))) return false;
  announce(several ? t('history.moveItems', { count: ids.length }) : movedText(t, title, to, items.length));
  return true;
}

export const orderLockedText = (holder: LockHolder): string => getT()('servicePane.orderLockedTryAgain', { who: holderName(holder) });

async function underLock(move: () => Promise<void>, refusal: (holder: LockHolder) => string): Promise<boolean> {
  // Read once before the waits, so that the lock released is the one that was taken, even if
  // another service has opened by then.
  const serviceId = useStudio.getState().state?.service?.id;
  if (!serviceId) return false;
  const lock = await lockOrder(serviceId);
  if (!lock.ok) {
    setError(refusal(lock.holder));
    return false;
  }
  const moved = await actOk(move);
  releaseOrder(serviceId);
  return moved;
}
