/** Of the server that phones and control apps speak to. */
export interface RemoteStatus {
  running: boolean;
  connected: number;
}

/** Whether this computer shows what another one, the leader, has on Live. */
export interface FollowStatus {
  state: 'off' | 'connecting' | 'following' | 'error';
  /** Its name. */
  leader: string | null;
}
