import { type LevelState, LevelWatch } from './LevelWatch.ts';
import { FLOOR_DB } from './loudness.ts';

/** In one reading. */
const FALLS_DB = 1.5;
const HOLD_MS = 1200;

export interface Reading {
  /** Where the bar ends. */
  db: number;
  /** Where its mark stands. */
  peakDb: number;
  state: LevelState;
}

export const AT_REST: Reading = { db: FLOOR_DB, peakDb: FLOOR_DB, state: 'silent' };

/** What a meter shows of the peaks of one input: the bar jumps up and falls slowly, its mark stays for a while at the highest of them. */
export class Needle {
  readonly #watch = new LevelWatch();
  #shown = FLOOR_DB;
  #held = FLOOR_DB;
  #heldAt = Number.NEGATIVE_INFINITY;

  read(db: number, now: number, muted: boolean): Reading {
    this.#shown = Math.max(db, this.#shown - FALLS_DB);
    if (db >= this.#held || now - this.#heldAt > HOLD_MS) {
      this.#held = db;
      this.#heldAt = now;
    }
    // Judged by the slow bar, silence would be told seconds late.
    return { db: this.#shown, peakDb: this.#held, state: this.#watch.feed(db, now, muted) };
  }
}
