import type { ChildProcess } from 'node:child_process';
import type { IncomingHttpHeaders } from 'node:http';
import type { AskedSocket } from '../../desktop/desktop.ts';
import type { Clock } from '../base/clock.ts';
import { LOOP_CRASHES, recent } from '../base/crashes.ts';

/** To the process: something to do, or the socket of a page that wants to see something. */
export type ToPictures<Order, View> = { order: Order } | { view: View; headers: IncomingHttpHeaders };
/** From the process: something to know, or why it ends. */
export type FromPictures<News> = { news: News } | { failed: string };

export interface PictureProcessNeeds<News> {
  clock: Clock;
  start(): ChildProcess;
  /** It runs, and knows nothing yet. */
  onStart(): void;
  onNews(news: News): void;
  /** It has ended by itself. `final`: too often, and it is not started again. */
  onEnd(why: string, final: boolean): void;
}

/**
 * A process of its own for pictures from outside, with the sockets of all pages that watch them: neither the pictures nor what brings them
 * can hold up or end the show. When it ends by itself, the pages that watched ask anew, and the first of them starts the next one.
 */
export class PictureProcess<Order, View, News> {
  readonly #needs: PictureProcessNeeds<News>;
  #child: ChildProcess | null = null;
  #ends: number[] = [];
  #isStopped = false;

  constructor(needs: PictureProcessNeeds<News>) {
    this.#needs = needs;
  }

  start(): void {
    if (this.#child || this.#isStopped || this.#ends.length > LOOP_CRASHES) return;
    this.#child = this.#started();
    this.#needs.onStart();
  }

  /** It may be started again, however often it has ended, and also when it was stopped. */
  forgive(): void {
    this.#ends = [];
    this.#isStopped = false;
  }

  /** Only while it runs. */
  tell(order: Order): void {
    this.#send({ order });
  }

  /** The socket belongs to the process from now on. */
  show(view: View, { socket, headers }: AskedSocket): void {
    this.start();
    if (this.#child) this.#send({ view, headers }, socket);
    else socket.destroy();
  }

  /** Resolves when it has put away what it has, and ended. Pages that are still open and ask anew do not start it again. */
  async stop(): Promise<void> {
    this.#isStopped = true;
    const child = this.#child;
    this.#child = null;
    if (!child) return;
    const ended = new Promise((resolve) => child.once('exit', resolve));
    if (child.connected) child.disconnect();
    await ended;
  }

  #send(message: ToPictures<Order, View>, socket?: AskedSocket['socket']): void {
    // One that is just ending is told of by its end, and the page whose socket is lost asks anew.
    this.#child?.send(message, socket, (error) => error && socket?.destroy());
  }

  #started(): ChildProcess {
    const child = this.#needs.start();
    let failed: string | null = null;
    child.on('message', (message) => {
      // biome-ignore lint/plugin: the process is our own
      const told = message as FromPictures<News>;
      if ('failed' in told) failed = told.failed;
      else if (this.#child === child) this.#needs.onNews(told.news);
    });
    const ended = (why: string) => {
      if (this.#child !== child) return;
      this.#child = null;
      const now = this.#needs.clock.now();
      this.#ends = [...recent(this.#ends, now), now];
      this.#needs.onEnd(failed ?? why, this.#ends.length > LOOP_CRASHES);
    };
    child.on('error', ({ message }) => ended(message));
    child.on('exit', (code, signal) => ended(signal ?? `exit code ${code}`));
    return child;
  }
}
