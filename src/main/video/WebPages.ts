import type { ChildProcess } from 'node:child_process';
import type { AskedSocket, Page } from '../../desktop/desktop.ts';
import { failure } from '../../i18n/said.ts';
import { roundTo } from '../../shared/library/cleaning.ts';
import { cleanLink } from '../../shared/library/webAddress.ts';
import type { BrowserInput } from '../../shared/video/browserInput.ts';
import { type BrowserState, ZOOM_MAX, ZOOM_MIN } from '../../shared/video/browserState.ts';
import { addressFor } from '../../shared/video/pageAddresses.ts';
import type { Clock } from '../base/clock.ts';
import type { Log } from '../base/log.ts';
import { PictureProcess } from './PictureProcess.ts';
import type { WebNews, WebOrder, WebView } from './webOrders.ts';

export interface WebPagesNeeds {
  log: Pick<Log, 'write' | 'info' | 'error'>;
  clock: Clock;
  /** The process that has the pages. */
  start(): ChildProcess;
  /** `state` is another. */
  onChange(): void;
  /** Lets a page of ours fetch the pictures for this view of it: `take` gets its socket. */
  openPictures(page: Page, viewId: string, take: (socket: AskedSocket) => void): void;
}

/** Web pages that are shown like films. They run in a process of their own. */
export class WebPages {
  readonly #needs: WebPagesNeeds;
  readonly #process: PictureProcess<WebOrder, WebView, WebNews>;
  #live: string | null = null;
  #audible: string | null = null;
  #state: BrowserState | null = null;

  constructor(needs: WebPagesNeeds) {
    this.#needs = needs;
    const { log, onChange } = needs;
    this.#process = new PictureProcess({
      clock: needs.clock,
      start: needs.start,
      onStart: () => {
        this.#process.tell({ kind: 'audible', url: this.#audible });
        this.#process.tell({ kind: 'live', url: this.#live });
      },
      onNews: (news) => {
        if (news.kind === 'log') return log.write(news.level, news.line);
        this.#state = news.browser;
        onChange();
      },
      onEnd: (why, final) => {
        log.error(`The web pages have ended${final ? ' and stay away until another is put on' : ''}: ${why}`);
        this.#state = null;
        onChange();
        if (this.#live) this.#process.start();
      },
    });
  }

  /** The page on Live, as the studio browses it. */
  get state(): BrowserState | null {
    return this.#state;
  }

  setLive(address: string | null): void {
    const url = cleanLink(address);
    if (url === this.#live) return;
    this.#live = url;
    this.#putOn(url);
  }

  /** An item went live. When its page stands there already and has crashed too often, it gets another chance. */
  takeAgain(address: string): void {
    if (this.#live && cleanLink(address) === this.#live) this.#putOn(this.#live);
  }

  /** The one that the room hears. */
  setAudible(url: string | null): void {
    if (url === this.#audible) return;
    this.#needs.log.info(url ? `Web page sound on: ${url}` : `Web page sound off: ${this.#audible}`);
    this.#audible = url;
    this.#process.tell({ kind: 'audible', url });
  }

  /** Gives a page of ours the pictures of a web page. */
  open(address: string, page: Page, viewId: string, view: Omit<WebView, 'url'>): void {
    const url = cleanLink(address);
    if (url) this.#needs.openPictures(page, viewId, (socket) => this.#process.show({ url, ...view }, socket));
  }

  /** Where the page on Live goes: an address, or words to search for. */
  navigate(typed: string): void {
    const url = addressFor(typed);
    if (url) this.#process.tell({ kind: 'navigate', url });
    else if (typed.trim()) throw failure('errors.httpOnly');
  }

  step(kind: 'back' | 'forward' | 'reload' | 'stop'): void {
    this.#process.tell({ kind });
  }

  zoom(factor: number): void {
    if (!Number.isFinite(factor)) return;
    this.#process.tell({ kind: 'zoom', factor: roundTo(Math.min(ZOOM_MAX, Math.max(ZOOM_MIN, factor)), 2) });
  }

  input(input: BrowserInput): void {
    this.#process.tell({ kind: 'input', input });
  }

  /** Resolves when everything that the pages have stored is on the disk. */
  closeAll(): Promise<void> {
    return this.#process.stop();
  }

  #putOn(url: string | null): void {
    if (url) {
      this.#process.forgive();
      this.#process.start();
    }
    this.#process.tell({ kind: 'live', url });
  }
}
