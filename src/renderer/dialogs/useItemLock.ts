import { useEffect, useState } from 'react';
import type { LockHolder } from '../../shared/library/itemDescriptions.ts';

export interface ItemLockState {
  /** Whether somebody else changes the item is known. */
  ready: boolean;
  holder: LockHolder | null;
}

/** Keeps others from changing the item for as long as its dialog is open. */
export function useItemLock(itemId: string): ItemLockState {
  const [answer, setAnswer] = useState<{ itemId: string; holder: LockHolder | null } | null>(null);
  useEffect(() => {
    let wanted = true;
    const hear = (holder: LockHolder | null) => wanted && setAnswer({ itemId, holder });
    const lock = orv.cloud.lock('service_item', itemId);
    // Without the church's answer the operator goes on as if alone.
    lock.then(
      (given) => hear(given.ok ? null : given.holder),
      () => hear(null),
    );
    return () => {
      wanted = false;
      // Also one that is granted after the dialog has gone.
      const release = async () => {
        if ((await lock).ok) await orv.cloud.unlock('service_item', itemId);
      };
      release().catch((error) => orv.logError(`Releasing an item: ${error}`));
    };
  }, [itemId]);
  return answer?.itemId === itemId ? { ready: true, holder: answer.holder } : { ready: false, holder: null };
}
