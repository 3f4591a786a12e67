import type { EndReason, Page, PageEvents } from './desktop.ts';
import { Events } from './Events.ts';
import { endReason } from './endReason.ts';
import { SOCKET_LOST } from './frames.ts';
import type { PageSockets } from './PageSockets.ts';
import type { Session } from './Session.ts';
import { watchLife } from './watchLife.ts';

const ENDS_WITHIN_MS = 1000;

export interface ShellPageNeeds {
  sockets: PageSockets;
  /** Shows its address, also after its process has ended. */
  load(): void;
  /** Its process has ended or is about to end: nothing of it may be seen from now on. Called before anybody is told. */
  takeOut(): void;
  onGone(reason: EndReason, exitCode: number, address: string): void;
}

let lastId = 0;
/** No two pages have the same, whatever browser they are in. */
export const newPageId = (): number => ++lastId;

/** One page of the program, whatever happens to the process that runs it. */
export class ShellPage implements Page {
  readonly id = newPageId();
  readonly address: string;
  readonly #needs: ShellPageNeeds;
  readonly #events = new Events<PageEvents>();
  readonly on = this.#events.on.bind(this.#events);
  #session: Session | null = null;
  #stop: (() => void)[] = [];
  #ending = false;

  constructor(address: string, needs: ShellPageNeeds) {
    this.address = address;
    this.#needs = needs;
  }

  get alive(): boolean {
    return this.#session !== null;
  }

  /** Its document starts here, for the first time or again. */
  join(session: Session): void {
    this.close();
    this.#session = session;
    this.#ending = false;
    this.#stop = [
      session.on('told', (told) => {
        if (told === SOCKET_LOST) this.#needs.sockets.lose(this);
        else {
          this.#events.emit('left');
          this.#needs.sockets.expect(told, this);
        }
      }),
      session.on('document', (address, _name, reached) => {
        if (!reached) this.#events.emit('failed', `${address} could not be reached`);
      }),
      session.on('loaded', () => this.#events.emit('loaded')),
      session.on('crashed', (status, exitCode) => this.#gone(endReason(status), exitCode)),
      // A page that is closed with its window is not gone: only the end that was asked for counts here.
      session.on('closed', () => this.#ending && this.#gone('killed', 0)),
      watchLife(
        session,
        () => this.#events.emit('hung'),
        () => {
          if (this.#session === session) this.#events.emit('answering');
        },
      ),
    ];
  }

  /** What it stood in has ended, and it with it. */
  lose(exitCode: number): void {
    this.#gone('crashed', exitCode);
  }

  /** Replaced, or its window is closed: nothing of it is heard any more. */
  close(): void {
    if (this.#session) this.#events.emit('left');
    this.#session = null;
    for (const stop of this.#stop.splice(0)) stop();
    this.#needs.sockets.drop(this);
  }

  send(channel: string, ...values: unknown[]): void {
    this.#needs.sockets.send(this, channel, values);
  }

  async paths(place: string): Promise<string[]> {
    return (await this.#session?.paths(place)) ?? [];
  }

  reload(): void {
    this.#needs.load();
  }

  end(): void {
    const session = this.#session;
    if (!session) {
      // Its process has not even started, and nobody else would tell of its end.
      this.#tellEnd('killed', 0);
      return;
    }
    this.#ending = true;
    this.#needs.takeOut();
    session.tell('Page.crash');
    // A process that the browser does not report is taken for dead all the same: a guard waits for it.
    const late = setTimeout(() => this.#gone('killed', 0), ENDS_WITHIN_MS);
    this.#stop.push(() => clearTimeout(late));
  }

  #gone(reason: EndReason, exitCode: number): void {
    if (this.#session) this.#tellEnd(this.#ending ? 'killed' : reason, exitCode);
  }

  #tellEnd(reason: EndReason, exitCode: number): void {
    this.close();
    this.#needs.takeOut();
    this.#needs.onGone(reason, exitCode, this.address);
    this.#events.emit('gone', reason, exitCode);
  }
}
