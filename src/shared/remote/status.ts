import type { PairedClient } from './clients.ts';

/** Of the server that phones and control apps speak to. */
export interface RemoteStatus {
  running: boolean;
  /** That of HTTP; HTTPS and the line protocol have the next two. */
  port: number;
  /** Why it could not start, in words for the operator. */
  error: string | null;
  /** Where phones find it, the best one first. */
  addresses: string[];
  /** A code of the first address; null without one. */
  qrSvg: string | null;
  /** Open connections, whoever is behind them. */
  connected: number;
  clients: PairedClient[];
  /** Where a phone or laptop shares its screen; null while nothing takes it in. */
  castUrl: string | null;
}

/** Whether this computer shows what another one, the leader, has on Live. */
export interface FollowStatus {
  state: 'off' | 'connecting' | 'following' | 'error';
  /** Its address, `host:port`. */
  leader: string | null;
  /** What went wrong last, in words for the operator. */
  error: string | null;
  /** How late its last change was here; null until one came. */
  latencyMs: number | null;
}
