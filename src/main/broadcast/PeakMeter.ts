/** 20 ms at 2,000 samples a second. */
const CHUNK = 40;

/** Finds the loudest moment of each chunk of a sound, from 0 to 1. */
export class PeakMeter {
  readonly #peaks: number[] = [];
  /** Half a sample, whose other byte comes with the next piece. */
  #rest = Buffer.alloc(0);
  #peak = 0;
  #samples = 0;

  /** Signed 16-bit samples, the low byte first, cut anywhere. */
  push(piece: Uint8Array): void {
    const bytes = Buffer.concat([this.#rest, piece]);
    const whole = bytes.length - (bytes.length % 2);
    for (let at = 0; at < whole; at += 2) {
      this.#peak = Math.max(this.#peak, Math.abs(bytes.readInt16LE(at)) / 32_768);
      if (++this.#samples === CHUNK) this.#endChunk();
    }
    this.#rest = bytes.subarray(whole);
  }

  end(): number[] {
    if (this.#samples > 0) this.#endChunk();
    return this.#peaks;
  }

  #endChunk(): void {
    this.#peaks.push(this.#peak);
    this.#peak = 0;
    this.#samples = 0;
  }
}
