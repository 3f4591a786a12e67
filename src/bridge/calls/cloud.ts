import type { Notification } from '../../shared/cloud/notifications.ts';
import type { CampusPushResult, LockAnswer, LockKind } from '../../shared/cloud/teamwork.ts';
import type { Attachment } from '../../shared/library/serviceItems.ts';

export interface CloudCalls {
  /** Tries every transfer that waits or has failed again now, and syncs. */
  'cloud.retryTransfers'(): void;
  /** The newest first. */
  'cloud.notifications'(): Notification[];
  'cloud.markRead'(ids: 'all' | string[]): void;
  /** Gives the church this computer's version back. */
  'cloud.restore'(id: string): void;
  /** Marks it read and opens the service that it is about, or its web page; null when there is no service. */
  'cloud.open'(id: string): { serviceId: string; itemId: string | null } | null;
  /** Keeps others from changing it until `unlock`. Granted at once while nobody else could. */
  'cloud.lock'(kind: LockKind, id: string): LockAnswer;
  'cloud.unlock'(kind: LockKind, id: string): void;
  /** Makes or updates the copy that each campus has of a master service. */
  'cloud.pushToCampuses'(serviceId: string): CampusPushResult;
  /** The operator chooses a file, which goes to the church; null when he does not. */
  'cloud.attach'(): Attachment | null;
  /** In the system's browser. */
  'cloud.openAttachment'(url: string, key: string): void;
}
