import { randomUUID } from 'node:crypto';
import { failure, mainT } from '../../i18n/said.ts';
import type { ItemDraft } from '../../shared/library/serviceItems.ts';
import { type ChannelLoop, MIN_LOOP_SEC } from '../../shared/show/channels.ts';
import type { LayerId, VideoContent } from '../../shared/show/layers.ts';
import type { ResolvedItem, ResolvedSlide } from '../../shared/show/showState.ts';
import { playModeOf } from '../../shared/show/videoPosition.ts';
import { Alarm } from '../base/Alarm.ts';
import type { Clock } from '../base/clock.ts';
import type { Log } from '../base/log.ts';
import { Tickets } from '../base/Tickets.ts';
import { Layers } from './Layers.ts';
import type { Resolver } from './Resolver.ts';

/** A step that comes hardly late does not move those after it: after an hour the loop is still in time. */
const ON_TIME_MS = 100;
/** A film that is over in a moment stays like a picture. */
const SHORTEST_FILM_MS = 1000;
/** A slide puts them all anew; what lies above them stays. */
const BASE_LAYERS = { background: null, media: null, slide: null, props: null } as const;

export interface ChannelNeeds {
  clock: Clock;
  log: Pick<Log, 'warn' | 'inBackground'>;
  resolver: Resolver;
  /** Between its in and out points, in ms; null while it is unknown. Asked when the loop shows it. */
  filmLength(film: VideoContent): number | null;
  /** As it is saved; asked at each step. */
  loop(): ChannelLoop;
  /** After each step, once. */
  onChange(): void;
}

interface Shown {
  item: ResolvedItem;
  /** Of the slide. */
  index: number;
  /** The item's place in the loop; null for what was shown by hand. */
  loopAt: number | null;
}

/** What some screens show in the place of Live: one item by hand, or a loop that moves on by itself. */
export class Channel {
  readonly #needs: ChannelNeeds;
  readonly #layers: Layers;
  readonly #alarm: Alarm;
  readonly #wishes = new Tickets();
  readonly #loopSteps = new Tickets();
  readonly #skipped = new Set<string>();
  #shown: Shown | null = null;
  /** The place in the loop whose item is on its way, or was skipped. */
  #comingAt: number | null = null;

  constructor(needs: ChannelNeeds) {
    this.#needs = needs;
    // A step may change its layers twice, and screens are to see its end alone.
    this.#layers = new Layers({ clock: needs.clock, onChange() {} });
    this.#alarm = new Alarm(needs.clock);
  }

  get layers(): Pick<Layers, 'get' | 'starts'> {
    return this.#layers;
  }

  /** Null when nothing is shown. */
  get showing(): { title: string; index: number; count: number } | null {
    return this.#shown && { title: this.#shown.item.title, index: this.#shown.index, count: this.#shown.item.slides.length };
  }

  /** When the loop takes its next step, in ms since 1970. */
  get nextAt(): number | null {
    return this.#alarm.at;
  }

  /** Ends the steps of the loop, unless the item cannot be shown. */
  async show(draft: ItemDraft): Promise<void> {
    const wanted = this.#wishes.take();
    const item = await this.#needs.resolver.resolve({ id: `channel:${randomUUID()}`, ...draft });
    if (!wanted()) return;
    const problem = problemOf(item);
    if (problem) throw problem;
    this.#put({ item, index: 0, loopAt: null });
  }

  async next(): Promise<void> {
    this.#wishes.take();
    await this.#step(1);
  }

  async previous(): Promise<void> {
    this.#wishes.take();
    await this.#step(-1);
  }

  clear(): void {
    this.#wishes.take();
    this.#empty();
  }

  async startLoop(): Promise<void> {
    this.#wishes.take();
    this.#skipped.clear();
    await this.#takeItem(0);
  }

