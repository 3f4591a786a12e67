import type { CapturedPage } from '../../desktop/capture/CapturedPage.ts';
import type { EndReason } from '../../desktop/desktop.ts';
import type { BrowserState } from '../../shared/video/browserState.ts';
import { embedUrl } from '../../shared/video/pageAddresses.ts';
import type { Clock, Stop } from '../base/clock.ts';
import { crashReason, LOOP_CRASHES, recent } from '../base/crashes.ts';
import type { PictureWatcher } from './PictureWatcher.ts';
import { SharedPicture } from './SharedPicture.ts';
import type { PageOrder, WebNews } from './webOrders.ts';

const HANG_MS = 5000;
/** The video site plays only on pages that say where they are. */
const OWN_SITE = 'https://orvella.example/';

export interface WebPageNeeds {
  home: string;
  open(): Promise<CapturedPage>;
  clock: Clock;
  log(level: Extract<WebNews, { kind: 'log' }>['level'], line: string): void;
  /** Its state is another. */
  onChange(): void;
}

/** One web page, however many watch it. */
export class WebPage {
  readonly home: string;
  readonly #needs: WebPageNeeds;
  readonly #watchers = new Map<PictureWatcher, { pointer: boolean }>();
  /** Null until the browser has opened it. */
  #page: CapturedPage | null = null;
  #picture: SharedPicture | null = null;
  #cursor = 'default';
  #zoom = 1;
  #muted = true;
  #error: string | null = null;
  #crashes: number[] = [];
  #stopWaiting: Stop = () => {};
  #closed = false;
  /** Since when nobody watches it. */
  idleSince: number | null;

  constructor(needs: WebPageNeeds) {
    this.#needs = needs;
    this.home = needs.home;
    this.idleSince = needs.clock.now();
    void this.#open();
  }

  get state(): BrowserState {
    const { url = '', ...place } = this.#page?.place ?? { title: '', canGoBack: false, canGoForward: false, loading: true };
    return { home: this.home, url: url || this.home, ...place, zoom: this.#zoom, error: this.#error };
  }

  /** Gets the picture that stands, at once. */
  watch(watcher: PictureWatcher, pointer: boolean): void {
    this.#watchers.set(watcher, { pointer });
    this.idleSince = null;
    if (this.#picture) watcher.offer(this.#picture);
    if (pointer) watcher.tell({ cursor: this.#cursor });
  }

  leave(watcher: PictureWatcher): void {
    this.#watchers.delete(watcher);
    if (this.#watchers.size === 0) this.idleSince = this.#needs.clock.now();
  }

  /** Somebody puts it on anew: one that has crashed too often gets another chance. */
  revive(): void {
    if (this.#crashes.length <= LOOP_CRASHES) return;
    this.#crashes = [];
    this.#goHome();
  }

  mute(muted: boolean): void {
    this.#muted = muted;
    this.#page?.mute(muted);
  }

  /** What the operator does with it. */
  take(order: PageOrder): void {
    switch (order.kind) {
      case 'zoom':
        this.#zoom = order.factor;
        void this.#page?.zoom(order.factor);
        this.#needs.onChange();
        break;
      case 'navigate':
        this.#page?.navigate(order.url);
        break;
      case 'input':
        this.#page?.input(order.input);
        break;
      case 'reload':
      case 'stop':
        this.#page?.[order.kind]();
        break;
      default:
        void this.#page?.go(order.kind);
    }
  }

  close(): void {
    this.#closed = true;
    this.#stopWaiting();
    for (const watcher of this.#watchers.keys()) watcher.close();
    this.#page?.close();
  }

  async #open(): Promise<void> {
    const page = await this.#needs.open();
    if (this.#closed) return page.close();
    this.#page = page;
    this.#listen(page);
    page.mute(this.#muted);
    this.#goHome();
  }

  #goHome(): void {
    const url = embedUrl(this.home);
    this.#page?.navigate(url, url === this.home ? undefined : OWN_SITE);
  }

  #listen(page: CapturedPage): void {
    const { home, clock, log, onChange } = this.#needs;
    page.on('picture', (frame) => {
      this.#picture = new SharedPicture(frame);
      for (const watcher of this.#watchers.keys()) watcher.offer(this.#picture);
    });
    page.on('cursor', (cursor) => {
      if (cursor === this.#cursor) return;
      this.#cursor = cursor;
      for (const [watcher, { pointer }] of this.#watchers) if (pointer) watcher.tell({ cursor });
    });
    page.on('moved', onChange);
    page.on('arrived', () => {
      this.#error = null;
      // Each site begins with a size of its own.
      if (this.#zoom !== 1) void page.zoom(this.#zoom);
      onChange();
    });
    page.on('failed', (problem, address) => {
      this.#error = problem;
      log('warn', `Web page did not load: ${problem} ${address}`);
      onChange();
    });
    page.on('gone', (reason) => this.#gone(page, reason));
    page.on('hung', () => {
      log('warn', `The web page ${home} is not responding`);
      this.#stopWaiting = clock.after(HANG_MS, () => page.end());
    });
    page.on('answering', () => this.#stopWaiting());
    page.on('lost', () => {
      throw new Error(`The pictures of ${home} have ended`);
    });
  }

  #gone(page: CapturedPage, ended: EndReason): void {
    const { home, clock, log } = this.#needs;
    const now = clock.now();
    const reason = crashReason(ended);
    this.#stopWaiting();
    this.#crashes = [...recent(this.#crashes, now), now];
    const count = this.#crashes.length;
    if (count > LOOP_CRASHES) {
      log('error', `The web page ${home} ${reason} ${count} times in a minute; it is not reloaded again until it is put on again`);
      return;
    }
    log('info', `The web page ${home} ${reason}; reloading it`);
    page.reload();
  }
}
