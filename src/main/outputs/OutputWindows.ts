import { IPC } from '../../bridge/channels.ts';
import { failure } from '../../i18n/said.ts';
import type { Output } from '../../shared/library/outputs.ts';
import type { CaptionLine } from '../../shared/listening/captions.ts';
import { type DisplayInfo, resolveDisplay } from '../../shared/outputs/displays.ts';
import { type OutputStatus, plannedWindow } from '../../shared/outputs/outputs.ts';
import type { OutputStats, OutputVideoState } from '../../shared/outputs/pageReports.ts';
import { LIVE_RECOVERY, worstRecovery } from '../../shared/outputs/recovery.ts';
import type { StageFeed } from '../../shared/outputs/stageFeed.ts';
import type { OutputLayers } from '../../shared/show/layers.ts';
import { ManagedWindow, type ManagedWindowNeeds } from './ManagedWindow.ts';
import { NdiFeed, type NdiFeedNeeds } from './NdiFeed.ts';

const TICK_MS = 250;
/** On a busy computer. */
const GRAPHICS_START_MS = 3000;
/** A tick that comes so late was held up by this process or the sleeping computer. */
const STALLED_AFTER_MS = 4 * TICK_MS;

export interface OutputWindowsNeeds extends Omit<ManagedWindowNeeds, 'onClosed'>, Omit<NdiFeedNeeds, 'desktop'> {
  desktop: ManagedWindowNeeds['desktop'] & NdiFeedNeeds['desktop'];
  /** What this output's page draws now. */
  layersFor(outputId: string): OutputLayers;
  /** For outputs on the stage, which have a page of their own. */
  stageFeed(outputId: string): StageFeed;
  /** The operator closed the window by hand. */
  onUserClosed(outputId: string): void;
}

/**
 * Keeps a window for each output, on the display where it belongs now, and a source on the network for each that is sent there; and every page
 * of them alive.
 */
export class OutputWindows {
  readonly #needs: OutputWindowsNeeds;
  readonly #windows = new Map<string, ManagedWindow>();
  readonly #feeds = new Map<string, NdiFeed>();
  #ndiMuted = false;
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
    this.#reconcileFeeds(outputs.filter(({ enabled, ndi }) => enabled && ndi.enabled));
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
    for (const [id, { page }] of [...this.#windows, ...this.#feeds]) if (page.id === pageId) return id;
    return null;
  }

  /** Nobody hears such a page or sits before it. */
  isFeed(pageId: number): boolean {
    return this.#feedOf(pageId) !== undefined;
  }

  recordStats(pageId: number, stats: OutputStats): void {
    this.#windowOf(pageId)?.recordStats(stats);
  }

  rendererReady(pageId: number): void {
    this.#windowOf(pageId)?.ready();
    this.#feedOf(pageId)?.guard.ready();
  }

  rendererPause(pageId: number, ms: number): void {
    (this.#windowOf(pageId) ?? this.#feedOf(pageId))?.guard.expectPause(ms);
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
    this.#feedOf(pageId)?.guard.beat();
  }

  /** Loads this output's pages afresh, or every page that has stopped after crashing again and again. */
  reload(outputId: string | null): void {
    if (outputId === null) {
      for (const { guard } of this.#windows.values()) if (guard.inCrashLoop) guard.manualReload();
      for (const feed of this.#feeds.values()) if (feed.guard.inCrashLoop) feed.reload();
      return;
    }
    const [window, feed] = [this.#windows.get(outputId), this.#feeds.get(outputId)];
    if (!window && !feed) throw failure('errors.outputNotRunning');
    window?.guard.manualReload();
    feed?.reload();
  }

  /** In a rehearsal nothing goes to the network. */
  setNdiMuted(muted: boolean): void {
    this.#ndiMuted = muted;
    for (const feed of this.#feeds.values()) feed.setMuted(muted);
    this.#needs.onChange();
  }

  /** To all audience outputs, or to those that are wanted. */
  pushLayers(wanted: (outputId: string) => boolean = () => true): void {
    this.#send(IPC.outputLayers, this.#needs.layersFor, (id, kind) => kind === 'audience' && wanted(id));
  }

  /** To the outputs on the stage. */
  pushStage(): void {
    this.#send(IPC.stage, this.#needs.stageFeed, (_id, kind) => kind === 'stage');
  }

  sendCaption(line: CaptionLine): void {
    this.#send(
      IPC.caption,
      () => line,
      (id) => this.#captioned.has(id),
    );
  }

  /** Resolves when nothing is sent to the network any more. */
  async closeAll(): Promise<void> {
    this.#stopTicking();
    for (const id of this.openIds()) this.#close(id);
    const feeds = [...this.#feeds.values()];
    this.#feeds.clear();
    await Promise.all(feeds.map((feed) => feed.close()));
  }

  #tick(): void {
    const now = this.#needs.clock.now();
    const sinceLast = now - this.#tickedAt;
    this.#tickedAt = now;
    // A clock that was put back proves nothing either.
    const stalled = sinceLast > STALLED_AFTER_MS || sinceLast < 0;
    for (const page of [...this.#windows.values(), ...this.#feeds.values()]) page.tick(stalled);
  }

  #send(channel: string, valueFor: (outputId: string) => unknown, wanted: (outputId: string, kind: Output['kind']) => boolean): void {
    for (const [id, shown] of [...this.#windows, ...this.#feeds]) {
      if (!wanted(id, shown.kind)) continue;
      shown.page.send(channel, valueFor(id));
      if (shown instanceof ManagedWindow) shown.settlePicture();
    }
  }

  #reconcileFeeds(sent: readonly Output[]): void {
    for (const [id, feed] of [...this.#feeds]) {
      if (sent.some((output) => output.id === id && feed.suits(output))) continue;
      this.#feeds.delete(id);
      void feed.close();
    }
    for (const output of sent) {
      if (!this.#feeds.has(output.id)) this.#feeds.set(output.id, new NdiFeed(output, this.#ndiMuted, this.#needs));
    }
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

  #feedOf(pageId: number): NdiFeed | undefined {
    return [...this.#feeds.values()].find(({ page }) => page.id === pageId);
  }

  #statusOf(id: string, displayConnected: boolean): OutputStatus {
    const [window, feed] = [this.#windows.get(id), this.#feeds.get(id)];
    return {
      open: window !== undefined,
      displayConnected,
      standIn: window !== undefined && this.#standIns.has(id),
      fps: window?.stats?.fps ?? null,
      frameMs: window?.stats?.frameMs ?? null,
      ndi: feed?.status() ?? null,
      recovery: worstRecovery(window?.guard.status() ?? LIVE_RECOVERY, feed?.guard.status()),
    };
  }
}
