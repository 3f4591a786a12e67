import type { Notification } from '../../shared/cloud/notifications.ts';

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
}
