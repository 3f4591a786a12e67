import type { Duplex } from 'node:stream';

const MOST_WAITING = 1024 * 1024;

/** What waits for a reader who is slower than the show, or has stopped to read: it must not fill the memory. */
export class Backlog {
  readonly #stream: Duplex;
  /** News that he was not told. */
  readonly #missed = new Set<() => void>();
  /** Questions of his that wait for an answer. */
  #waiting: (() => void)[] = [];

  constructor(stream: Duplex) {
    this.#stream = stream;
    stream.on('drain', () => this.#goOn());
  }

  /** Of each kind of news, the same function every time. While too much waits he misses them, and then gets the newest. */
  tell(tellNewest: () => void): void {
    if (this.#stream.writableLength > MOST_WAITING) this.#missed.add(tellNewest);
    else tellNewest();
  }

  /** Settles when he has read enough to be answered; never when he leaves before. */
  async room(most = MOST_WAITING): Promise<void> {
    while (this.#stream.writableLength > most) await new Promise<void>((go) => this.#waiting.push(go));
  }

  #goOn(): void {
    const waiting = [...this.#missed, ...this.#waiting];
    this.#missed.clear();
    this.#waiting = [];
    for (const go of waiting) go();
  }
}
