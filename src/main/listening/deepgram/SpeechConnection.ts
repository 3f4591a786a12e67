import { WebSocket } from 'ws';
import { AUDIO_RATE } from '../../../shared/listening/microphone.ts';
import type { Clock, Stop } from '../../base/clock.ts';
import { jsonRecord } from '../../base/jsonRecord.ts';
import { readResult, type SpeechResult } from './readResult.ts';
import { SoundTimes } from './SoundTimes.ts';

const HANDSHAKE_MS = 8000;
/** The service closes a connection on which nothing comes for a while. */
const KEEP_ALIVE_MS = 5000;
/** For its last results. */
const CLOSES_WITHIN_MS = 3000;
const BYTES_PER_MS = (AUDIO_RATE * 2) / 1000;

/** 16-bit samples of one channel. */
export interface Sound {
  bytes: Buffer;
  /** When it ended. */
  at: number;
}

/** `heardAt` is when the words ended. */
export type TimedResult = SpeechResult & { heardAt: number };

/** How a connection ended, or why there was none. */
export interface SpeechEnd {
  code: number;
  /** Of the answer with which the service refused to listen. */
  refusal: number | null;
  error: Error | null;
}

export interface SpeechConnectionNeeds {
  clock: Clock;
  address: string;
  authorization: string;
  onOpen(): void;
  onResult(result: TimedResult): void;
  /** Once, and nothing after it. */
  onEnd(end: SpeechEnd): void;
}

/** One connection to cloud speech, from its opening on. */
export class SpeechConnection {
  readonly #needs: SpeechConnectionNeeds;
  readonly #socket: WebSocket;
  readonly #closed: Promise<unknown>;
  readonly #times = new SoundTimes();
  #sentAt = 0;
  #stopTimer: Stop = () => {};

  /** Fails at once when the address or the authorization cannot be one. */
  constructor(needs: SpeechConnectionNeeds) {
    const { address, authorization, onEnd } = needs;
    this.#needs = needs;
    // Sound hardly gets smaller, and would go out later.
    const options = { headers: { authorization }, handshakeTimeout: HANDSHAKE_MS, perMessageDeflate: false };
    const socket = new WebSocket(address, options);
    this.#socket = socket;
    let refusal: number | null = null;
    let error: Error | null = null;
    socket.on('open', () => this.#opened());
    socket.on('message', (data, isBinary) => {
      if (!isBinary) this.#take(String(data));
    });
    socket.on('unexpected-response', (_request, { statusCode = 0 }) => {
      refusal = statusCode;
      socket.terminate();
    });
    socket.on('error', (problem) => {
      error = problem;
      socket.terminate();
    });
    this.#closed = new Promise((closed) => socket.on('close', closed));
    socket.on('close', (code) => {
      this.#stopTimer();
      onEnd({ code, refusal, error });
    });
  }

  get isOpen(): boolean {
    return this.#socket.readyState === WebSocket.OPEN;
  }

  send({ bytes, at }: Sound): void {
    this.#times.add(bytes.length / BYTES_PER_MS, at);
    this.#write(bytes);
  }

  /** What the service has yet to say of the sound that it got still comes. */
  async end(): Promise<void> {
    this.#stopTimer();
    if (this.isOpen) {
      this.#write(JSON.stringify({ type: 'CloseStream' }));
      this.#stopTimer = this.#needs.clock.after(CLOSES_WITHIN_MS, () => this.#socket.terminate());
    } else this.#socket.terminate();
    await this.#closed;
  }

  #opened(): void {
    const { clock, onOpen } = this.#needs;
    this.#sentAt = clock.now();
    this.#stopTimer = clock.every(KEEP_ALIVE_MS / 2, () => {
      if (clock.now() - this.#sentAt >= KEEP_ALIVE_MS) this.#write(JSON.stringify({ type: 'KeepAlive' }));
    });
    onOpen();
  }

  #write(data: Buffer | string): void {
    this.#socket.send(data);
    this.#sentAt = this.#needs.clock.now();
  }

  #take(message: string): void {
    const result = readResult(jsonRecord(message) ?? {});
    if (!result) return;
    const { start, duration } = result;
    const heardAt = this.#times.heardAt((start + duration) * 1000) ?? this.#needs.clock.now();
    this.#needs.onResult({ ...result, heardAt });
  }
}
