import type { WebSocket } from 'ws';
import { inTurn } from '../src/main/base/inTurn.ts';
import { Segmenter, type SpeechPiece } from '../src/main/listening/Segmenter.ts';
import { AUDIO_RATE } from '../src/shared/listening/microphone.ts';

const BYTES_PER_MS = (AUDIO_RATE * 2) / 1000;

/** What was understood of a stretch of sound, in seconds since the first sound of the connection. */
interface Understood {
  text: string;
  start: number;
  duration: number;
  final?: boolean;
}

/** Turns sound into text. */
export type Hears = (sound: Float32Array) => Promise<string>;

/** One connection to cloud speech, as the service has it. It knows the time by the sound that it gets. */
export class SpeechLine {
  readonly authorization: string;
  readonly #socket: WebSocket;
  /** Everything that is no sound. */
  readonly orders: string[] = [];
  readonly sound: Buffer[] = [];
  /** What it says when the sound is over. */
  last: Understood | null = null;
  /** `silent`: it takes the sound and says nothing. */
  mood: 'there' | 'silent' = 'there';
  readonly #inTurn = inTurn();
  #waiting = 0;
  #soundMs = 0;
  #saidAt = 0;

  constructor(socket: WebSocket, authorization: string, hears: Hears | null) {
    this.#socket = socket;
    this.authorization = authorization;
    const segmenter = hears && new Segmenter((piece) => void this.#hear(piece, hears));
    socket.on('message', (data: Buffer, isBinary) => {
      if (isBinary) this.#take(data, segmenter);
      else this.#obey(JSON.parse(String(data)).type, segmenter);
    });
  }

  /** The service may say the same stretch again until it is final. */
  say({ text, start, duration, final = true }: Understood): void {
    this.#saidAt = this.#soundMs;
    if (this.mood === 'silent') return;
    const alternatives = [{ transcript: text, confidence: text ? 0.98 : 0, words: [] }];
    const place = { channel_index: [0, 1], start, duration };
    this.#socket.send(JSON.stringify({ type: 'Results', ...place, is_final: final, speech_final: final, channel: { alternatives } }));
  }

  close(code?: number): void {
    this.#socket.close(code);
  }

  /** As when the computer of the service goes away. */
  cut(): void {
    this.#socket.terminate();
  }

  #take(bytes: Buffer, segmenter: Segmenter | null): void {
    this.sound.push(bytes);
    this.#soundMs += bytes.length / BYTES_PER_MS;
    if (!segmenter) return;
    segmenter.push(samplesOf(bytes), this.#soundMs);
    // It says once a second that it hears, also when nobody speaks.
    if (this.#soundMs - this.#saidAt >= 1000) this.say({ text: '', start: this.#saidAt / 1000, duration: 1 });
  }

  async #hear({ pcm, startedAt, endedAt, final }: SpeechPiece, hears: Hears): Promise<void> {
    if (!final && this.#waiting > 0) return;
    this.#waiting++;
    const text = await this.#inTurn(() => hears(pcm));
    this.#waiting--;
    this.say({ text, start: startedAt / 1000, duration: (endedAt - startedAt) / 1000, final });
  }

  #obey(order: string, segmenter: Segmenter | null): void {
    this.orders.push(order);
    if (order !== 'CloseStream' || this.mood === 'silent') return;
    segmenter?.flush();
    if (this.last) this.say(this.last);
    // In its turn: what is still being heard is said before.
    void this.#inTurn(() => {}).then(() => this.close(1000));
  }
}

const samplesOf = (bytes: Buffer): Float32Array =>
  Float32Array.from({ length: bytes.length / 2 }, (_, index) => bytes.readInt16LE(index * 2) / 32_768);
