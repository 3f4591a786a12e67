import type { WebSocket } from 'ws';
import { type BrowserInput, type MouseButton, PAGE_WIDTH } from '../../shared/video/browserInput.ts';
import { type LiveFrame, readAs, readFrame } from '../../shared/video/liveFrame.ts';
import type { DevTools } from '../DevTools.ts';
import type { EndReason } from '../desktop.ts';
import { Events } from '../Events.ts';
import { endReason } from '../endReason.ts';
import type { Session } from '../Session.ts';
import { watchLife } from '../watchLife.ts';
import { cursorAt } from './cursorAt.ts';
import { heldAfter, keyCommand, mouseCommand } from './inputCommands.ts';

export type CapturedPageEvents = {
  /** Only when something changes: a page that stands still sends none. What the browser draws in the place of a page is none. */
  picture: [LiveFrame];
  /** Something of its `place`. */
  moved: [];
  /** Another document has come. */
  arrived: [];
  /** In the browser's words, as `ERR_NAME_NOT_RESOLVED`. Not for a load that another has cut short. */
  failed: [problem: string, address: string];
  /** The pointer over it has another shape. */
  cursor: [shape: string];
  /** Its process has ended. It comes back by `reload`. */
  gone: [EndReason];
  hung: [];
  answering: [];
  /** There will be no more pictures. */
  lost: [];
};

/** Where the page is now. */
export interface PagePlace {
  /** Empty before the first address. */
  url: string;
  title: string;
  canGoBack: boolean;
  canGoForward: boolean;
  loading: boolean;
}

export interface CapturedPageNeeds {
  devTools: DevTools;
  page: Session;
  /** The page of the extension that takes the pictures. */
  capture: Session;
  pictures: WebSocket;
  /** The address that it began with. Nobody goes back there. */
  blank: string;
  /** Its colours are mixed by BT.601. */
  mixesOldWay: boolean;
}

/** One page of a browser without windows: its pictures, and what is done in it. */
export class CapturedPage {
  readonly #needs: CapturedPageNeeds;
  readonly #events = new Events<CapturedPageEvents>();
  readonly on = this.#events.on.bind(this.#events);
  readonly #stops: (() => void)[];
  #place: PagePlace = { url: '', title: '', canGoBack: false, canGoForward: false, loading: false };
  #held: ReadonlySet<MouseButton> = new Set();
  /** A document has come, and its process lives. */
  #shows = false;
  #last: LiveFrame | null = null;
  #zoom = 1;
  #pointer = { x: 0, y: 0 };
  #askingCursor = false;

