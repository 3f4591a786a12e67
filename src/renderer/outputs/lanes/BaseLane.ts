import { sourceKeyOf } from '../../../shared/outputs/soundMix.ts';
import type { OutputContent } from '../../../shared/show/layers.ts';
import type { LiveContents, LiveView, LiveViewNeeds } from '../../drawing/LiveView.ts';
import { meterElement } from '../../drawing/meterElement.ts';
import { LaneVideo, type OutputVideo } from './LaneVideo.ts';
import { colourView, type LaneView, liveView, pictureView } from './LaneView.ts';

/** As the page's styles say. */
const FADE_MS = 250;
/** Before each further start of a video that gets stuck; the last one for all that follow. */
const RETRY_DELAYS_MS = [0, 2000, 5000, 10_000, 30_000];
/** A video that has played for so long gets stuck for the first time again. */
const HEALTHY_RESET_MS = 60_000;

/** A source that moves has so long for its first picture. Then what was there before goes all the same: a film would play and sound on. */
const LIVE_WITHIN_MS = 5000;

export interface BaseLaneNeeds {
  root: HTMLElement;
  layer: 'background' | 'media';
  /** A video that tells its end has reached it. */
  onEnded(mediaUrl: string): void;
  /** How loud a source of the sound mix is, ten times a second while it is heard. */
  onLevel(key: string, level: number): void;
  logError(problem: string): void;
  makeLive(content: LiveContents, needs: LiveViewNeeds): LiveView;
}

interface Entry {
  key: string;
  content: OutputContent;
  view: LaneView;
  /** How often in a row its video got stuck. */
  attempt: number;
  onScreen: boolean;
  metered: boolean;
}

/** Shows one of the two lowest layers with elements of the page. What was there stays until the next picture stands, and fades into it. */
export class BaseLane {
  readonly #needs: BaseLaneNeeds;
  #current: Entry | null = null;
  /** Still on the screen, because the current one has no picture yet. */
  #before: Entry | null = null;
  /** Pictures that are fading out. */
  #fades = 0;
  #settled = true;
  #waiting: (() => void)[] = [];

  constructor(needs: BaseLaneNeeds) {
    this.#needs = needs;
  }

  get active(): boolean {
    return this.#current !== null;
  }

  /** It shows what it was given, or will not show it. */
  get settled(): boolean {
    return this.#settled;
  }

  show(content: OutputContent | null): void {
    const key = content && keyOf(content);
    const current = this.#current;
    if (content && current && key === current.key) {
      current.content = content;
      current.view.follow?.(content);
      this.#meter(current);
      return;
    }
    this.#stepBack();
    if (!content || !key || !this.#put(key, content, 0, null)) {
      this.#current = null;
      this.#letGo();
      this.#settle();
    }
  }

  /** Until the lane shows what it was given, or will not show it. */
  async whenShown(withinMs: number): Promise<void> {
    if (this.#settled) return;
    await new Promise<void>((resolve) => {
      this.#waiting.push(resolve);
      setTimeout(resolve, withinMs);
    });
  }

  /** False for what no lane shows. */
  #put(key: string, content: OutputContent, attempt: number, restartAt: number | null): boolean {
    const view = this.#make(content, restartAt);
    if (!view) return false;
    this.#current = { key, content, view, attempt, onScreen: false, metered: false };
    this.#settled = false;
    this.#needs.root.append(view.el);
    this.#meter(this.#current);
    if (content.kind === 'color') this.#reveal(view);
    return true;
  }

  #make(content: OutputContent, restartAt: number | null): LaneView | null {
    const { layer, logError, makeLive } = this.#needs;
    switch (content.kind) {
      case 'color':
        return colourView(content.color);
      case 'image': {
        const { view, decoded } = pictureView(content);
        decoded.then(
          () => this.#reveal(view),
          () => {
            logError(`Image could not be shown on ${layer}: ${content.name}`);
            this.#fail(view);
          },
        );
        return view;
      }
      case 'video':
        return this.#video(content, restartAt);
      case 'live':
      case 'web': {
        const live = makeLive(content, {
          onPicture: () => this.#reveal(view),
          onError: (problem) => {
            logError(problem);
            this.#fail(view);
          },
        });
        const view = liveView(live);
        view.follow?.(content);
        setTimeout(() => this.#fail(view), LIVE_WITHIN_MS);
        return view;
      }
      default:
        return null;
    }
  }

