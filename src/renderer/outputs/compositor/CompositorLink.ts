import type { OutputStats } from '../../../shared/outputs/pageReports.ts';
import type { LayerId } from '../../../shared/show/layers.ts';
import type { CompositorMessage, CompositorReport, SetLayer, Source, Transition } from './messages.ts';

export interface CompositorLinkNeeds {
  canvas: HTMLCanvasElement;
  /** In pixels of the screen. */
  size(): { width: number; height: number };
  /** Not on the graphics card. */
  canvas2d: boolean;
  onStats(stats: OutputStats): void;
  /** It has forgotten all layers, because the graphics card started anew. */
  onRestart(): void;
  logError(problem: string): void;
  logInfo(line: string): void;
}

/** The page's end of the worker that draws the upper layers. */
export class CompositorLink {
  readonly #needs: CompositorLinkNeeds;
  readonly #worker = new Worker(new URL('./worker.ts', import.meta.url), { type: 'module' });
  readonly #flushes = new Map<number, () => void>();
  #lastFlush = 0;
  #started = false;
  /** It will never draw: the page is neither ready nor alive, and another takes its place. */
  #failed = false;

  constructor(needs: CompositorLinkNeeds) {
    const { canvas, size, canvas2d, logError } = needs;
    this.#needs = needs;
    this.#worker.addEventListener('message', ({ data }: MessageEvent<CompositorReport>) => this.#take(data));
    this.#worker.addEventListener('error', ({ message }) => {
      this.#failed = true;
      logError(`Compositor worker failed: ${message || 'its script did not load'}`);
    });
    const surface = canvas.transferControlToOffscreen();
    this.#post({ type: 'init', canvas: surface, ...size(), canvas2d }, [surface]);
  }

  set(layer: LayerId, source: Source, how: Omit<SetLayer, 'type' | 'layer' | 'source'>): void {
    this.#post({ type: 'set', layer, source, ...how }, bitmapsOf(source));
  }

  clear(layer: LayerId, transition: Transition): void {
    this.#post({ type: 'clear', layer, transition });
  }

  /** Before, the canvas stays empty. */
  show(): void {
    this.#post({ type: 'show' });
  }

  /** The browser's graphics process starts anew. */
  redraw(): void {
    this.#post({ type: 'redraw' });
  }

  resize(): void {
    this.#post({ type: 'resize', ...this.#needs.size() });
  }

  /** Everything sent before is on the screen, or a worker that lives has had its time. One that has died never answers. */
  drawn(withinMs?: number): Promise<void> {
    const id = ++this.#lastFlush;
    return new Promise((resolve) => {
      this.#flushes.set(id, resolve);
      this.#post({ type: 'flush', id });
      if (withinMs !== undefined) setTimeout(() => this.#failed || this.#answer(id), withinMs);
    });
  }

  #answer(id: number): void {
    this.#flushes.get(id)?.();
    this.#flushes.delete(id);
  }

  #take(report: CompositorReport): void {
    const { onStats, onRestart, logError, logInfo } = this.#needs;
    switch (report.type) {
      case 'drawn':
        this.#answer(report.id);
        break;
      case 'stats':
        onStats({ fps: report.fps, frameMs: report.frameMs });
        break;
      case 'renderer':
        if (report.reason) logInfo(`Compositor: drawing with the 2D canvas (${report.reason})`);
        if (this.#started) onRestart();
        this.#started = true;
        break;
      case 'error':
        logError(`Compositor: ${report.message}`);
    }
  }

  #post(message: CompositorMessage, handedOver: Transferable[] = []): void {
    this.#worker.postMessage(message, handedOver);
  }
}

function bitmapsOf(source: Source): ImageBitmap[] {
  switch (source.type) {
    case 'color':
      return [];
    case 'bitmap':
      return [source.bitmap];
    case 'parts':
      return source.parts.map(({ bitmap }) => bitmap);
    case 'ticker':
      return [source.band, source.strip];
  }
}
