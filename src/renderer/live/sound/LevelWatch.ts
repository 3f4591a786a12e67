const CLIP_DB = -1;
const CLIP_HOLD_MS = 2000;
const SILENT_DB = -50;
const SILENT_MS = 1500;
const LOW_DB = -30;
const LOW_MS = 3000;

/** `off` is a device that cannot be heard at all. */
export type LevelState = 'good' | 'low' | 'silent' | 'clipping' | 'muted' | 'off';

/** Tells from the peaks of one input whether its sound can be used. */
export class LevelWatch {
  #quietSince: number | null = null;
  #lowSince: number | null = null;
  #clippedAt = Number.NEGATIVE_INFINITY;

  /** `now` in ms, on a clock that never goes back. What is muted tells nothing about its sound. */
  feed(db: number, now: number, muted = false): Exclude<LevelState, 'off'> {
    if (muted) return 'muted';
    if (db >= CLIP_DB) this.#clippedAt = now;
    this.#quietSince = db < SILENT_DB ? (this.#quietSince ?? now) : null;
    this.#lowSince = db < LOW_DB ? (this.#lowSince ?? now) : null;
    if (now - this.#clippedAt < CLIP_HOLD_MS) return 'clipping';
    if (this.#quietSince !== null && now - this.#quietSince >= SILENT_MS) return 'silent';
    if (this.#lowSince !== null && now - this.#lowSince >= LOW_MS) return 'low';
    return 'good';
  }
}
