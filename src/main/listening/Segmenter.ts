import { AUDIO_CHUNK, AUDIO_RATE } from '../../shared/listening/microphone.ts';

const CHUNK_MS = (AUDIO_CHUNK / AUDIO_RATE) * 1000;
/** The quietest moment of so many chunks is the level of the room: speech has gaps between its words, a fan has none. */
const ROOM_CHUNKS = 40;
const LEAST_LEVEL = 0.006;
const ABOVE_ROOM = 3;
/** One loud chunk is a cough or a chair. */
const ONSET_CHUNKS = 2;
/** At the end of a piece. */
const QUIET_CHUNKS = 2;
/** After such a gap in what the microphone delivers, something else is being said. */
const GAP_MS = 2000;

/** Some speech between two pauses, as it is so far or as a whole. Times are in ms since 1970. */
export interface SpeechPiece {
  /** From 1. */
  id: number;
  final: boolean;
  pcm: Float32Array;
  startedAt: number;
  endedAt: number;
}

export interface SegmenterOptions {
  partialEveryMs: number;
  /** Quiet that ends a piece. */
  pauseMs: number;
  maxPieceMs: number;
  /** Kept from before the first word. */
  prerollMs: number;
}

/** For a preacher. */
export const DEFAULT_SEGMENTER: SegmenterOptions = { partialEveryMs: 500, pauseMs: 600, maxPieceMs: 12_000, prerollMs: 300 };

/** Cuts the sound of a microphone into pieces of speech. */
export class Segmenter {
  readonly #options: SegmenterOptions;
  readonly #offer: (piece: SpeechPiece) => void;
  #levels: number[] = [];
  /** Those of the piece, or the last ones before it. */
  #chunks: Float32Array[] = [];
  #speaking = false;
  #onset = 0;
  #pieces = 0;
  #startedAt = 0;
  #quietMs = 0;
  #sinceOfferMs = 0;
  #lastAt = 0;

  constructor(offer: (piece: SpeechPiece) => void, options: Partial<SegmenterOptions> = {}) {
    this.#options = { ...DEFAULT_SEGMENTER, ...options };
    this.#offer = offer;
  }

  /** 100 ms, which ended at `at`. */
  push(chunk: Float32Array, at: number): void {
    if (at - this.#lastAt > GAP_MS) this.flush();
    this.#lastAt = at;
    const isSpeech = this.#hearsSpeech(chunk);
    this.#chunks.push(chunk);
    if (this.#speaking) this.#goOn(isSpeech, at);
    else this.#wait(isSpeech, at);
  }

  /** Nothing more comes: what was being said is offered as it is. */
  flush(): void {
    if (this.#speaking) this.#end(this.#lastAt);
    this.#chunks = [];
  }

  #hearsSpeech(chunk: Float32Array): boolean {
    const level = Math.sqrt(chunk.reduce((sum, sample) => sum + sample * sample, 0) / chunk.length);
    this.#levels = [...this.#levels, level].slice(-ROOM_CHUNKS);
    return level > Math.max(Math.min(...this.#levels) * ABOVE_ROOM, LEAST_LEVEL);
  }

  #wait(isSpeech: boolean, at: number): void {
    const most = this.#options.prerollMs / CHUNK_MS + 1;
    if (this.#chunks.length > most) this.#chunks.shift();
    this.#onset = isSpeech ? this.#onset + 1 : 0;
    if (this.#onset < ONSET_CHUNKS) return;
    this.#speaking = true;
    this.#pieces++;
    this.#startedAt = at - this.#chunks.length * CHUNK_MS;
    this.#quietMs = 0;
    this.#sinceOfferMs = 0;
  }

  #goOn(isSpeech: boolean, at: number): void {
    const { partialEveryMs, pauseMs, maxPieceMs } = this.#options;
    this.#quietMs = isSpeech ? 0 : this.#quietMs + CHUNK_MS;
    this.#sinceOfferMs += CHUNK_MS;
    if (this.#quietMs >= pauseMs || this.#chunks.length * CHUNK_MS >= maxPieceMs) {
      this.#end(at);
    } else if (this.#sinceOfferMs >= partialEveryMs && this.#quietMs < pauseMs / 2) {
      this.#sinceOfferMs = 0;
      this.#offerPiece(this.#chunks, at, { final: false });
    }
  }

  #end(at: number): void {
    const tooQuiet = Math.max(0, this.#quietMs / CHUNK_MS - QUIET_CHUNKS);
    const kept = this.#chunks.slice(0, Math.max(1, this.#chunks.length - tooQuiet));
    const left = this.#chunks.length - kept.length;
    this.#chunks = [];
    this.#speaking = false;
    this.#onset = 0;
    this.#offerPiece(kept, at - left * CHUNK_MS, { final: true });
  }

  #offerPiece(chunks: readonly Float32Array[], endedAt: number, { final }: { final: boolean }): void {
    this.#offer({ id: this.#pieces, final, pcm: joined(chunks), startedAt: this.#startedAt, endedAt });
  }
}

function joined(chunks: readonly Float32Array[]): Float32Array {
  const all = new Float32Array(chunks.reduce((length, chunk) => length + chunk.length, 0));
  let at = 0;
  for (const chunk of chunks) {
    all.set(chunk, at);
    at += chunk.length;
  }
  return all;
}
