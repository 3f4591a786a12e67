import type { EndReason } from '../../desktop/desktop.ts';
import type { StudioRecovered } from '../../shared/outputs/recovery.ts';
import type { Clock, Stop } from '../base/clock.ts';
import { crashReason, LOOP_CRASHES, recent } from '../base/crashes.ts';
import type { Log } from '../base/log.ts';

const HANG_MS = 5000;

export interface StudioGuardNeeds {
  clock: Clock;
  log: Pick<Log, 'info' | 'warn' | 'error'>;
  reload(): void;
  /** Ends the page's process by force; `gone` must follow. */
  kill(): void;
  /** The studio keeps crashing: the operator decides whether to load it again. */
  ask(): void;
  /** It has recovered. */
  changed(): void;
}

/** Brings the studio's page back. Whatever happens to it, the outputs go on. */
export class StudioGuard {
  readonly #needs: StudioGuardNeeds;
  #recovered: StudioRecovered | null = null;
  #crashes: number[] = [];
  /** The first of the failures since it was last there, and why it failed last. */
  #failure: { since: number; reason: string } | null = null;
  /** Ends the studio when it does not answer any more. */
  #hangTimer: Stop | null = null;
  #killed = false;

  constructor(needs: StudioGuardNeeds) {
    this.#needs = needs;
  }

  get recovered(): StudioRecovered | null {
    return this.#recovered;
  }

  gone(reason: EndReason): void {
    const { clock, log, ask, reload } = this.#needs;
    const now = clock.now();
    const words = this.#killed ? 'not responding' : crashReason(reason);
    this.#stopHangTimer();
    this.#killed = false;
    this.#crashes = [...recent(this.#crashes, now), now];
    this.#failure = { since: this.#failure?.since ?? now, reason: words };
    this.#recovered = null;
    if (this.#crashes.length > LOOP_CRASHES) {
      const count = this.#crashes.length;
      log.error(`The studio window ${words} ${count} times in a minute; asking before reloading it. Outputs keep running.`);
      ask();
    } else {
      log.error(`The studio window ${words}; reloading it. Outputs keep running.`);
      reload();
    }
  }

  unresponsive(): void {
    if (this.#hangTimer) return;
    const { clock, log, kill } = this.#needs;
    log.warn('The studio window is not responding');
    this.#hangTimer = clock.after(HANG_MS, () => {
      log.warn(`The studio window has not answered for ${HANG_MS / 1000} s; ending its renderer`);
      this.#killed = true;
      kill();
    });
  }

  responsive(): void {
    if (!this.#hangTimer) return;
    this.#needs.log.info('The studio window is responding again');
    this.#stopHangTimer();
  }

  loaded(): void {
    if (!this.#failure) return;
    const { clock, log, changed } = this.#needs;
    const now = clock.now();
    const { since, reason } = this.#failure;
    this.#failure = null;
    this.#recovered = { at: now, reason, ms: now - since };
    log.info(`The studio window recovered in ${now - since} ms (${reason})`);
    changed();
  }

  /** After the question, when the operator wants it back. */
  manualReload(): void {
    this.#crashes = [];
    this.#needs.reload();
  }

  #stopHangTimer(): void {
    this.#hangTimer?.();
    this.#hangTimer = null;
  }
}