  /** The slide stays, and is stepped by hand from now on. */
  stopLoop(): void {
    this.#wishes.take();
    this.stop();
    if (this.#shown) this.#shown = { ...this.#shown, loopAt: null };
    this.#needs.onChange();
  }

  /** Nothing moves by itself any more, and what is on its way is dropped. */
  stop(): void {
    this.#loopSteps.take();
    this.#comingAt = null;
    this.#alarm.clear();
  }

  /** A film that is played once leaves its layer when it is over; in the loop, the next step comes then. */
  endFilm(layer: LayerId, mediaUrl: string): void {
    if (this.#shown?.loopAt !== null) return;
    this.#layers.endFilm(layer, mediaUrl);
    this.#needs.onChange();
  }

  #empty(): void {
    this.stop();
    this.#shown = null;
    this.#layers.clearAll();
    this.#needs.onChange();
  }

  /** `due` is when the loop had to take it; without, somebody takes it now. */
  async #step(by: 1 | -1, due?: number): Promise<void> {
    if (!this.#shown) return;
    const { item, index, loopAt } = this.#shown;
    const place = this.#comingAt ?? loopAt;
    if (this.#comingAt === null && item.slides[index + by]) this.#put({ item, index: index + by, loopAt }, due);
    else if (place !== null) await this.#takeItem(place + by, { fromEnd: by < 0, due });
  }

  async #takeItem(at: number, { fromEnd = false, due }: { fromEnd?: boolean; due?: number | undefined } = {}): Promise<void> {
    const { clock, log, resolver, loop } = this.#needs;
    this.stop();
    const { items } = loop();
    const place = (at + items.length) % items.length;
    const draft = items[place];
    if (!draft) return this.#empty();

    this.#comingAt = place;
    const wanted = this.#loopSteps.share();
    const item = await resolver.resolve({ ...draft, id: `channel:${randomUUID()}` });
    if (!wanted()) return;
    const problem = problemOf(item);
    if (!problem) return this.#put({ item, index: fromEnd ? item.slides.length - 1 : 0, loopAt: place }, due);

    const skipping = `Channel loop: skipping item ${place + 1} (${problem.message})`;
    // It would be said again in each round, for as long as the loop runs.
    if (!this.#skipped.has(skipping)) log.warn(skipping);
    this.#skipped.add(skipping);
    if (items.length > 1) this.#plan(clock.now() + MIN_LOOP_SEC * 1000, () => this.#takeItem(place + 1));
    else this.#comingAt = null;
    this.#needs.onChange();
  }

  #put(shown: Shown, due?: number): void {
    this.stop();
    this.#shown = shown;
    const { item, index, loopAt } = shown;
    const slide = item.slides[index];
    const film = slide && filmOf(slide);
    // Its layer would keep it as it is: at its end.
    if (loopAt !== null && film && playModeOf(film.content) !== 'loop') this.#layers.clear(film.layer);
    this.#layers.apply({ ...BASE_LAYERS, ...slide?.layers });
    if (loopAt !== null) {
      const now = this.#needs.clock.now();
      const since = due !== undefined && now - due < ON_TIME_MS ? due : now;
      const nextAt = since + this.#stayOf(film?.content);
      this.#plan(nextAt, () => this.#step(1, nextAt));
    }
    this.#needs.onChange();
  }

  /** In ms. */
  #stayOf(film: VideoContent | undefined): number {
    const lengthMs = film ? this.#needs.filmLength(film) : null;
    return lengthMs !== null && lengthMs >= SHORTEST_FILM_MS ? lengthMs : this.#needs.loop().everySec * 1000;
  }

  #plan(at: number, step: () => Promise<void>): void {
    this.#alarm.set(at, () => this.#needs.log.inBackground('A step of a channel', step()));
  }
}

/** The film that a slide lasts as long as. */
function filmOf({ layers }: ResolvedSlide): { layer: LayerId; content: VideoContent } | null {
  for (const layer of ['media', 'background'] as const) {
    const content = layers[layer];
    if (content?.kind === 'video') return { layer, content };
  }
  return null;
}

/** Why it would leave the screens empty: it is gone, or a sound, which no channel plays. */
function problemOf({ missing, title, slides }: ResolvedItem): Error | null {
  if (missing) return new Error(title);
  if (slides.some(({ layers }) => Object.values(layers).some(Boolean))) return null;
  return failure('importMain.fileProblem', { file: title, problem: mainT()('describe.unavailable') });
}
