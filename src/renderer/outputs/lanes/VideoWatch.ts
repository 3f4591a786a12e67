const MOVED_S = 0.01;
const SLOW_FRAME_MS = 1500;
const STUCK_MS = 3000;
const NO_FRAME_STUCK_MS = 15_000;
const SEEK_STUCK_MS = 4000;

/** What a video does now. Times are those of the page's steady clock, in ms. */
export interface VideoPulse {
  now: number;
  /** Where it is, in seconds. */
  mediaTime: number;
  lastFrameAt: number;
  /** It should move. */
  playing: boolean;
  seeking: boolean;
  failed: boolean;
}

/** Tells a video that stands still for good from one that only has a hard time. */
export class VideoWatch {
  #mediaTime = Number.NaN;
  #movedAt: number;
  #seekingSince: number | null = null;

  constructor(now: number) {
    this.#movedAt = now;
  }

  check({ now, mediaTime, lastFrameAt, playing, seeking, failed }: VideoPulse): 'ok' | 'slow' | 'stuck' {
    if (failed) return 'stuck';
    this.#seekingSince = seeking ? (this.#seekingSince ?? now) : null;
    if (this.#seekingSince !== null && now - this.#seekingSince > SEEK_STUCK_MS) return 'stuck';
    const moved = Math.abs(mediaTime - this.#mediaTime) > MOVED_S;
    if (!playing || Number.isNaN(this.#mediaTime) || moved) {
      this.#mediaTime = mediaTime;
      this.#movedAt = now;
    }
    if (!playing) return 'ok';
    if (now - this.#movedAt > STUCK_MS || now - lastFrameAt > NO_FRAME_STUCK_MS) return 'stuck';
    return now - lastFrameAt > SLOW_FRAME_MS ? 'slow' : 'ok';
  }
}
