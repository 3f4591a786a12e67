import { isRecord, type Raw } from '../../shared/library/cleaning.ts';
import type { ApiAction } from '../../shared/remote/actions.ts';
import type { ApiSlide, ApiState } from '../../shared/remote/apiState.ts';
import {
  type CaptionMessage,
  type ReadingLanguage,
  type RemoteMessage,
  type RemoteRequest,
  UNPAIRED,
} from '../../shared/remote/remoteMessages.ts';
import type { Setlist } from '../../shared/remote/setlist.ts';
import { RemoteError } from '../texts/RemoteError.ts';
import { remoteT } from '../texts/remoteT.ts';
import { backoffDelay } from './backoffDelay.ts';
import { type ClockSample, estimateOffset, pingSample, pushSample, withSample } from './clockOffset.ts';
import { type LinkSocket, type LinkSurroundings, page } from './surroundings.ts';

const REQUEST_TIMEOUT_MS = 8000;
const HEARTBEAT_MS = 10_000;
/** Two and a half missed heartbeats. */
const SILENCE_MS = 25_000;
const WAKE_PING_MS = 4000;
/** After a change of network the browser itself may try for minutes. */
const OPENING_MS = 5000;
/** The last one is the standard's own code for somebody who may not come in. */
const UNPAIRED_CLOSE_CODES: readonly number[] = [UNPAIRED, 4403, 1008];
const ABNORMAL = 1006;

export type LinkStatus = 'connecting' | 'connected' | 'reconnecting';

export interface LinkEvents {
  /** The first after each opening of a socket, then one after every change. */
  onState(state: ApiState): void;
  onStatus(status: LinkStatus): void;
  /** How far the presenting computer's clock is ahead of this phone's, in ms. */
  onClockOffset(offsetMs: number): void;
  /** The computer does not know this phone any more. The link has stopped by then. */
  onUnauthorized(): void;
  onCaption(message: CaptionMessage): void;
  onCaptionsError(text: string): void;
}

interface Waiting {
  resolve(answer: Raw): void;
  reject(error: Error): void;
  stopTimer(): void;
}

type Asked = RemoteRequest extends infer Request ? (Request extends RemoteRequest ? Omit<Request, 'id' | 'lang'> : never) : never;

/** The one connection of this phone to the presenting computer. It comes back by itself until it is stopped or the phone is unpaired. */
export class RemoteLink {
  readonly #token: string;
  readonly #events: LinkEvents;
  readonly #page: LinkSurroundings;
  #socket: LinkSocket | null = null;
  #isStopped = true;
  #attempt = 0;
  #status: LinkStatus = 'connecting';
  #stopWaking = () => {};
  #stopRetry = () => {};
  /** The heartbeat of an open socket; before, what gives up its opening. */
  #stopWatch = () => {};
  #lastHeard = 0;
  #lastSeq = -1;
  /** Goes on over all sockets, so that a late answer never meets another question. */
  #lastId = 0;
  readonly #waiting = new Map<string, Waiting>();
  #samples: ClockSample[] = [];
  #captionLanguage: ReadingLanguage | null = null;
  /** What this socket was asked for last; undefined after a failure, so that it is asked again. */
  #captionsSent: ReadingLanguage | null | undefined = null;

  constructor(token: string, events: LinkEvents, surroundings = page) {
    this.#token = token;
    this.#events = events;
    this.#page = surroundings;
  }

  start(): void {
    if (!this.#isStopped) return;
    this.#isStopped = false;
    this.#stopWaking = this.#page.onWake(() => this.#wake());
    this.#open();
  }

  /** Nothing is told after this. */
  stop(): void {
    this.#isStopped = true;
    this.#stopWaking();
    this.#stopRetry();
    this.#dropSocket();
  }

  async action(action: ApiAction, args?: Raw): Promise<void> {
    dataOf(await this.request({ type: 'action', action, ...(args && { args }) }));
  }

  async setlist(): Promise<Setlist> {
    const data = dataOf(await this.request({ type: 'setlist' }));
    if (isSetlist(data)) return data;
    throw new RemoteError((t) => t('errors.setlistShape'));
  }

  async slides(itemId: string): Promise<ApiSlide[]> {
    const data = dataOf(await this.request({ type: 'slides', itemId }));
    if (Array.isArray(data)) return data;
    throw new RemoteError((t) => t('errors.slidesShape'));
  }

  /** Null for none. The choice holds for every later socket as well. */
  setCaptions(language: ReadingLanguage | null): void {
    this.#captionLanguage = language;
    this.#syncCaptions();
  }

  request(message: Asked, timeoutMs = REQUEST_TIMEOUT_MS): Promise<Raw> {
    const socket = this.#socket;
    return new Promise((resolve, reject) => {
      if (!socket?.isOpen() || this.#status !== 'connected') return reject(new RemoteError((t) => t('errors.notConnected')));
      this.#lastId += 1;
      const id = `r${this.#lastId}`;
      const stopTimer = this.#page.clock.after(timeoutMs, () => {
        this.#waiting.delete(id);
        reject(new RemoteError((t) => t('errors.timeout')));
      });
      this.#waiting.set(id, { resolve, reject, stopTimer });
      socket.send(JSON.stringify({ ...message, id, lang: remoteT().locale }));
    });
  }

  /** Whether the computer answered. */
  async ping(timeoutMs = REQUEST_TIMEOUT_MS): Promise<boolean> {
    const { clock } = this.#page;
    const sentAt = clock.now();
    try {
      const { now } = await this.request({ type: 'ping' }, timeoutMs);
      if (typeof now === 'number') this.#addClockSample(pingSample(sentAt, clock.now(), now));
      return true;
    } catch {
      return false;
    }
  }

