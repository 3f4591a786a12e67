/*
 * Stands in this process for a page that runs elsewhere, and turns the news of it into events.
 * `reload` marks it alive and asks for the load; from then on `hear` passes news on, until `close`
 * stops that. What is sent to the page goes through the shared `sockets`, which also learn here
 * when to expect, lose or drop it.
 */
import type { FeedPage as Fed, FeedNews, FeedOptions, FeedStart, PageEvents } from '../desktop.ts';
import { Events } from '../Events.ts';
import { SOCKET_LOST } from '../frames.ts';
import type { PageSockets } from '../PageSockets.ts';
import { newPageId } from '../ShellPage.ts';

export interface FeedPageNeeds extends Pick<FeedOptions, 'load' | 'end'> {
  sockets: PageSockets;
}

/** A page of ours in a browser that another process has. It speaks to this one by a socket of its own, as all pages do. */
export class FeedPage implements Fed {
  readonly id = newPageId();
  readonly #start: FeedStart;
  readonly #needs: FeedPageNeeds;
  readonly #events = new Events<PageEvents>();
  readonly on = this.#events.on.bind(this.#events);
  #alive = false;

  constructor(start: FeedStart, needs: FeedPageNeeds) {
    this.#start = start;
    this.#needs = needs;
  }

  get address(): string {
    return this.#start.address;
  }

  get alive(): boolean {
    return this.#alive;
  }

  hear(news: FeedNews): void {
    if (!this.#alive) return;
    const { sockets } = this.#needs;
    if (news.kind === 'loaded') this.#events.emit('loaded');
    else if (news.kind === 'failed') this.#events.emit('failed', news.problem);
    else if (news.kind === 'gone') {
      // Closing comes first, so `left` is emitted before `gone`, and `alive` is already false by
      // then.
      this.close();
      this.#events.emit('gone', news.reason, 0);
    } else if (news.about === SOCKET_LOST) sockets.lose(this);
    else {
      this.#events.emit('left');
      sockets.expect(news.about, this);
    }
  }

  send(channel: string, ...values: unknown[]): void {
    this.#needs.sockets.send(this, channel, values);
  }

  reload(): void {
    this.#alive = true;
    this.#needs.load(this.#start);
  }

  end(): void {
    this.#needs.end();
  }

  close(): void {
    // A second `close` emits no second `left`.
    if (this.#alive) this.#events.emit('left');
    this.#alive = false;
    this.#needs.sockets.drop(this);
  }
}
