import { pageAddress } from '../../../bridge/pageAddress.ts';
import { fileVolume } from '../../../shared/outputs/fileVolume.ts';
import { type ClipTiming, elapsedSince, mediaResumeAt, RESUME_MIN_S } from '../../../shared/outputs/resume.ts';
import type { OutputContent } from '../../../shared/show/layers.ts';
import { playModeOf } from '../../../shared/show/videoPosition.ts';
import type { LaneView } from './LaneView.ts';
import { VideoWatch } from './VideoWatch.ts';

export type OutputVideo = Extract<OutputContent, { kind: 'video' }>;

/** The first ones may come late, one by one. */
const FRAMES_BEFORE_SHOWN = 3;
const SHOWN_WITHIN_MS = 800;
/** Of a paused video, after it has reached its place. */
const PICTURE_AFTER_SEEK_MS = 200;
const WATCH_EVERY_MS = 500;
/** The very end has no picture. */
const LAST_PICTURE_S = 0.05;

export interface LaneVideoNeeds {
  /** Its picture stands. Once. */
  onPicture(): void;
  /** It will show nothing, or nothing more. */
  onFailed(): void;
  /** It has played to its end and is of the kind that tells. */
  onEnded(): void;
  /** It stands still at this second and does not come back by itself. */
  onStuck(at: number): void;
  /** With the layer's name in place of `{layer}`. */
  log(problem: string): void;
}

/** Plays one video as its settings say, from where it would be by now. */
export class LaneVideo implements LaneView {
  readonly el = document.createElement('video');
  readonly bornAt = performance.now();
  readonly #needs: LaneVideoNeeds;
  readonly #clip: ClipTiming;
  readonly #watch = new VideoWatch(this.bornAt);
  /** Ends all that listens to the video. */
  readonly #life = new AbortController();
  #content: OutputVideo;
  #lastFrameAt = this.bornAt;
  #frames = 0;
  #atPlace = false;
  #shown = false;
  #finished = false;
  #slow = false;

