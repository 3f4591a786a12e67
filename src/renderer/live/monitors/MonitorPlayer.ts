import type { VideoContent, VideoTransport } from '../../../shared/show/layers.ts';
import { playModeOf, videoPosition, videoSpan } from '../../../shared/show/videoPosition.ts';

/** A monitor may run so far beside the screens before it jumps to their place. */
const DRIFT_S = 1;
const LOOK_EVERY_MS = 5000;

export interface MonitoredVideo {
  content: VideoContent;
  /** When it went live, in ms since 1970; undefined for one that is not live. */
  startedAt: number | undefined;
  /** Of a live one that the operator has moved or paused. */
  transport: VideoTransport | undefined;
}

/** Keeps a live video where the screens have it. One that is not live plays from its in point, again and again. */
export class MonitorPlayer {
  readonly #video: HTMLVideoElement;
  readonly #life = new AbortController();
  #shown: MonitoredVideo | null = null;

  constructor(video: HTMLVideoElement) {
    this.#video = video;
    const { signal } = this.#life;
    // A video in Preview begins at its in point, however near to the beginning that is.
    video.addEventListener('loadedmetadata', () => this.#place({ exactly: !this.#isLive || this.#shown?.transport !== undefined }), {
      signal,
    });
    video.addEventListener('ended', () => this.#finish(), { signal });
    const looking = setInterval(() => this.#isLive && this.#place({ exactly: false }), LOOK_EVERY_MS);
    signal.addEventListener('abort', () => clearInterval(looking));
    this.#watchFrames();
  }

  /** Also for the same file with other settings, and when the operator has moved or paused it. */
  follow(shown: MonitoredVideo): void {
    const moved = shown.transport !== undefined && shown.transport !== this.#shown?.transport;
    this.#shown = shown;
    const { inS, endS } = videoSpan(shown.content, Number.POSITIVE_INFINITY);
    // The browser repeats a whole file without a gap.
    this.#video.loop = this.#repeats && inS === 0 && endS === Number.POSITIVE_INFINITY;
    if (this.#isLive) this.#place({ exactly: moved });
    // The same file in Preview, now with a later in point.
    else if (this.#video.currentTime < inS) this.#place({ exactly: true });
  }

  stop(): void {
    this.#life.abort();
    // This frees its decoder and its connection at once.
    this.#video.removeAttribute('src');
    this.#video.load();
  }

  get #isLive(): boolean {
    return this.#shown?.startedAt !== undefined;
  }

  get #repeats(): boolean {
    return !this.#isLive || (this.#shown !== null && playModeOf(this.#shown.content) === 'loop');
  }

  #place({ exactly }: { exactly: boolean }): void {
    const video = this.#video;
    if (!this.#shown || video.readyState === HTMLMediaElement.HAVE_NOTHING) return;
    const { content, ...run } = this.#shown;
    const { at, ended, paused } = videoPosition(content, { ...run, duration: video.duration }, Date.now());
    if (exactly || Math.abs(video.currentTime - at) > DRIFT_S) video.currentTime = at;
    if (ended || paused) video.pause();
    else if (video.paused) this.#play();
  }

  #watchFrames(): void {
    this.#video.requestVideoFrameCallback(() => {
      if (this.#life.signal.aborted) return;
      this.#watchFrames();
      const outMs = this.#shown?.content.play?.outMs;
      if (outMs && this.#video.currentTime >= outMs / 1000 && !this.#video.seeking) this.#finish();
    });
  }

  /** At the out point, or at the end of the file. */
  #finish(): void {
    if (this.#repeats) {
      this.#video.currentTime = (this.#shown?.content.play?.inMs ?? 0) / 1000;
      this.#play();
    } else {
      this.#video.pause();
    }
  }

  #play(): void {
    // Another order may come before it has begun.
    this.#video.play().catch(() => {});
  }
}
