import type { Clock } from '../base/clock.ts';
import type { Log } from '../base/log.ts';
import { pinMatches } from './pairing.ts';

/** Wrong PINs count for so long, and so long nobody is heard after too many of them. */
const MINUTE_MS = 60_000;
const MOST_FROM_ONE = 5;
/** One computer can take many addresses. */
const MOST_FROM_ALL = 30;

export interface PinGuardNeeds {
  clock: Clock;
  log: Pick<Log, 'warn'>;
  /** The one that opens this computer; empty when there is none. */
  pin(): string;
}

/** Nobody finds the PIN by trying. Paired devices are not kept out by those who do. */
export class PinGuard {
  readonly #needs: PinGuardNeeds;
  readonly #addresses = new Map<string, Misses>();
  readonly #all = new Misses(MOST_FROM_ALL);

  constructor(needs: PinGuardNeeds) {
    this.#needs = needs;
  }

  /** `who` is an address. */
  isBlocked(who: string): boolean {
    const now = this.#needs.clock.now();
    return this.#all.areTooMany(now) || (this.#addresses.get(who)?.areTooMany(now) ?? false);
  }

  /** Tests, compares and counts at once: of guesses that were sent together, no more are compared than of others. */
  check(who: string, given: string): 'right' | 'wrong' | 'blocked' {
    if (this.isBlocked(who)) return 'blocked';
    if (pinMatches(given, this.#needs.pin())) {
      this.#addresses.get(who)?.forget();
      return 'right';
    }
    this.miss(who);
    const { clock, log } = this.#needs;
    if (this.#all.add(clock.now())) log.warn(`${MOST_FROM_ALL} wrong PINs within a minute: no device can pair for the next one`);
    return 'wrong';
  }

  /** Counts a PIN that was wrong, or was not looked at because the address is blocked. */
  miss(who: string): void {
    const misses = this.#addresses.get(who) ?? new Misses(MOST_FROM_ONE);
    this.#addresses.set(who, misses);
    misses.add(this.#needs.clock.now());
  }
}

class Misses {
  readonly #most: number;
  #times: number[] = [];
  #blockedUntil = -Infinity;

  constructor(most: number) {
    this.#most = most;
  }

  areTooMany(now: number): boolean {
    return now < this.#blockedUntil;
  }

  /** True when it was one too many. */
  add(now: number): boolean {
    this.#times = [...this.#times.filter((time) => now - time < MINUTE_MS), now];
    if (this.#times.length < this.#most) return false;
    this.#blockedUntil = now + MINUTE_MS;
    this.#times = [];
    return true;
  }

  forget(): void {
    this.#times = [];
  }
}