  #video(content: OutputVideo, restartAt: number | null): LaneVideo {
    const { layer, logError, onEnded } = this.#needs;
    const video: LaneVideo = new LaneVideo(content, restartAt, {
      onPicture: () => this.#reveal(video),
      onFailed: () => this.#fail(video),
      onEnded: () => {
        if (video === this.#current?.view) onEnded(content.mediaUrl);
      },
      onStuck: (at) => {
        const stuck = this.#current;
        if (video !== stuck?.view) return;
        const attempt = performance.now() - video.bornAt >= HEALTHY_RESET_MS ? 1 : stuck.attempt + 1;
        const delayMs = RETRY_DELAYS_MS[Math.min(attempt, RETRY_DELAYS_MS.length) - 1] ?? 0;
        const when = delayMs > 0 ? ` in ${delayMs / 1000} s` : '';
        logError(`Video on ${layer} stalled at ${at.toFixed(1)} s; restarting ${content.name}${when}`);
        const before = JSON.stringify(transportOf(stuck));
        setTimeout(() => {
          const transport = transportOf(stuck);
          // What the operator has ordered since then holds.
          const ordered = transport?.paused || JSON.stringify(transport) !== before;
          this.#restart(stuck, attempt, ordered ? null : at);
        }, delayMs);
      },
      log: (problem) => logError(problem.replace('{layer}', layer)),
    });
    return video;
  }

  /** Without a place it goes on as if nothing had happened. */
  #restart(stuck: Entry, attempt: number, at: number | null): void {
    if (stuck !== this.#current) return;
    this.#stepBack();
    this.#put(stuck.key, stuck.content, attempt, at);
  }

  /** The current one makes place. If nobody has seen it yet, whatever was there before stays instead. */
  #stepBack(): void {
    const current = this.#current;
    if (!current) return;
    if (current.onScreen) this.#before = current;
    else remove(current);
  }

  /** Its picture stands. */
  #reveal(view: LaneView): void {
    requestAnimationFrame(() => {
      if (view !== this.#current?.view) return;
      this.#current.onScreen = true;
      // The browser fades only what it has seen dark.
      view.el.getBoundingClientRect();
      view.el.classList.add('on');
      this.#letGo();
      requestAnimationFrame(() => {
        if (view === this.#current?.view) this.#settle();
      });
    });
  }

  #fail(view: LaneView): void {
    if (view !== this.#current?.view) return;
    // The last picture of a stuck video stays, however many tries it takes.
    if (this.#current.attempt === 0) this.#letGo();
    this.#settle();
  }

  #letGo(): void {
    const before = this.#before;
    if (!before) return;
    this.#before = null;
    before.view.el.classList.remove('on');
    this.#fades++;
    this.#needs.root.classList.add('fading');
    setTimeout(() => {
      remove(before);
      if (--this.#fades === 0) this.#needs.root.classList.remove('fading');
    }, FADE_MS + 50);
  }

  #settle(): void {
    this.#settled = true;
    for (const resolve of this.#waiting.splice(0)) resolve();
  }

  #meter(entry: Entry): void {
    const { el } = entry.view;
    const key = sourceKeyOf(entry.content);
    if (entry.metered || !entry.content.audible || !key || !(el instanceof HTMLMediaElement) || !hasSound(entry.content)) return;
    entry.metered = true;
    meterElement(
      el,
      (level) => this.#needs.onLevel(key, level),
      () => entry === this.#current,
    );
  }
}

/** Pictures that come through the program have none: their page or computer sounds by itself. */
const hasSound = (content: OutputContent) => content.kind === 'video' || (content.kind === 'live' && content.source !== 'ndi');

const transportOf = ({ content }: Entry) => (content.kind === 'video' ? content.transport : undefined);

function remove({ view }: Entry): void {
  view.stop?.();
  view.el.remove();
}

/** The same for the same picture: another sound or another place in a video is no other content. */
function keyOf(content: OutputContent): string {
  if (content.kind !== 'video' && content.kind !== 'live' && content.kind !== 'web') return JSON.stringify(content);
  const { audible, gain: _, transport: __, ...picture } = content;
  // A camera is opened with its microphone or without it.
  const opened = content.kind === 'live' && content.source === 'device' ? { ...picture, audible } : picture;
  return JSON.stringify(opened);
}