  #open(): void {
    this.#stopRetry();
    const { clock } = this.#page;
    let hasOpened = false;
    // A socket that was replaced may still tell of itself.
    const isCurrent = () => this.#socket === socket;
    const socket = this.#page.openSocket(this.#token, {
      onOpen: () => {
        if (!isCurrent()) return;
        hasOpened = true;
        this.#lastHeard = clock.now();
        this.#stopWatch();
        this.#stopWatch = clock.every(HEARTBEAT_MS, () => this.#heartbeat());
      },
      onMessage: (data) => {
        if (!isCurrent()) return;
        this.#lastHeard = clock.now();
        if (typeof data === 'string') this.#receive(data);
      },
      onClose: (code) => {
        if (!isCurrent()) return;
        this.#socket = null;
        this.#closed(hasOpened, code);
      },
    });
    this.#socket = socket;
    this.#lastSeq = -1;
    this.#captionsSent = null;
    this.#stopWatch = clock.after(OPENING_MS, () => this.#dropSocket());
  }

  #receive(text: string): void {
    const message = parse(text);
    switch (message?.type) {
      case 'state':
        this.#takeState(message.state);
        return;
      case 'caption':
        if (typeof message.text === 'string' && typeof message.caption?.id === 'string') this.#events.onCaption(message);
        return;
      case 'result':
      case 'pong': {
        const waiting = this.#waiting.get(message.id ?? '');
        if (!waiting) return;
        this.#waiting.delete(message.id ?? '');
        waiting.stopTimer();
        waiting.resolve({ ...message });
      }
    }
  }

  #takeState(state: ApiState): void {
    if (state.seq < this.#lastSeq) return;
    this.#lastSeq = state.seq;
    if (typeof state.now === 'number') this.#addClockSample(pushSample(this.#page.clock.now(), state.now));
    this.#events.onState(state);
    if (this.#status === 'connected') return;
    this.#attempt = 0;
    this.#setStatus('connected');
    void this.ping();
    this.#syncCaptions();
  }

  #addClockSample(sample: ClockSample): void {
    this.#samples = withSample(this.#samples, sample);
    this.#events.onClockOffset(estimateOffset(this.#samples, this.#page.clock.now()));
  }

  #heartbeat(): void {
    if (this.#page.clock.now() - this.#lastHeard > SILENCE_MS) this.#dropSocket();
    else if (this.#status === 'connected') void this.ping();
  }

  /** Somebody looks at the phone again: he should not wait for a connection that died meanwhile. */
  async #wake(): Promise<void> {
    const socket = this.#socket;
    if (socket?.isOpen()) {
      if (this.#status !== 'connected' || (await this.ping(WAKE_PING_MS))) return;
      if (this.#socket === socket) this.#dropSocket();
      return;
    }
    this.#dropSocket();
    this.#attempt = 0;
    this.#open();
  }

  /** Its end is not waited for, which takes minutes when the network is gone. */
  #dropSocket(): void {
    const socket = this.#socket;
    this.#socket = null;
    socket?.close();
    this.#closed(true, ABNORMAL);
  }

  #closed(hadOpened: boolean, code: number): void {
    this.#stopWatch();
    for (const { reject, stopTimer } of this.#waiting.values()) {
      stopTimer();
      reject(new RemoteError((t) => t('errors.lost')));
    }
    this.#waiting.clear();
    if (this.#isStopped) return;
    if (UNPAIRED_CLOSE_CODES.includes(code)) {
      this.#unauthorized();
      return;
    }
    this.#setStatus('reconnecting');
    if (hadOpened) this.#scheduleRetry();
    else void this.#askWhyRefused();
  }

  /** A browser does not tell a computer that is away from one that refuses this phone. */
  async #askWhyRefused(): Promise<void> {
    const found = await this.#page.checkToken(this.#token);
    if (this.#isStopped || this.#socket) return;
    if (found === 'revoked') this.#unauthorized();
    else this.#scheduleRetry();
  }

  #scheduleRetry(): void {
    this.#stopRetry();
    this.#stopRetry = this.#page.clock.after(backoffDelay(this.#attempt, this.#page.random()), () => this.#open());
    this.#attempt += 1;
  }

  #unauthorized(): void {
    this.stop();
    this.#events.onUnauthorized();
  }

  #setStatus(status: LinkStatus): void {
    if (status === this.#status) return;
    this.#status = status;
    this.#events.onStatus(status);
  }

  async #syncCaptions(): Promise<void> {
    const language = this.#captionLanguage;
    const socket = this.#socket;
    if (this.#status !== 'connected' || language === this.#captionsSent) return;
    this.#captionsSent = language;
    try {
      dataOf(await this.request({ type: 'captions', language }));
    } catch (error) {
      if (this.#isStopped || this.#socket !== socket) return;
      if (this.#captionsSent === language) this.#captionsSent = undefined;
      const { message } = error instanceof Error ? error : { message: '' };
      this.#events.onCaptionsError(message || remoteT()('errors.captions'));
    }
  }
}

/** What the computer answered; fails with its own words when it refused. */
function dataOf({ ok, data, error }: Raw): unknown {
  if (ok === false) throw new Error(typeof error === 'string' ? error : '');
  return data;
}

const isSetlist = (data: unknown): data is Setlist => isRecord(data) && Array.isArray(data.songs);

/** Null for what is no JSON. */
function parse(text: string): RemoteMessage | null {
  try {
    return JSON.parse(text);
  } catch {
    return null;
  }
}
