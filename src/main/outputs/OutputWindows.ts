import { IPC } from '../../bridge/channels.ts';
import { failure } from '../../i18n/said.ts';
import type { Output } from '../../shared/library/outputs.ts';
import type { CaptionLine } from '../../shared/listening/captions.ts';
import { type DisplayInfo, resolveDisplay } from '../../shared/outputs/displays.ts';
import { type OutputStatus, plannedWindow } from '../../shared/outputs/outputs.ts';
import type { OutputStats, OutputVideoState } from '../../shared/outputs/pageReports.ts';
import { LIVE_RECOVERY } from '../../shared/outputs/recovery.ts';
import type { StageFeed } from '../../shared/outputs/stageFeed.ts';
import type { OutputLayers } from '../../shared/show/layers.ts';
import { ManagedWindow, type ManagedWindowNeeds } from './ManagedWindow.ts';

const TICK_MS = 250;
/** On a busy computer. */
const GRAPHICS_START_MS = 3000;
/** A tick that comes so late was held up by this process or the sleeping computer. */
const STALLED_AFTER_MS = 4 * TICK_MS;

export interface OutputWindowsNeeds extends Pick<ManagedWindowNeeds, 'desktop' | 'clock' | 'log' | 'onChange'> {
  /** What this output's page draws now. */
  layersFor(outputId: string): OutputLayers;
  /** For outputs on the stage, which have a page of their own. */
  stageFeed(outputId: string): StageFeed;
  /** The operator closed the window by hand. */
  onUserClosed(outputId: string): void;
}

/** Keeps a window for each output, on the display where it belongs now, and every page in them alive. */
export class OutputWindows {
  readonly #needs: OutputWindowsNeeds;
  readonly #windows = new Map<string, ManagedWindow>();
  /** Whether the display is there, for every output of the last `reconcile`. */
  #connected = new Map<string, boolean>();
  /** Audience outputs that show what the preacher says. */
  #captioned = new Set<string>();
  /** Outputs in a frame until their display is back. */
  readonly #standIns = new Set<string>();
  readonly #stopTicking: () => void;
  #tickedAt: number;

  constructor(needs: OutputWindowsNeeds) {
    this.#needs = needs;
    this.#tickedAt = needs.clock.now();
    this.#stopTicking = needs.clock.every(TICK_MS, () => this.#tick());
  }

