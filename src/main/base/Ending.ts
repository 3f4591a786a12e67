import type { Clock } from './clock.ts';
import type { Log } from './log.ts';

/** Enough for whoever only lets go of what it holds. */
const ENDS_WITHIN_MS = 5000;

export interface EndingNeeds {
  clock: Clock;
  log: Pick<Log, 'warn' | 'error'>;
}

interface Member {
  name: string;
  end(): unknown;
  withinMs: number;
}

/** All that must finish before the program ends. What began last ends first: it may need what was there before it. */
export class Ending {
  readonly #needs: EndingNeeds;
  readonly #members = new Set<Member>();
  #ended: Promise<void> | null = null;

  constructor(needs: EndingNeeds) {
    this.#needs = needs;
  }

  /**
   * To be called when it begins, also while others are ending already. The log names it as in “Ending the library”. Whoever is done by
   * himself leaves with the answered function.
   */
  join(name: string, end: () => unknown, withinMs = ENDS_WITHIN_MS): () => void {
    const member = { name, end, withinMs };
    this.#members.add(member);
    return () => void this.#members.delete(member);
  }

  /** Never fails. Whoever asks again waits for the same end. */
  end(): Promise<void> {
    this.#ended ??= this.#endAll();
    return this.#ended;
  }

  async #endAll(): Promise<void> {
    for (;;) {
      const last = [...this.#members].at(-1);
      if (!last) return;
      this.#members.delete(last);
      await this.#endOne(last);
    }
  }

  /** Until it has ended, has failed to, or has had its time. */
  #endOne({ name, end, withinMs }: Member): Promise<void> {
    const { clock, log } = this.#needs;
    return new Promise((goOn) => {
      const stopWaiting = clock.after(withinMs, () => {
        log.warn(`Ending ${name} takes more than ${withinMs / 1000} s: the rest ends meanwhile`);
        goOn();
      });
      // In a moment of its own: what ends may ask for the end again at once.
      Promise.resolve()
        .then(end)
        .catch((error) => log.error(`Ending ${name} failed`, error))
        .finally(() => {
          stopWaiting();
          goOn();
        });
    });
  }
}
