import type { WebSocket } from 'ws';
import type { Clock, Stop } from '../base/clock.ts';
import type { SharedPicture } from './SharedPicture.ts';

/** Pictures on their way to a page that has not said yet that it has taken them. */
const MOST_ON_THEIR_WAY = 3;

export interface Pace {
  /** The least time between two pictures; 0 for every one. */
  everyMs: number;
  /** Half as wide and high is enough. */
  small: boolean;
}

/**
 * One page that watches a source. It gets a picture when it is due and has taken those before, always the newest: pictures never queue, and
 * the last one always arrives.
 */
export class PictureWatcher {
  readonly #socket: WebSocket;
  readonly #pace: Pace;
  readonly #clock: Clock;
  #next: SharedPicture | null = null;
  #sentAt = Number.NEGATIVE_INFINITY;
  #onTheirWay = 0;
  #stopWaiting: Stop | null = null;

  constructor(socket: WebSocket, pace: Pace, clock: Clock) {
    this.#socket = socket;
    this.#pace = pace;
    this.#clock = clock;
    // All that a page says is that it has taken a picture.
    socket.on('message', () => {
      this.#onTheirWay = Math.max(0, this.#onTheirWay - 1);
      this.#send();
    });
    socket.on('close', () => this.#stopWaiting?.());
  }

  offer(picture: SharedPicture): void {
    this.#next = picture;
    this.#send();
  }

  /** Something else about the source. */
  tell(about: object): void {
    if (this.#socket.readyState === this.#socket.OPEN) this.#socket.send(JSON.stringify(about));
  }

  close(): void {
    this.#socket.close();
  }

  #send(): void {
    if (!this.#next || this.#stopWaiting || this.#onTheirWay >= MOST_ON_THEIR_WAY || this.#socket.readyState !== this.#socket.OPEN) return;
    const waitMs = this.#pace.everyMs - (this.#clock.now() - this.#sentAt);
    if (waitMs > 0) {
      this.#stopWaiting = this.#clock.after(waitMs, () => {
        this.#stopWaiting = null;
        this.#send();
      });
      return;
    }
    this.#sentAt = this.#clock.now();
    this.#onTheirWay++;
    this.#socket.send(this.#next.message(this.#pace.small));
    this.#next = null;
  }
}
