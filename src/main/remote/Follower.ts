import { type RawData, WebSocket } from 'ws';
import { mainT } from '../../i18n/said.ts';
import { type Raw, roundTo } from '../../shared/library/cleaning.ts';
import { cleanLayersNow, onThisClock } from '../../shared/remote/followedLayers.ts';
import { API_PREFIX, type LayersNow, type RemoteRequest, UNPAIRED } from '../../shared/remote/remoteMessages.ts';
import type { FollowStatus } from '../../shared/remote/status.ts';
import type { Clock, Stop } from '../base/clock.ts';
import { jsonRecord } from '../base/jsonRecord.ts';
import type { Log } from '../base/log.ts';
import { requestFailure } from '../base/reasonOf.ts';
import type { MediaRegistry } from '../library/media/MediaRegistry.ts';
import type { Layers } from '../show/Layers.ts';
import { type Leader, mediaOf } from './leader.ts';

const OPEN_WITHIN_MS = 5000;
const RETRY_MS = 2000;
const PING_MS = 5000;
/** A leader that has lost its power or its cable says nothing of it. */
const MOST_SILENT_PINGS = 3;
/** An answer that took longer says too little of the leader's clock. */
const LONGEST_TRIP_MS = 2000;

const OFF: FollowStatus = { state: 'off', leader: null, error: null, latencyMs: null };

export interface FollowerNeeds {
  clock: Clock;
  log: Pick<Log, 'info' | 'warn'>;
  layers: Pick<Layers, 'now' | 'mirror'>;
  media: Pick<MediaRegistry, 'remote'>;
  /** After each change of the status. */
  onChange(): void;
}

/** Keeps on this computer's screens what another one, the leader, has on its own. */
export class Follower {
  readonly #needs: FollowerNeeds;
  #leader: Leader | null = null;
  #status = OFF;
  #socket: WebSocket | null = null;
  #stopPings: Stop = () => {};
  #cancelRetry: Stop = () => {};
  #silentPings = 0;
  /** The leader's clock minus this one's, in ms. It outlives a connection. */
  #offset = 0;
  /** What the leader said last, in its own times. */
  #told: LayersNow | null = null;

  constructor(needs: FollowerNeeds) {
    this.#needs = needs;
  }

  get(): FollowStatus {
    return this.#status;
  }

  start(leader: Leader): void {
    this.stop();
    this.#leader = leader;
    this.#needs.media.remote = (url, range) => mediaOf(leader, url, range);
    this.#connect(leader);
  }

  /** What is live stays. */
  stop(): void {
    this.#leader = null;
    this.#needs.media.remote = null;
    this.#cancelRetry();
    this.#disconnect();
    this.#say(OFF);
  }

  #connect(leader: Leader): void {
    const { clock, log } = this.#needs;
    const { address, token } = leader;
    this.#say({ ...this.#status, state: 'connecting', leader: address });
    const socket = new WebSocket(`ws://${address}${API_PREFIX}/ws?token=${encodeURIComponent(token)}`, {
      handshakeTimeout: OPEN_WITHIN_MS,
    });
    this.#socket = socket;
    socket.on('open', () => {
      // The clocks are compared first: what is live then comes in the right times at once.
      this.#ping();
      this.#send({ type: 'follow' });
      this.#stopPings = clock.every(PING_MS, () => this.#ping());
      log.info(`Following ${address}`);
      this.#say({ ...this.#status, state: 'following', error: null });
    });
    socket.on('message', (data) => this.#take(data));
    socket.on('unexpected-response', (_request, { statusCode }) => {
      const t = mainT();
      if (statusCode === 401) this.#fail(t('errors.followForgotten'), { retry: false });
      else this.#fail(t('errors.followAnswered', { status: String(statusCode) }), { retry: true });
    });
    socket.on('error', (error) => this.#fail(requestFailure(error), { retry: true }));
    socket.on('close', (code) => {
      if (code === UNPAIRED) this.#fail(mainT()('errors.followRemoved'), { retry: false });
      else this.#fail(mainT()('errors.followLost'), { retry: true });
    });
  }

  #fail(error: string, { retry }: { retry: boolean }): void {
    const leader = this.#leader;
    if (!leader) return;
    this.#disconnect();
    // It may be off for days.
    if (error !== this.#status.error) this.#needs.log.warn(`Follow ${leader.address}: ${error}`);
    this.#say({ state: retry ? 'connecting' : 'error', leader: leader.address, error, latencyMs: null });
    if (retry) this.#cancelRetry = this.#needs.clock.after(RETRY_MS, () => this.#connect(leader));
  }

  /** Nothing more is heard of the connection. */
  #disconnect(): void {
    this.#stopPings();
    this.#silentPings = 0;
    this.#told = null;
    // One that ends before it has opened says so as an error.
    this.#socket
      ?.removeAllListeners()
      .on('error', () => {})
      .terminate();
    this.#socket = null;
  }

  #ping(): void {
    if (this.#silentPings === MOST_SILENT_PINGS) return void this.#fail(mainT()('errors.followLost'), { retry: true });
    this.#silentPings++;
    this.#send({ type: 'ping', id: `ping:${this.#needs.clock.now()}` });
  }

  #take(data: RawData): void {
    this.#silentPings = 0;
    const message = jsonRecord(String(data)) ?? {};
    if (message.type === 'pong') this.#compareClocks(message);
    if (message.type !== 'layers') return;
    const told = cleanLayersNow(message);
    if (!told) return;
    this.#told = told;
    const { sentAt } = message;
    if (typeof sentAt === 'number') {
      const latencyMs = roundTo(Math.max(0, this.#needs.clock.now() + this.#offset - sentAt), 1);
      this.#say({ ...this.#status, latencyMs });
    }
    this.#mirror(told);
  }

  #compareClocks({ id, now: theirs }: Raw): void {
    const [, sent] = /^ping:(\d+)/.exec(String(id)) ?? [];
    if (sent === undefined || typeof theirs !== 'number') return;
    const tripMs = this.#needs.clock.now() - Number(sent);
    if (tripMs < 0 || tripMs >= LONGEST_TRIP_MS) return;
    const offset = theirs - (Number(sent) + tripMs / 2);
    // On a busy network an answer cannot tell a moved clock from a slow way.
    if (Math.abs(offset - this.#offset) <= tripMs / 2) return;
    this.#offset = offset;
    const told = this.#told;
    // What this computer's operator has done since stays until the leader changes something.
    if (told && this.#needs.layers.now().origin === told.origin) this.#mirror(told);
  }

  #mirror(told: LayersNow): void {
    const { layers } = this.#needs;
    layers.mirror(onThisClock(told, this.#offset, layers.now()));
  }

  #send(message: RemoteRequest): void {
    this.#socket?.send(JSON.stringify(message));
  }

  #say(status: FollowStatus): void {
    this.#status = status;
    this.#needs.onChange();
  }
}
