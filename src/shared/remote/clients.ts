/** Those that pair as a remote; any other is a control app. */
export const REMOTE_CLIENTS = ['remote', 'cast', 'follower'] as const;

/** A device that typed the PIN once. Times are ISO texts in UTC. */
export interface PairedClient {
  id: string;
  name: string;
  pairedAt: string;
  /** Null until it has come back. */
  lastSeenAt: string | null;
  /** `device` is a control app. */
  kind: 'remote' | 'device';
}
