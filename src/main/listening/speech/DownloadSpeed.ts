/** The speed is that of the last five seconds. */
const WINDOW_MS = 5000;
/** It jumps to and fro before. */
const LEAST_MS = 1000;

/** How fast a file comes, and how long the rest of it takes. */
export class DownloadSpeed {
  readonly #total: number;
  readonly #samples: { at: number; done: number }[];

  constructor(total: number, at: number, done: number) {
    this.#total = total;
    this.#samples = [{ at, done }];
  }

  /** Both are null while nothing can be said. */
  at(now: number, done: number): { bytesPerSec: number | null; etaSec: number | null } {
    const samples = this.#samples;
    samples.push({ at: now, done });
    while (samples.length > 2 && now - (samples[1]?.at ?? now) > WINDOW_MS) samples.shift();
    const [oldest = { at: now, done }] = samples;
    const span = now - oldest.at;
    const bytesPerSec = span >= LEAST_MS ? Math.round(((done - oldest.done) * 1000) / span) : null;
    return { bytesPerSec, etaSec: bytesPerSec ? Math.ceil((this.#total - done) / bytesPerSec) : null };
  }
}
