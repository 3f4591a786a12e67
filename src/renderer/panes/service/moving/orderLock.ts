import type { LockAnswer } from '../../../../shared/cloud/teamwork.ts';

const RELEASE_AFTER_MS = 500;

/** Keeps others from changing the order of a service meanwhile. Without the church's answer the operator goes on as if alone. */
export const lockOrder = (serviceId: string): Promise<LockAnswer> =>
  orv.cloud.lock('service', serviceId).catch((): LockAnswer => ({ ok: true }));

/** Moves often come one after the other: the lock stays for a moment. The church lets go of one that is not released. */
export function releaseOrder(serviceId: string): void {
  setTimeout(
    () => orv.cloud.unlock('service', serviceId).catch((error) => orv.logError(`Releasing a service: ${error}`)),
    RELEASE_AFTER_MS,
  );
}