  /** `restartAt` is the second at which another copy of it got stuck, and from which this one is to play; else null. */
  constructor(content: OutputVideo, restartAt: number | null, needs: LaneVideoNeeds) {
    this.#needs = needs;
    this.#content = content;
    this.#clip = clipOf(content);
    const { el } = this;
    const { inS, outS, mode } = this.#clip;
    const from = restartAt ?? inS;
    el.crossOrigin = 'anonymous';
    el.playsInline = true;
    el.preload = 'auto';
    el.style.objectFit = content.fit;
    el.loop = mode === 'loop' && inS === 0 && outS === null;
    this.#setSound();
    this.#listen();
    el.src = pageAddress(content.mediaUrl) + (from > 0 ? `#t=${from.toFixed(3)}` : '');
    const beganBefore = content.transport !== undefined || this.#elapsed() >= RESUME_MIN_S;
    if (restartAt === null && beganBefore) el.addEventListener('loadedmetadata', () => void this.#resume(), { once: true });
    else this.#start();
  }

  /** The same video with another sound, or moved or paused by the operator. */
  follow(content: OutputVideo): void {
    // Frozen, it waits for the copy that takes its place and obeys then.
    if (this.#life.signal.aborted) return;
    const { transport } = content;
    const moved = transport && JSON.stringify(transport) !== JSON.stringify(this.#content.transport);
    this.#content = content;
    this.#setSound();
    if (!moved) return;
    this.#finished = false;
    const { ended } = this.#seek();
    if (ended) this.#finish();
    else if (transport.paused) this.el.pause();
    else this.#play();
  }

  /** Its last picture stays. */
  freeze(): void {
    this.#life.abort();
    this.el.pause();
  }

  /** Also frees the decoder, which the page would keep for a while. */
  stop(): void {
    this.freeze();
    this.el.removeAttribute('src');
    this.el.load();
  }

  #listen(): void {
    const { el } = this;
    const { signal } = this.#life;
    const everyFrame = () => {
      if (signal.aborted) return;
      el.requestVideoFrameCallback(everyFrame);
      this.#tookFrame();
    };
    el.requestVideoFrameCallback(everyFrame);
    el.addEventListener('play', () => this.#noteFrame(), { signal });
    el.addEventListener('ended', () => this.#finish(), { signal });
    el.addEventListener(
      'error',
      () => {
        this.#needs.log(`Video failed on {layer}: ${el.error?.message || 'unknown error'}`);
        this.#needs.onFailed();
      },
      { signal },
    );
    const watching = setInterval(() => this.#check(), WATCH_EVERY_MS);
    signal.addEventListener('abort', () => clearInterval(watching));
  }

  #start(): void {
    this.#atPlace = true;
    this.el.addEventListener('playing', () => setTimeout(() => this.#show(), SHOWN_WITHIN_MS), { once: true, signal: this.#life.signal });
    this.#play();
  }

  /** The metadata is there. */
  async #resume(): Promise<void> {
    const { el } = this;
    const arrived = new Promise((resolve) => el.addEventListener('seeked', resolve, { once: true, signal: this.#life.signal }));
    const { ended } = this.#seek();
    await arrived;
    this.#atPlace = true;
    if (ended) this.#finish();
    if (ended || this.#content.transport?.paused) setTimeout(() => this.#show(), PICTURE_AFTER_SEEK_MS);
    else this.#start();
  }

  #seek(): { ended: boolean } {
    const { inS } = this.#clip;
    const elapsed = this.#elapsed();
    const { at, ended } = mediaResumeAt(this.#clip, elapsed, this.el.duration) ?? { at: inS + elapsed, ended: false };
    this.el.currentTime = ended ? Math.max(inS, at - LAST_PICTURE_S) : at;
    return { ended };
  }

  #elapsed(): number {
    return elapsedSince(this.#clip.inS, this.#content, Date.now());
  }

  #play(): void {
    this.el.play().catch((problem: DOMException) => {
      // Another order came in between.
      if (problem.name === 'AbortError') return;
      this.#needs.log(`Video could not play on {layer}: ${problem.message}`);
      this.#needs.onFailed();
    });
  }

  #show(): void {
    if (!this.#atPlace || this.#shown || this.#life.signal.aborted) return;
    this.#shown = true;
    this.#needs.onPicture();
  }

  #noteFrame(): void {
    this.#lastFrameAt = performance.now();
    this.#slow = false;
  }

  #tookFrame(): void {
    const { el } = this;
    const { outS } = this.#clip;
    this.#noteFrame();
    if (this.#atPlace && ++this.#frames >= FRAMES_BEFORE_SHOWN) this.#show();
    this.#setSound();
    if (outS !== null && el.currentTime >= outS && !el.seeking) this.#finish();
  }

  /** At the out point, or at the end of the file. */
  #finish(): void {
    const { mode, inS } = this.#clip;
    if (mode === 'loop') {
      this.el.currentTime = inS;
      this.#play();
      return;
    }
    if (this.#finished) return;
    this.#finished = true;
    this.el.pause();
    if (mode === 'once') this.#needs.onEnded();
  }

  #setSound(): void {
    const { el } = this;
    const { play, audible = false, gain = 1 } = this.#content;
    el.muted = !audible || gain === 0;
    el.volume = gain * (play ? fileVolume(play, { at: el.currentTime, duration: el.duration }) : 1);
  }

  #check(): void {
    const { el } = this;
    const moves = !el.paused && !this.#finished;
    const state = this.#watch.check({
      now: performance.now(),
      mediaTime: el.currentTime,
      lastFrameAt: this.#lastFrameAt,
      playing: moves && !el.ended && !el.seeking,
      seeking: moves && el.seeking,
      failed: el.error !== null,
    });
    if (state === 'slow' && !this.#slow) {
      this.#slow = true;
      this.#needs.log(`Video on {layer} is playing slowly at ${el.currentTime.toFixed(1)} s; leaving it playing`);
    }
    if (state === 'stuck') {
      this.freeze();
      this.#needs.onStuck(Math.max(el.currentTime, this.#clip.inS));
    }
  }
}

function clipOf(video: OutputVideo): ClipTiming {
  const { inMs = 0, outMs = null } = video.play ?? {};
  return { inS: inMs / 1000, outS: outMs ? outMs / 1000 : null, mode: playModeOf(video) };
}
