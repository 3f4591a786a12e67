import { type ApiState, type ApiStateSources, buildApiState } from '../../shared/remote/apiState.ts';
import type { Clock } from '../base/clock.ts';
import type { Log } from '../base/log.ts';
import { oncePerTurn } from '../base/oncePerTurn.ts';

export interface ShowFeedNeeds {
  clock: Clock;
  log: Pick<Log, 'error'>;
  /** Asked after a change, when somebody reads the state for the first time. */
  sources(): Omit<ApiStateSources, 'seq' | 'now'>;
}

/** The show as everybody but the studio sees it: ask for it, or hear of each change. */
export class ShowFeed {
  readonly #needs: ShowFeedNeeds;
  readonly #listeners = new Set<() => void>();
  readonly #tell = oncePerTurn(() => this.#tellAll());
  /** Null after a change until somebody asks for it. */
  #newest: ApiState | null = null;
  #seq = 0;

  constructor(needs: ShowFeedNeeds) {
    this.#needs = needs;
  }

  /** Built at most once between two changes; its time is that of the call. */
  get(): ApiState {
    const { clock, sources } = this.#needs;
    const now = clock.now();
    this.#newest ??= buildApiState({ ...sources(), seq: ++this.#seq, now });
    return { ...this.#newest, now };
  }

  /** To be called after every change of what it is built from. */
  changed(): void {
    this.#newest = null;
    this.#tell();
  }

  /** The listener is called once a turn, after all that the turn changed, until the answered function is called. */
  onChange(listener: () => void): () => void {
    this.#listeners.add(listener);
    return () => this.#listeners.delete(listener);
  }

  #tellAll(): void {
    for (const listener of [...this.#listeners]) {
      try {
        listener();
      } catch (error) {
        // A phone that cannot be told must not keep the news from the stage.
        this.#needs.log.error('Telling of a change of the show failed', error);
      }
    }
  }
}
