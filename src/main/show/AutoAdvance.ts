import type { ResolvedItem, ShowPosition } from '../../shared/show/showState.ts';
import { Alarm } from '../base/Alarm.ts';
import type { Clock } from '../base/clock.ts';

export interface AutoAdvanceNeeds {
  clock: Clock;
  hasNextItem(serviceItemId: string | null): boolean;
  /** At the zero of a countdown. */
  takeNextItem(): void;
  /** After the last slide comes the first. */
  takeNextSlide(): void;
}

/** Moves Live on by itself: from a countdown at its zero, and through the slides of an item that shows them in turn. */
export class AutoAdvance {
  readonly #needs: AutoAdvanceNeeds;
  readonly #alarm: Alarm;
  /** When the live slide was taken, in ms since 1970. */
  #slideSince = 0;
  /** The countdown that was live before its zero. One that goes live later shows how late it is, and stays. */
  #armedZero: string | null = null;

  constructor(needs: AutoAdvanceNeeds) {
    this.#needs = needs;
    this.#alarm = new Alarm(needs.clock);
  }

  /** In ms since 1970; null when Live stays where it is. */
  get nextAt(): number | null {
    return this.#alarm.at;
  }

  /** A slide was taken. */
  restart(live: ShowPosition): void {
    this.#slideSince = this.#needs.clock.now();
    this.plan(live);
  }

  /** After every other change of Live. */
  plan(live: ShowPosition | null): void {
    this.#alarm.clear();
    const zeroAt = this.#zeroOf(live);
    const slideAt = live && this.#nextSlideOf(live.item);
    if (slideAt !== null && (zeroAt === null || slideAt < zeroAt)) this.#alarm.set(slideAt, () => this.#needs.takeNextSlide());
    else if (zeroAt !== null) this.#alarm.set(zeroAt, () => this.#needs.takeNextItem());
  }

  #zeroOf(live: ShowPosition | null): number | null {
    const endsAt = live?.item.countdownEndsAt ?? null;
    const zero = live && endsAt !== null ? `${live.serviceItemId} ${endsAt}` : null;
    if (this.#armedZero !== zero) this.#armedZero = null;
    if (!live || endsAt === null || live.item.countdownPausedLeft !== null) return null;
    const { item } = live.item;
    if (item.type !== 'countdown' || !item.countdown.advanceAtZero || !this.#needs.hasNextItem(live.serviceItemId)) return null;

    const now = this.#needs.clock.now();
    if (endsAt > now) this.#armedZero = zero;
    return this.#armedZero === null ? null : Math.max(endsAt, now);
  }

  #nextSlideOf({ item, slides }: ResolvedItem): number | null {
    if (!item.advanceEverySec || slides.length < 2) return null;
    const now = this.#needs.clock.now();
    const stayMs = item.advanceEverySec * 1000;
    const due = this.#slideSince + stayMs;
    // An item that was told to go on only now shows its slide for the whole time first.
    return due > now ? due : now + stayMs;
  }
}
