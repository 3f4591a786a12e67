import type { Role } from './permissions.ts';

/** Where this computer's library belongs. */
export interface CloudStatus {
  /** `local` while it is this computer's own. */
  mode: 'local' | 'member' | 'owner';
  /** Who is signed in; null also until that is known. */
  identity: CloudIdentity | null;
}

export interface CloudIdentity {
  member: { name: string };
  role: Role;
  church: { name: string };
}

export const NO_CLOUD: CloudStatus = { mode: 'local', identity: null };
