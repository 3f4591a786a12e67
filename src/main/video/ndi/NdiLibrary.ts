import type { VideoState } from '../../../bridge/state/video.ts';
import { mainT } from '../../../i18n/said.ts';
import type { Log } from '../../base/log.ts';
import { spoken, type Words, wordsOf } from '../../base/words.ts';
import { findNdiLibrary, type SystemProbe } from './findNdiLibrary.ts';
import { unusableNdi } from './unusableNdi.ts';

/** What a process that has loaded the library says of it. */
export type NdiAnswer = { version: string } | { reason: Words };

export interface NdiLibraryNeeds {
  probe: SystemProbe;
  log: Pick<Log, 'info' | 'warn'>;
  /** Has another process load the library: a fault in there would end this one, and the show with it. */
  ask(path: string): Promise<NdiAnswer>;
  /** `status` is another. */
  onChange(): void;
}

/** The library that carries pictures over the network, as the main process knows it. It is looked for once, at the start. */
export class NdiLibrary {
  readonly #needs: NdiLibraryNeeds;
  /** Null where it is not installed. */
  readonly path: string | null;
  #answer: NdiAnswer | null = null;

  constructor(needs: NdiLibraryNeeds) {
    this.#needs = needs;
    this.path = findNdiLibrary(needs.probe);
  }

  /** Until this has answered, a library that is installed counts as good. */
  async check(): Promise<void> {
    const { path } = this;
    if (path === null) return;
    const { ask, log, onChange } = this.#needs;
    this.#answer = await ask(path).catch((error) => ({ reason: wordsOf(unusableNdi(path, error)) }));
    const { available, message } = this.status();
    if (available) log.info(`${message} at ${path}`);
    else log.warn(`NDI is unavailable: ${message}`);
    onChange();
  }

  /** What was loaded from it has ended again and again. */
  giveUp(why: string): void {
    this.#answer = { reason: wordsOf(unusableNdi(this.path ?? '', why)) };
    this.#needs.onChange();
  }

  status(): VideoState['ndi'] {
    if (this.path === null) return { available: false, message: mainT()('broadcastMain.ndiMissing') };
    if (this.#answer && 'reason' in this.#answer) return { available: false, message: spoken(this.#answer.reason) };
    return { available: true, message: `NDI ${this.#answer?.version ?? ''}`.trim() };
  }
}
