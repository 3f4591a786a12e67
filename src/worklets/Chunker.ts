/** Makes chunks of one length of sound that comes in blocks of any. */
export class Chunker {
  readonly #length: number;
  readonly #send: (chunk: Float32Array) => void;
  #chunk: Float32Array;
  #filled = 0;

  constructor(length: number, send: (chunk: Float32Array) => void) {
    this.#length = length;
    this.#send = send;
    this.#chunk = new Float32Array(length);
  }

  /** A chunk that is sent belongs to whoever gets it. */
  take(block: Float32Array): void {
    for (let at = 0; at < block.length; ) {
      const part = block.subarray(at, at + this.#length - this.#filled);
      this.#chunk.set(part, this.#filled);
      this.#filled += part.length;
      at += part.length;
      if (this.#filled < this.#length) return;
      this.#send(this.#chunk);
      this.#chunk = new Float32Array(this.#length);
      this.#filled = 0;
    }
  }
}
