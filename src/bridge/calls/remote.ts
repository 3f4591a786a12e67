export interface RemoteCalls {
  /** Paired devices stay paired. */
  'remote.newPin'(): void;
  /** Ends its connections as well. */
  'remote.removeClient'(id: string): void;
  /** Answers when the leader, `host` or `host:port`, has accepted the PIN. */
  'follow.start'(leader: string, pin: string): void;
  'follow.stop'(): void;
}