  /** After every change of an output or a display; what the pages show is pushed apart. */
  reconcile(outputs: readonly Output[], displays: readonly DisplayInfo[]): void {
    const kept = new Set<string>();
    this.#connected = new Map();
    this.#captioned = new Set(outputs.filter(({ captions, kind }) => captions && kind === 'audience').map(({ id }) => id));
    for (const output of outputs) {
      const { id, enabled, mode } = output;
      if (!enabled || mode !== 'fullscreen' || resolveDisplay(output, displays)) this.#standIns.delete(id);
      const { open, display, displayConnected } = plannedWindow(output, displays, { standIn: this.#standIns.has(id) });
      this.#connected.set(id, displayConnected);
      if (!open) continue;
      kept.add(id);
      const window = this.#windows.get(id);
      if (window?.suits(output, display)) window.rename(output);
      else {
        this.#close(id);
        this.#open(output, display);
      }
    }
    for (const id of [...this.#windows.keys()]) if (!kept.has(id)) this.#close(id);
    for (const id of this.#standIns) if (!this.#connected.has(id)) this.#standIns.delete(id);
  }

  /** By output id, for every output of the last `reconcile`. */
  status(): Record<string, OutputStatus> {
    return Object.fromEntries([...this.#connected].map(([id, displayConnected]) => [id, this.#statusOf(id, displayConnected)]));
  }

  /** The output's display is unplugged: until it is back, the next `reconcile` shows it in a frame. */
  windowForNow(outputId: string): void {
    this.#standIns.add(outputId);
  }

  openIds(): string[] {
    return [...this.#windows.keys()];
  }

  outputIdFor(pageId: number): string | null {
    for (const [id, { page }] of this.#windows) if (page.id === pageId) return id;
    return null;
  }

  recordStats(pageId: number, stats: OutputStats): void {
    this.#windowOf(pageId)?.recordStats(stats);
  }

  rendererReady(pageId: number): void {
    this.#windowOf(pageId)?.ready();
  }

  rendererPause(pageId: number, ms: number): void {
    this.#windowOf(pageId)?.guard.expectPause(ms);
  }

  /** The browser's graphics process has ended and starts again; until then no page draws, and none is to blame. */
  graphicsEnded(): void {
    for (const { guard, page } of this.#windows.values()) {
      guard.expectPause(GRAPHICS_START_MS);
      page.send(IPC.outputRedraw);
    }
  }

  rendererBeat(pageId: number, video: OutputVideoState): void {
    this.#windowOf(pageId)?.beat(video);
  }

  /** Loads this output's page afresh, or every page that has stopped after crashing again and again. */
  reload(outputId: string | null): void {
    if (outputId === null) {
      for (const { guard } of this.#windows.values()) if (guard.inCrashLoop) guard.manualReload();
      return;
    }
    const window = this.#windows.get(outputId);
    if (!window) throw failure('errors.outputNotRunning');
    window.guard.manualReload();
  }

  /** To all audience outputs, or to those that are wanted. */
  pushLayers(wanted: (outputId: string) => boolean = () => true): void {
    for (const [id, window] of this.#windows) {
      if (window.kind === 'stage' || !wanted(id)) continue;
      window.page.send(IPC.outputLayers, this.#needs.layersFor(id));
      window.settlePicture();
    }
  }

  /** To the outputs on the stage. */
  pushStage(): void {
    for (const [id, window] of this.#windows) {
      if (window.kind !== 'stage') continue;
      window.page.send(IPC.stage, this.#needs.stageFeed(id));
      window.settlePicture();
    }
  }

  sendCaption(line: CaptionLine): void {
    for (const [id, window] of this.#windows) {
      if (!this.#captioned.has(id)) continue;
      window.page.send(IPC.caption, line);
      window.settlePicture();
    }
  }

  closeAll(): void {
    this.#stopTicking();
    for (const id of this.openIds()) this.#close(id);
  }

  #tick(): void {
    const now = this.#needs.clock.now();
    const sinceLast = now - this.#tickedAt;
    this.#tickedAt = now;
    // A clock that was put back proves nothing either.
    const stalled = sinceLast > STALLED_AFTER_MS || sinceLast < 0;
    for (const window of this.#windows.values()) window.tick(stalled);
  }

  #open(output: Output, display: DisplayInfo | null): void {
    const { log, onChange, onUserClosed } = this.#needs;
    const { id, name, kind, mode } = output;
    const window = new ManagedWindow(output, display, {
      ...this.#needs,
      onClosed: (by) => {
        if (this.#windows.get(id) !== window) return;
        this.#windows.delete(id);
        if (by === 'operator') onUserClosed(id);
        onChange();
      },
    });
    this.#windows.set(id, window);
    const where = display && mode === 'fullscreen' ? `fullscreen on ${display.label}` : 'in a window';
    log.info(`Opened ${kind} output "${name}" ${where}`);
    onChange();
  }

  /** Taken out first: the window's end is then nobody's news. */
  #close(id: string): void {
    const window = this.#windows.get(id);
    if (!window) return;
    this.#windows.delete(id);
    window.close();
    this.#needs.onChange();
  }

  #windowOf(pageId: number): ManagedWindow | undefined {
    return [...this.#windows.values()].find(({ page }) => page.id === pageId);
  }

  #statusOf(id: string, displayConnected: boolean): OutputStatus {
    const window = this.#windows.get(id);
    return {
      open: window !== undefined,
      displayConnected,
      standIn: window !== undefined && this.#standIns.has(id),
      fps: window?.stats?.fps ?? null,
      frameMs: window?.stats?.frameMs ?? null,
      ndi: null,
      recovery: window?.guard.status() ?? LIVE_RECOVERY,
    };
  }
}
