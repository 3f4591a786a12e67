import type { WebSocket } from 'ws';
import type { CaptureBrowser } from '../../desktop/capture/CaptureBrowser.ts';
import type { Clock } from '../base/clock.ts';
import { PictureWatcher } from './PictureWatcher.ts';
import type { OrderTaker } from './takeOrders.ts';
import { WebPage } from './WebPage.ts';
import type { WebNews, WebOrder, WebView } from './webOrders.ts';

const IDLE_CLOSE_MS = 15_000;
const LOOK_EVERY_MS = 5000;

export interface WebPageHostNeeds {
  browser: Pick<CaptureBrowser, 'open' | 'close'>;
  clock: Clock;
  tell(news: WebNews): void;
}

/** All web pages that somebody watches, and the one on Live. Each is loaded once. */
export class WebPageHost implements OrderTaker<WebOrder, WebView> {
  readonly #needs: WebPageHostNeeds;
  /** By the address with which they were opened. */
  readonly #pages = new Map<string, WebPage>();
  #live: WebPage | null = null;
  #audible: string | null = null;

  constructor(needs: WebPageHostNeeds) {
    this.#needs = needs;
    needs.clock.every(LOOK_EVERY_MS, () => this.#closeIdle());
  }

  order(order: WebOrder): void {
    if (order.kind === 'live') {
      this.#live = order.url === null ? null : this.#opened(order.url);
      this.#tellState();
    } else if (order.kind === 'audible') {
      this.#audible = order.url;
      for (const page of this.#pages.values()) page.mute(page.home !== order.url);
    } else this.#live?.take(order);
  }

  show({ url, pointer, ...pace }: WebView, socket: WebSocket): void {
    const page = this.#opened(url);
    const watcher = new PictureWatcher(socket, pace, this.#needs.clock);
    page.watch(watcher, pointer);
    socket.on('close', () => page.leave(watcher));
  }

  end(): Promise<void> {
    for (const page of this.#pages.values()) page.close();
    return this.#needs.browser.close();
  }

  #opened(home: string): WebPage {
    const known = this.#pages.get(home);
    known?.revive();
    if (known) return known;
    const { browser, clock, tell } = this.#needs;
    const page: WebPage = new WebPage({
      home,
      open: () => browser.open(),
      clock,
      log: (level, line) => tell({ kind: 'log', level, line }),
      onChange: () => {
        if (page === this.#live) this.#tellState();
      },
    });
    page.mute(home !== this.#audible);
    this.#pages.set(home, page);
    return page;
  }

  #tellState(): void {
    this.#needs.tell({ kind: 'browser', browser: this.#live?.state ?? null });
  }

  #closeIdle(): void {
    const now = this.#needs.clock.now();
    for (const [home, page] of this.#pages) {
      if (page === this.#live || page.idleSince === null || now - page.idleSince <= IDLE_CLOSE_MS) continue;
      this.#pages.delete(home);
      page.close();
    }
  }
}
