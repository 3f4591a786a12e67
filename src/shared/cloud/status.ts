import type { Role } from './permissions.ts';
import type { Campus, LockEntry, PresenceEntry } from './teamwork.ts';

/** Where this computer's library belongs, and how far it is shared. */
export interface CloudStatus {
  /** `local` while it is this computer's own. */
  mode: 'local' | 'member' | 'owner';
  /** Who is signed in; null also until that is known. */
  identity: CloudIdentity | null;
  sync: {
    state: 'off' | 'synced' | 'syncing' | 'offline' | 'error';
    /** Changes that the church does not have yet. */
    waiting: number;
    message: string | null;
  };
  /** At most 200 of those under way. */
  transfers: Transfer[];
  /** All files that are still to come. */
  downloads: number;
  /** Notifications that nobody has read. */
  unread: number;
  /** Of the church. */
  campuses: Campus[];
  /** That of this computer; null where there are none. */
  campusId: string | null;
  /** The other computers that have the open service open. */
  presence: PresenceEntry[];
  /** Those of others. */
  locks: LockEntry[];
}

export interface CloudIdentity {
  member: { name: string };
  role: Role;
  church: { name: string };
}

/** A media file on its way to the church or from it. */
export interface Transfer {
  /** The file's. */
  id: string;
  name: string;
  direction: 'up' | 'down';
  state: 'waiting' | 'active' | 'failed';
  /** Bytes, as `total`. */
  done: number;
  total: number;
  /** Why it failed. */
  reason: string | null;
}

export const NO_CLOUD: CloudStatus = {
  mode: 'local',
  identity: null,
  sync: { state: 'off', waiting: 0, message: null },
  transfers: [],
  downloads: 0,
  unread: 0,
  campuses: [],
  campusId: null,
  presence: [],
  locks: [],
};
