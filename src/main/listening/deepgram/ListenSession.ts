import type { Clock, Stop } from '../../base/clock.ts';
import type { Log } from '../../base/log.ts';
import { reasonOf } from '../../base/reasonOf.ts';
import type { HostedAi } from '../HostedAi.ts';

const BEAT_MS = 60_000;

export interface ListenSessionNeeds {
  clock: Clock;
  log: Pick<Log, 'warn'>;
  hosted: Pick<HostedAi, 'beat'>;
}

/** By it the platform counts how long the church listens: there is never more than one. */
export class ListenSession {
  readonly #needs: ListenSessionNeeds;
  #id: string | null = null;
  #stopBeats: Stop = () => {};

  constructor(needs: ListenSessionNeeds) {
    this.#needs = needs;
  }

  /** In place of the one before. */
  keep(id: string): void {
    void this.end();
    this.#id = id;
    this.#stopBeats = this.#needs.clock.every(BEAT_MS, () => void this.#beat(id));
  }

  async end(): Promise<void> {
    const id = this.#id;
    this.#id = null;
    this.#stopBeats();
    if (id !== null) await this.#beat(id, 'final');
  }

  async #beat(id: string, isLast?: 'final'): Promise<void> {
    const { hosted, log } = this.#needs;
    await hosted.beat(id, isLast).catch((error) => log.warn(`Orvella AI listening time: ${reasonOf(error)}`));
  }
}
