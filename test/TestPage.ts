/*
 * Acts as one page for the program, with `inside` as the side that a test plays. What goes from
 * the page to the program passes through `#tell`, and what comes back through `#deliver`; both
 * hand the work to `later` and drop it when the document of that time has been replaced. The page
 * must say something first, such as `load`, before `send` reaches it. Reloading, ending and
 * closing all go through `#forget`, which begins a new document and so cuts off whatever is still
 * under way.
 */
import type { EndReason, Off, Page, PageEvents } from '../src/desktop/desktop.ts';
import { Events } from '../src/desktop/Events.ts';
import type { PageLink } from '../src/desktop/PageLink.ts';
import { later } from './later.ts';

/** The page's own side: its link, and what can become of it. */
export interface InPage extends PageLink {
  load(): void;
  fail(problem: string): void;
  goAway(reason: EndReason): void;
  hang(): void;
  answerAgain(): void;
}

export interface TestPageNeeds {
  id: number;
  address: string;
  answer(channel: string, from: Page, args: unknown[]): unknown;
  take(channel: string, from: Page, args: unknown[]): void;
  pathsOf(): Promise<string[]>;
  /** Before the page says so itself. */
  onLoaded(): void;
  onGone(page: Page, reason: EndReason, exitCode: number): void;
}

export class TestPage implements Page {
  readonly #needs: TestPageNeeds;
  readonly #events = new Events<PageEvents>();
  readonly on = this.#events.on.bind(this.#events);
  readonly id: number;
  readonly address: string;
  #alive = true;
  /**
   * A page that has closed stays so, while one whose process has ended comes back with `reload`.
   */
  #closed = false;
  /** Nothing reaches it before its own first word. */
  #speaks = false;
  /** Its listeners, by channel. A reload begins another. */
  #document = new Events<Record<string, unknown[]>>();
  /** What reaches the page while it hangs. */
  #waiting: (() => void)[] | null = null;

  constructor(needs: TestPageNeeds) {
    this.#needs = needs;
    this.id = needs.id;
    this.address = needs.address;
  }

  get alive(): boolean {
    return this.#alive;
  }

  send(channel: string, ...values: unknown[]): void {
    // Copied at once, as between two processes: later changes to the values do not reach the page.
    const sent = structuredClone(values);
    const document = this.#document;
    if (this.#alive && this.#speaks) this.#deliver(document, () => document.emit(channel, ...sent));
  }

  /** Also after its process has ended. */
  reload(): void {
    if (this.#closed) return;
    this.#alive = true;
    this.#forget();
  }

  end(): void {
    this.inside.goAway('killed');
  }

  /** Its window has closed or shows another page. */
  close(): void {
    this.#alive = false;
    this.#closed = true;
    this.#forget();
  }

  readonly inside: InPage = {
    call: async (channel, ...args) => {
      const asked = structuredClone(args);
      // The answer belongs to the document that asked. If a reload comes first, this promise never
      // settles.
      const document = this.#document;
      return new Promise((resolve, reject) => {
        this.#tell(async () => {
          try {
            const answer = structuredClone(await this.#needs.answer(channel, this, asked));
            this.#deliver(document, () => resolve(answer));
          } catch (problem) {
            // Just the message crosses over; the class and other fields of the problem are lost.
            this.#deliver(document, () => reject(new Error(problem instanceof Error ? problem.message : String(problem))));
          }
        });
      });
    },
    send: (channel, ...args) => {
      const told = structuredClone(args);
      this.#tell(() => this.#needs.take(channel, this, told));
    },
    pathsOf: () => this.#needs.pathsOf(),
    on: (channel, listener): Off => this.#document.on(channel, listener),
    load: () =>
      this.#tell(() => {
        this.#needs.onLoaded();
        this.#events.emit('loaded');
      }),
    fail: (problem) => this.#tell(() => this.#events.emit('failed', problem)),
    goAway: (reason) =>
      this.#tell(() => {
        // `left` comes before `gone`, and the page is already dead when either is heard.
        this.#alive = false;
        this.#forget();
        this.#needs.onGone(this, reason, 1);
        this.#events.emit('gone', reason, 1);
      }),
    hang: () =>
      this.#tell(() => {
        // Holds back just what is for the page; what it says itself still gets through.
        this.#waiting = [];
        this.#events.emit('hung');
      }),
    answerAgain: () =>
      this.#tell(() => {
        // In the order in which they came, and before `answering` is told.
        for (const reach of this.#waiting ?? []) reach();
        this.#waiting = null;
        this.#events.emit('answering');
      }),
  };

  #forget(): void {
    this.#events.emit('left');
    this.#document = new Events();
    this.#speaks = false;
    this.#waiting = null;
  }

  /** From the page to the program. */
  #tell(happen: () => void): void {
    const document = this.#document;
    later(() => {
      // Checked when it happens, not when it was asked for: a page that has died or reloaded
      // meanwhile says nothing.
      if (!this.#alive || document !== this.#document) return;
      this.#speaks = true;
      happen();
    });
  }

  /** From the program to the page; lost when another document has taken its place. */
  #deliver(document: object, reach: () => void): void {
    later(() => {
      if (document !== this.#document) return;
      if (this.#waiting) this.#waiting.push(reach);
      else reach();
    });
  }
}
