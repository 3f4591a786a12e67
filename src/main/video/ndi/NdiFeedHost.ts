import type { FeedBrowser, FeedBrowserNeeds } from '../../../desktop/feed/FeedBrowser.ts';
import { wordsOf } from '../../base/words.ts';
import type { NdiFeedNews, NdiFeedOrder } from './feedOrders.ts';
import type { PacedSender, PacedSenderNeeds } from './PacedSender.ts';
import type { Picture } from './readPng.ts';

export interface NdiFeedHostNeeds {
  /** Once. Fails where there is no NDI. */
  openSender(needs: Pick<PacedSenderNeeds, 'onConnections' | 'onFailed'>): Pick<PacedSender, 'show' | 'setMuted' | 'close'>;
  /** With the first page. */
  openBrowser(needs: Pick<FeedBrowserNeeds, 'port' | 'onNews' | 'onPaint'>): Pick<FeedBrowser, 'load' | 'watch' | 'end' | 'close'>;
  /** Elsewhere: it takes longer than the time between two frames. */
  readPng(png: Uint8Array): Promise<Picture>;
  tell(news: NdiFeedNews): void;
}

/** One output on its way to the network: its page, and the sender of what that paints. */
export class NdiFeedHost {
  readonly #needs: NdiFeedHostNeeds;
  #sender: ReturnType<NdiFeedHostNeeds['openSender']> | null = null;
  #browser: ReturnType<NdiFeedHostNeeds['openBrowser']> | null = null;

  constructor(needs: NdiFeedHostNeeds) {
    this.#needs = needs;
    const fail = (started: boolean, error: unknown) => needs.tell({ kind: 'failed', started, why: wordsOf(error) });
    try {
      this.#sender = needs.openSender({
        onConnections: (count) => needs.tell({ kind: 'connections', count }),
        onFailed: (error) => fail(true, error),
      });
    } catch (error) {
      fail(false, error);
    }
  }

  order(order: NdiFeedOrder): void {
    // The main process has heard why, and will end this one.
    if (!this.#sender) return;
    switch (order.kind) {
      case 'load':
        this.#browser ??= this.#needs.openBrowser({
          port: order.start.port,
          onNews: (news) => this.#needs.tell({ kind: 'page', news }),
          onPaint: async (png) => this.#sender?.show(await this.#needs.readPng(png)),
        });
        // It fails only when the browser is just ending, and that is told by itself.
        this.#browser.load(order.start).catch(() => {});
        return;
      case 'end':
        this.#browser?.end();
        return;
      case 'pass':
        void this.#browser?.watch(order.passes);
        return;
      case 'mute':
        this.#sender.setMuted(order.muted);
    }
  }

  async end(): Promise<void> {
    this.#sender?.close();
    await this.#browser?.close();
  }
}
