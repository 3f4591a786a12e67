import { failure, SaidError } from '../../../i18n/said.ts';
import type { Clock, Stop } from '../../base/clock.ts';
import type { Log } from '../../base/log.ts';
import { requestFailure } from '../../base/reasonOf.ts';
import { Tickets } from '../../base/Tickets.ts';
import { type HostedAi, HostedError } from '../HostedAi.ts';
import { floatToInt16LE } from './floatToInt16LE.ts';
import { ListenSession } from './ListenSession.ts';
import { listenUrl } from './listenUrl.ts';
import { type Sound, SpeechConnection, type SpeechEnd, type TimedResult } from './SpeechConnection.ts';

/** Before each attempt since the last result; the last one goes on. */
const BACKOFF_MS = [500, 1000, 2000, 5000];
const LONGEST_BACKOFF_MS = 10_000;
/** Two seconds of sound wait for a connection: what is older would come too late. */
const MOST_HELD = 64_000;
/** Closed in an orderly way, or by the line. */
const USUAL_CODES = [1000, 1005, 1006];

type State = 'idle' | 'connecting' | 'reconnecting' | 'open' | 'closing' | 'closed';

export interface DeepgramStreamNeeds {
  clock: Clock;
  log: Pick<Log, 'warn'>;
  /** Where sound is streamed to. */
  address: string;
  /** The church's own. Without one it listens through the platform. */
  key: string | null;
  hosted: Pick<HostedAi, 'start' | 'beat'>;
  /** Answers the number of one that opens. The times of each begin at 0, so that they alone do not tell its results from those of others. */
  countConnection(): number;
}

export interface SpeechListener {
  /** Also the last ones after `stop`, and those without words. The id is that of a stretch of sound, which may be understood better later. */
  onResult(result: TimedResult & { id: string }): void;
  /** What the operator should know. */
  onError(message: string): void;
}

/** Listens in the cloud: from `start` to `stop` the preacher's sound leaves this computer, over one connection after the other. */
export class DeepgramStream {
  readonly #needs: DeepgramStreamNeeds;
  readonly #tickets = new Tickets();
  #listener: SpeechListener | null = null;
  #isWanted = false;
  /** Since the last result. */
  #attempts = 0;
  #connection: SpeechConnection | null = null;
  #cancelReconnect: Stop = () => {};
  /** What came while no connection was open. */
  #held: Sound[] = [];
  /** With the platform. */
  readonly #session: ListenSession;

  constructor(needs: DeepgramStreamNeeds) {
    this.#needs = needs;
    this.#session = new ListenSession(needs);
  }

  get state(): State {
    if (!this.#isWanted) return this.#connection ? 'closing' : this.#listener ? 'closed' : 'idle';
    if (this.#connection?.isOpen) return 'open';
    return this.#attempts === 0 ? 'connecting' : 'reconnecting';
  }

  start(listener: SpeechListener): void {
    if (this.#isWanted) return;
    this.#listener = listener;
    this.#isWanted = true;
    this.#attempts = 0;
    void this.#connect();
  }

  /** Samples at 16 kHz, from -1 to 1. */
  send(samples: Float32Array): void {
    if (!this.#isWanted || samples.length === 0) return;
    const sound = { bytes: floatToInt16LE(samples), at: this.#needs.clock.now() };
    if (this.#connection?.isOpen) this.#connection.send(sound);
    else this.#hold(sound);
  }

  /** Done when the service has said the last of what it heard. */
  async stop(): Promise<void> {
    await Promise.all([this.#giveUp(), this.#connection?.end()]);
  }

  async #connect(): Promise<void> {
    const { key, hosted } = this.#needs;
    const isStillWanted = this.#tickets.take();
    try {
      const grant = key === null ? await hosted.start() : null;
      if (!isStillWanted()) return;
      if (grant) this.#session.keep(grant.sessionId);
      this.#connection = this.#open(grant ? `Bearer ${grant.token}` : `Token ${key}`);
    } catch (error) {
      if (!isStillWanted()) return;
      if (error instanceof HostedError && error.final) this.#refused(error);
      else this.#failed(error);
    }
  }

  #open(authorization: string): SpeechConnection {
    const { clock, address, countConnection } = this.#needs;
    const number = countConnection();
    const connection: SpeechConnection = new SpeechConnection({
      clock,
      address: listenUrl(address),
      authorization,
      onOpen: () => {
        for (const sound of this.#held) connection.send(sound);
        this.#held = [];
      },
      onResult: (result) => {
        this.#attempts = 0;
        this.#listener?.onResult({ ...result, id: `${number}-${result.start}` });
      },
      onEnd: (end) => {
        if (this.#connection === connection) this.#ended(end);
      },
    });
    return connection;
  }

  #ended({ code, refusal, error }: SpeechEnd): void {
    const { log, key } = this.#needs;
    this.#connection = null;
    if (!this.#isWanted) return;
    if (refusal === 402) {
      this.#refused(failure('aiMain.deepgramNoCredit'));
    } else if (key !== null && (refusal === 401 || refusal === 403)) {
      this.#refused(failure('aiMain.deepgramKeyRefused'));
    } else if (refusal !== null) {
      this.#failed(failure('aiMain.deepgramAnswered', { status: String(refusal) }));
    } else if (error) {
      this.#failed(error);
    } else {
      if (!USUAL_CODES.includes(code)) log.warn(`Deepgram closed the stream (code ${code}); reconnecting.`);
      this.#reconnect();
    }
  }

  /** To try again will not help. */
  #refused(error: SaidError): void {
    void this.#giveUp();
    this.#report(error);
  }

  #failed(error: unknown): void {
    this.#reconnect();
    this.#report(error instanceof SaidError ? error : failure('aiMain.deepgramUnreachable', { reason: requestFailure(error) }));
  }

  #report({ message }: SaidError): void {
    this.#needs.log.warn(message);
    this.#listener?.onError(message);
  }

  #reconnect(): void {
    const delay = BACKOFF_MS[this.#attempts] ?? LONGEST_BACKOFF_MS;
    this.#attempts++;
    this.#cancelReconnect = this.#needs.clock.after(delay, () => void this.#connect());
  }

  #giveUp(): Promise<void> {
    this.#isWanted = false;
    this.#tickets.take();
    this.#cancelReconnect();
    this.#held = [];
    return this.#session.end();
  }

  #hold(sound: Sound): void {
    this.#held.push(sound);
    let bytes = this.#held.reduce((sum, held) => sum + held.bytes.length, 0);
    while (bytes > MOST_HELD && this.#held.length > 1) bytes -= this.#held.shift()?.bytes.length ?? 0;
  }
}
