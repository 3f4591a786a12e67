import type { Duplex } from 'node:stream';

const MOST_WAITING = 1024 * 1024;

/** A reader who is slower than the show, or has stopped to read, misses news instead of filling the memory. Then he gets the newest. */
export class Backlog {
  readonly #socket: Duplex;
  readonly #missed = new Set<() => void>();

  constructor(socket: Duplex) {
    this.#socket = socket;
    socket.on('drain', () => {
      const missed = [...this.#missed];
      this.#missed.clear();
      for (const tellNewest of missed) this.tell(tellNewest);
    });
  }

  get isFull(): boolean {
    return this.#socket.writableLength > MOST_WAITING;
  }

  /** Of each kind of news, the same function every time. */
  tell(tellNewest: () => void): void {
    if (this.isFull) this.#missed.add(tellNewest);
    else tellNewest();
  }
}
