import type { ChildProcess } from 'node:child_process';
import type { AskedSocket, Page } from '../../desktop/desktop.ts';
import type { LiveContent } from '../../shared/show/layers.ts';
import type { LiveSource } from '../../shared/video/liveSources.ts';
import type { Clock } from '../base/clock.ts';
import type { Log } from '../base/log.ts';
import type { Casts } from './Casts.ts';
import type { NdiInputNews, NdiView } from './ndi/inputOrders.ts';
import type { NdiLibrary } from './ndi/NdiLibrary.ts';
import { PictureProcess } from './PictureProcess.ts';

const LONGEST_DEVICE_ID = 200;

export interface LiveInputsNeeds {
  clock: Clock;
  log: Pick<Log, 'write' | 'error'>;
  casts: Pick<Casts, 'list' | 'has'>;
  ndi: Pick<NdiLibrary, 'status' | 'giveUp'>;
  /** The process that receives pictures over the network. */
  startNdi(): ChildProcess;
  /** `list` answers others. */
  onChange(): void;
  /** Lets a page of ours fetch the pictures for this view of it: `take` gets its socket. */
  openPictures(page: Page, viewId: string, take: (socket: AskedSocket) => void): void;
}

/** The sources that come over the network, and whether one that is put on a layer is there. Pages open the cameras of this computer themselves. */
export class LiveInputs {
  readonly #needs: LiveInputsNeeds;
  readonly #ndi: PictureProcess<never, NdiView, NdiInputNews>;
  #ndiNames: readonly string[] = [];

  constructor(needs: LiveInputsNeeds) {
    this.#needs = needs;
    const { clock, log, ndi, onChange } = needs;
    const found = (names: readonly string[]) => {
      this.#ndiNames = names;
      onChange();
    };
    this.#ndi = new PictureProcess({
      clock,
      start: needs.startNdi,
      onStart() {},
      onNews: (news) => (news.kind === 'log' ? log.write(news.level, news.line) : found(news.names)),
      onEnd: (why, final) => {
        log.error(`The NDI inputs have ended${final ? ' and stay away until the next start' : ''}: ${why}`);
        if (!final) return this.start();
        found([]);
        ndi.giveUp(why);
      },
    });
  }

  /** Looks for sources from now on, where there is NDI. */
  start(): void {
    if (this.#needs.ndi.status().available) this.#ndi.start();
  }

  list(): LiveSource[] {
    return [...this.#needs.casts.list(), ...this.#ndiNames.map((name) => ({ source: 'ndi', id: name, name }) as const)];
  }

  /** Whether it may be put on a layer. A network source may come later. */
  exists(source: LiveContent['source'], id: string): boolean {
    switch (source) {
      case 'device':
        return id.length > 0 && id.length <= LONGEST_DEVICE_ID;
      case 'ndi':
        return id !== '' && this.#needs.ndi.status().available;
      case 'cast':
        return this.#needs.casts.has(id);
    }
  }

  /** Gives a page of ours the pictures of a network source. */
  openNdi(name: string, page: Page, viewId: string, everyMs: number): void {
    const { ndi, log, openPictures } = this.#needs;
    const { available, message } = ndi.status();
    if (available) openPictures(page, viewId, (socket) => this.#ndi.show({ name, everyMs, small: false }, socket));
    else log.error(`NDI input "${name}": ${message}`);
  }

  /** Resolves when nothing of theirs runs any more. */
  stop(): Promise<void> {
    return this.#ndi.stop();
  }
}