  constructor(needs: CapturedPageNeeds) {
    this.#needs = needs;
    const { devTools, page, pictures, blank } = needs;
    const { target } = page;
    pictures.on('error', () => pictures.terminate());
    pictures.on('close', () => this.#events.emit('lost'));
    pictures.on('message', (message) => {
      if (message instanceof ArrayBuffer && this.#shows) this.#take(message);
      pictures.send('');
    });

    /** The request for its own document. */
    let request = { id: '', url: '' };
    this.#stops = [
      devTools.on('Target.targetCrashed', undefined, ({ targetId, status }) => {
        if (targetId !== target) return;
        this.#shows = false;
        this.#events.emit('gone', endReason(status));
      }),
      devTools.on('Target.targetInfoChanged', undefined, ({ targetInfo: { targetId, url } }) => {
        if (targetId === target && url !== blank) void this.#move({ url });
      }),
      page.hear('Page.frameStartedLoading', ({ frameId }) => frameId === target && this.#move({ loading: true })),
      page.hear('Page.frameStoppedLoading', ({ frameId }) => frameId === target && this.#move({ loading: false })),
      page.hear('Page.windowOpen', ({ url }) => this.navigate(url)),
      page.hear('Network.requestWillBeSent', ({ type, frameId, requestId, documentURL }) => {
        if (type === 'Document' && frameId === target) request = { id: requestId, url: documentURL };
      }),
      page.hear('Network.loadingFailed', ({ requestId, errorText }) => {
        if (requestId === request.id && errorText !== 'net::ERR_ABORTED') {
          this.#events.emit('failed', errorText.replace('net::', ''), request.url);
        }
      }),
      page.on('document', (_address, _name, reached) => {
        this.#shows = reached;
        this.#zoom = 1;
        page.tell('Emulation.setDefaultBackgroundColorOverride');
        if (reached) this.#events.emit('arrived');
      }),
      page.on('leaving', () => page.leave(true)),
      watchLife(
        page,
        () => this.#events.emit('hung'),
        () => this.#events.emit('answering'),
      ),
    ];
    page.tell('Network.enable');
    // Otherwise it behaves as a page that nobody looks at.
    page.tell('Emulation.setFocusEmulationEnabled', { enabled: true });
    // A window for choosing files would stand nowhere.
    page.tell('Page.setInterceptFileChooserDialog', { enabled: true });
  }

  get place(): PagePlace {
    return this.#place;
  }

  /** Other addresses than those of web pages lead nowhere. */
  navigate(url: string, referrer?: string): void {
    if (/^https?:/i.test(url)) this.#needs.page.tell('Page.navigate', { url, ...(referrer && { referrer }) });
  }

  /** Does nothing where there is nothing to go to. */
  async go(way: 'back' | 'forward'): Promise<void> {
    const entry = (await this.#history())[way];
    if (entry) this.#needs.page.tell('Page.navigateToHistoryEntry', { entryId: entry.id });
  }

  reload(): void {
    this.#needs.page.tell('Page.reload');
  }

  stop(): void {
    this.#needs.page.tell('Page.stopLoading');
  }

  /** Until the next document comes, which begins with its own size. */
  async zoom(factor: number): Promise<void> {
    if (await this.#needs.capture.run(`zoom(${factor})`)) this.#zoom = factor;
  }

  mute(muted: boolean): void {
    void this.#needs.capture.run(`mute(${muted})`);
  }

  input(input: BrowserInput): void {
    const { page } = this.#needs;
    if ('keyCode' in input) {
      page.tell('Input.dispatchKeyEvent', keyCommand(input));
      return;
    }
    this.#held = heldAfter(this.#held, input);
    this.#pointer = input;
    const command = mouseCommand(input, this.#held);
    // The browser counts in pixels of the page, which are larger then.
    page.tell('Input.dispatchMouseEvent', { ...command, x: command.x / this.#zoom, y: command.y / this.#zoom });
    void this.#askCursor();
  }

  /** By force; `gone` follows. */
  end(): void {
    this.#needs.page.tell('Page.crash');
  }

  close(): void {
    for (const stop of this.#stops) stop();
    this.#needs.pictures.removeAllListeners('close');
    this.#needs.pictures.terminate();
    this.#needs.capture.close();
    this.#needs.page.close();
  }

  /** The one that stands comes again and again. */
  #take(message: ArrayBuffer): void {
    const frame = readFrame(message);
    if (this.#last && Buffer.compare(frame.data, this.#last.data) === 0) return;
    this.#last = frame;
    this.#events.emit('picture', this.#needs.mixesOldWay && frame.fourCC === 'I420' ? readAs(frame, 'I420 BT.601') : frame);
  }

  async #move(change: Partial<PagePlace>): Promise<void> {
    this.#place = { ...this.#place, ...change };
    const { back, forward, title } = await this.#history();
    this.#place = { ...this.#place, title, canGoBack: back !== undefined, canGoForward: forward !== undefined };
    this.#events.emit('moved');
  }

  async #history() {
    const { page, blank } = this.#needs;
    // A page whose process has just ended has none.
    const { currentIndex, entries } = await page.ask('Page.getNavigationHistory').catch(() => ({ currentIndex: 0, entries: [] }));
    const back = entries[currentIndex - 1];
    const title = entries[currentIndex]?.title ?? '';
    return { back: back?.url === blank ? undefined : back, forward: entries[currentIndex + 1], title };
  }

  /** No event tells it. One question at a time: the pointer moves faster than a busy page answers. */
  async #askCursor(): Promise<void> {
    if (this.#askingCursor) return;
    this.#askingCursor = true;
    for (let asked = null; asked !== this.#pointer; ) {
      asked = this.#pointer;
      const expression = cursorAt(asked.x, asked.y, PAGE_WIDTH);
      const answer = await this.#needs.page.ask('Runtime.evaluate', { expression, returnByValue: true }).catch(() => null);
      const shape: unknown = answer?.result.value;
      if (typeof shape === 'string') this.#events.emit('cursor', shape);
    }
    this.#askingCursor = false;
  }
}
