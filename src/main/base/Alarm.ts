import type { Clock, Stop } from './clock.ts';

/** So soon it is noticed that the computer slept or that its clock was set. */
const LOOK_EVERY_MS = 1000;

/** Runs one thing at a time of day. */
export class Alarm {
  readonly #clock: Clock;
  #at: number | null = null;
  #stop: Stop = () => {};

  constructor(clock: Clock) {
    this.#clock = clock;
  }

  /** In ms since 1970; null when nothing is due. */
  get at(): number | null {
    return this.#at;
  }

  /** In the place of what was due. */
  set(at: number, run: () => void): void {
    this.clear();
    this.#at = at;
    const look = () => {
      const left = at - this.#clock.now();
      if (left > 0) {
        this.#stop = this.#clock.after(Math.min(left, LOOK_EVERY_MS), look);
      } else {
        this.#at = null;
        run();
      }
    };
    this.#stop = this.#clock.after(Math.min(Math.max(at - this.#clock.now(), 0), LOOK_EVERY_MS), look);
  }

  clear(): void {
    this.#stop();
    this.#at = null;
  }
}
