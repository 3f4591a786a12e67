import type { Desktop, OutputOptions, OutputWindow, Page, WindowEvents } from '../../desktop/desktop.ts';
import { roundTo } from '../../shared/library/cleaning.ts';
import type { Output } from '../../shared/library/outputs.ts';
import type { DisplayInfo } from '../../shared/outputs/displays.ts';
import type { OutputStats, OutputVideoState } from '../../shared/outputs/pageReports.ts';
import type { Stop } from '../base/clock.ts';
import { RendererGuard, type RendererGuardNeeds } from './RendererGuard.ts';

const FRAMED = { width: 960, height: 540 };
/** How far a framed window stands from the display's corner. */
const INSET = 80;
/** By then a change has faded in. */
const SETTLE_MS = 900;
const REFRESH_MS = 4000;
/** Of a screen that stands still. */
const MOST_REFRESH_MS = 32_000;

export interface ManagedWindowNeeds extends Pick<RendererGuardNeeds, 'clock' | 'log'> {
  desktop: Pick<Desktop, 'openOutput' | 'hasGraphicsCard'>;
  /** After every change that the studio shows. */
  onChange(): void;
  /** Also after `close`. */
  onClosed(by: WindowEvents['closed'][0]): void;
}

/** The window of one output, its page, and the last good picture that lies under the page and shows while that is down. */
export class ManagedWindow {
  readonly #needs: ManagedWindowNeeds;
  readonly #window: OutputWindow;
  readonly #opened: Pick<Output, 'id' | 'kind' | 'mode'> & { displayId: number | null };
  readonly guard: RendererGuard;
  #page: Page;
  #stats: OutputStats | null = null;
  #video: OutputVideoState = 'none';
  /** Not taken because a video was starting, or the computer too busy. */
  #pictureOwed = false;
  #pictureAt: number;
  /** Grows while the pictures are all the same or of a live source: each costs a tenth of a second of the processor. */
  #refreshMs = REFRESH_MS;
  #stopSettling: Stop = () => {};

  constructor(output: Output, display: DisplayInfo | null, needs: ManagedWindowNeeds) {
    const { desktop, clock, log, onChange, onClosed } = needs;
    const { id, kind, mode } = output;
    this.#needs = needs;
    this.#opened = { id, kind, mode, displayId: display?.id ?? null };
    this.#pictureAt = clock.now();
    this.#window = desktop.openOutput({ id, title: titleOf(output), place: placeOf(output, display) });
    this.#window.on('resized', () => this.settlePicture());
    this.#window.on('closed', (by) => {
      this.#stopSettling();
      onClosed(by);
    });
    this.guard = new RendererGuard(labelOf(output), {
      clock,
      log,
      snapshot: () => void this.#takePicture({ frozen: true }),
      kill: () => this.#page.end(),
      reload: () => {
        this.#page = this.#load();
      },
      release: () => this.settlePicture(),
      changed: onChange,
    });
    this.#page = this.#load();
  }

  get page(): Page {
    return this.#page;
  }

  get kind(): Output['kind'] {
    return this.#opened.kind;
  }

  get stats(): OutputStats | null {
    return this.#stats;
  }

  /** Whether the output can stay in this window; the rest of it can change there. */
  suits({ kind, mode }: Output, display: DisplayInfo | null): boolean {
    const opened = this.#opened;
    return kind === opened.kind && mode === opened.mode && (display?.id ?? null) === opened.displayId;
  }

  rename(output: Output): void {
    this.#window.setTitle(titleOf(output));
    this.guard.label = labelOf(output);
  }

  ready(): void {
    this.guard.ready();
    this.settlePicture();
  }

  beat(video: OutputVideoState): void {
    this.guard.beat();
    // A source that moves may have sent its first picture after the window took its own, and then no other moment would come.
    const changed = video !== this.#video;
    this.#video = video;
    if (video === 'starting' || !(changed || this.#pictureOwed)) return;
    this.#pictureOwed = false;
    this.settlePicture();
  }

  recordStats({ fps, frameMs }: OutputStats): void {
    const stats = { fps: roundTo(fps, 1), frameMs: roundTo(frameMs, 2) };
    if (stats.fps === this.#stats?.fps && stats.frameMs === this.#stats.frameMs) return;
    this.#stats = stats;
    this.#needs.onChange();
  }

  tick(stalled: boolean): void {
    this.guard.tick(stalled);
    // A capture would make a playing video stutter. But a web page is white at first, and a camera dark: there a few more are taken.
    const mayTake = this.#video === 'none' || (this.#video === 'live' && this.#refreshMs < MOST_REFRESH_MS);
    const due = this.#needs.clock.now() - this.#pictureAt > this.#refreshMs;
    if (due && mayTake && !stalled) void this.#takePicture({ frozen: false });
  }

  /** What the page shows is changing: a picture is taken when it has. */
  settlePicture(): void {
    this.#stopSettling();
    this.#stopSettling = this.#needs.clock.after(SETTLE_MS, async () => {
      await this.#takePicture({ frozen: false });
      // On a busy computer it may have come too early and still be the one from before.
      this.#refreshMs = REFRESH_MS;
    });
  }

  close(): void {
    this.#window.close();
  }

  #load(): Page {
    const { id, kind } = this.#opened;
    const query = { output: id, ...(!this.#needs.desktop.hasGraphicsCard && { canvas2d: '1' }) };
    const page = this.#window.load({ file: kind === 'stage' ? 'outputs/stage.html' : 'outputs/index.html', query });
    page.on('loaded', () => this.guard.loaded());
    page.on('gone', (reason) => this.guard.gone(reason));
    page.on('hung', () => this.guard.unresponsive());
    page.on('answering', () => this.guard.beat());
    page.on('failed', (problem) => {
      this.#needs.log.warn(`${this.guard.label} did not load: ${problem}`);
      // The browser shows a page of its own in its place.
      page.end();
    });
    this.#video = 'none';
    this.#pictureOwed = false;
    return page;
  }

  /** A `frozen` page has stopped, but what it drew last still stands on the screen. */
  async #takePicture({ frozen }: { frozen: boolean }): Promise<void> {
    const page = this.#page;
    const isGood = () => page.alive && (frozen || this.guard.live);
    if (!isGood()) return;
    if (!frozen && this.#video === 'starting') {
      this.#pictureOwed = true;
      return;
    }
    this.#pictureAt = this.#needs.clock.now();
    const picture = await this.#window.capture();
    if (!isGood()) return;
    if (!picture) {
      // The computer was too busy, and a film has no other moment at which one would be taken.
      this.#pictureOwed = true;
      return;
    }
    const isNew = await this.#window.hold(picture);
    this.#refreshMs = isNew && this.#video === 'none' ? REFRESH_MS : Math.min(2 * this.#refreshMs, MOST_REFRESH_MS);
  }
}

const titleOf = ({ name }: Output) => `${name} · Orvella`;
const labelOf = ({ name }: Output) => `Output "${name}"`;

function placeOf({ mode }: Output, display: DisplayInfo | null): OutputOptions['place'] {
  if (!display) return { size: FRAMED, at: null };
  if (mode === 'fullscreen') return { fullScreenOn: display.id };
  return { size: FRAMED, at: { x: display.bounds.x + INSET, y: display.bounds.y + INSET } };
}
