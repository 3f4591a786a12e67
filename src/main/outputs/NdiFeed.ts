import type { Desktop, FeedPage } from '../../desktop/desktop.ts';
import { later, mainT } from '../../i18n/said.ts';
import type { Output } from '../../shared/library/outputs.ts';
import type { OutputStatus } from '../../shared/outputs/outputs.ts';
import { spoken } from '../base/words.ts';
import type { NdiFeedNews, NdiFeedOrder } from '../video/ndi/feedOrders.ts';
import type { PictureProcess, PictureProcessNeeds } from '../video/PictureProcess.ts';
import { RendererGuard, type RendererGuardNeeds } from './RendererGuard.ts';

type FeedProcess = Pick<PictureProcess<NdiFeedOrder, never, NdiFeedNews>, 'start' | 'tell' | 'forgive' | 'stop'>;

export interface NdiFeedNeeds extends Pick<RendererGuardNeeds, 'clock' | 'log'> {
  desktop: Pick<Desktop, 'openFeed'>;
  /** Whether this computer has the library that sends. Without it nothing is started. */
  hasNdi(): boolean;
  /** A process for the page and the sender of one feed. */
  feedProcess(feed: FeedSource, needs: Pick<PictureProcessNeeds<NdiFeedNews>, 'onStart' | 'onNews' | 'onEnd'>): FeedProcess;
  /** After every change that the studio shows. */
  onChange(): void;
}

export interface FeedSource {
  outputId: string;
  /** By which the network knows it. */
  name: string;
  alpha: boolean;
}

/** An output as a source on the network: its page once more, drawn and sent by a process of its own, whether or not the output has a window. */
export class NdiFeed {
  readonly kind: Output['kind'];
  readonly guard: RendererGuard;
  readonly page: FeedPage;
  readonly #needs: NdiFeedNeeds;
  readonly #source: FeedSource;
  readonly #process: FeedProcess;
  #muted: boolean;
  #connections = 0;
  /** Why nothing is sent, until it is loaded again. */
  #problem: (() => string) | null = null;

  constructor(output: Output, muted: boolean, needs: NdiFeedNeeds) {
    const { desktop, clock, log, onChange } = needs;
    this.#needs = needs;
    this.#source = sourceOf(output);
    this.#muted = muted;
    this.kind = output.kind;
    const { name, alpha, outputId } = this.#source;
    const label = `NDI output "${name}"`;
    this.#process = needs.feedProcess(this.#source, {
      onStart: () => {
        log.info(`${label} started${alpha ? ' with alpha' : ''}`);
        this.#process.tell({ kind: 'mute', muted: this.#muted });
      },
      onNews: (news) => this.#hear(news),
      onEnd: (why, final) => {
        log.error(`The process of ${label} has ended: ${why}`);
        this.#connections = 0;
        if (final) this.#problem = later('outputs.ndiUnavailable');
        this.page.hear({ kind: 'gone', reason: 'crashed' });
      },
    });
    this.guard = new RendererGuard(label, {
      clock,
      log,
      // Receivers go on getting the last picture.
      snapshot() {},
      release() {},
      kill: () => this.page.end(),
      reload: () => this.page.reload(),
      changed: () => {
        this.#process.tell({ kind: 'pass', passes: this.guard.live });
        onChange();
      },
    });
    const query = { output: outputId, ndi: '1', canvas2d: '1', ...(alpha && { alpha: '1' }) };
    this.page = desktop.openFeed({
      id: outputId,
      page: { file: output.kind === 'stage' ? 'outputs/stage.html' : 'outputs/index.html', query },
      load: (start) => {
        if (needs.hasNdi()) {
          this.#process.start();
          this.#process.tell({ kind: 'load', start });
        } else this.#fail('unavailable', later('broadcastMain.ndiMissing'));
      },
      end: () => this.#process.tell({ kind: 'end' }),
    });
    this.page.on('loaded', () => this.guard.loaded());
    this.page.on('gone', (reason) => this.guard.gone(reason));
    this.page.on('failed', (problem) => {
      log.warn(`${label} did not load: ${problem}`);
      this.page.end();
    });
    this.page.reload();
  }

  /** Whether it can go on sending the output. */
  suits(output: Output): boolean {
    const { name, alpha } = sourceOf(output);
    return output.kind === this.kind && name === this.#source.name && alpha === this.#source.alpha;
  }

  status(): OutputStatus['ndi'] {
    const paused = this.#muted ? mainT()('broadcastMain.ndiPaused') : null;
    const { name: source } = this.#source;
    return { source, sending: !this.#problem && !this.#muted, connections: this.#connections, error: this.#problem?.() ?? paused };
  }

  /** In a rehearsal receivers get one blank picture and then nothing. */
  setMuted(muted: boolean): void {
    this.#muted = muted;
    this.#process.tell({ kind: 'mute', muted });
  }

  tick(stalled: boolean): void {
    if (!this.#problem) this.guard.tick(stalled);
  }

  /** By the operator. */
  reload(): void {
    this.#problem = null;
    this.#process.forgive();
    this.guard.manualReload();
  }

  /** Resolves when its process has ended. */
  close(): Promise<void> {
    this.page.close();
    return this.#process.stop();
  }

  #hear(news: NdiFeedNews): void {
    if (news.kind === 'page') this.page.hear(news.news);
    else if (news.kind === 'failed') this.#fail(news.started ? 'failed' : 'unavailable', () => spoken(news.why));
    else {
      this.#connections = news.count;
      this.#needs.onChange();
    }
  }

  #fail(what: 'failed' | 'unavailable', problem: () => string): void {
    const { log, onChange } = this.#needs;
    this.#problem = problem;
    this.#connections = 0;
    log[what === 'failed' ? 'error' : 'warn'](`${this.guard.label} ${what}: ${problem()}`);
    void this.#process.stop();
    onChange();
  }
}

const sourceOf = ({ id, name, ndi }: Output): FeedSource => ({ outputId: id, name: ndi.name ?? name, alpha: ndi.alpha });
