import { randomUUID } from 'node:crypto';
import type { ItemDraft, ServiceItem } from '../../shared/library/serviceItems.ts';
import type { Theme } from '../../shared/library/themes.ts';
import { type CountdownControl, controlledCountdown } from '../../shared/show/countdown.ts';
import { LAYER_IDS, type LayerId, type LayerState, sameContent } from '../../shared/show/layers.ts';
import { neighbour } from '../../shared/show/neighbour.ts';
import { followed, positionAt, slideAt } from '../../shared/show/positions.ts';
import type { LiveAudio, ResolvedItem, ResolvedSlide, ShowPosition, ShowState } from '../../shared/show/showState.ts';
import type { Clock } from '../base/clock.ts';
import type { Log } from '../base/log.ts';
import { type Ticket, Tickets } from '../base/Tickets.ts';
import { AutoAdvance } from './AutoAdvance.ts';
import { BandTimer } from './BandTimer.ts';
import type { Layers } from './Layers.ts';
import type { ResolveOptions, Resolver } from './Resolver.ts';
import { Steps } from './Steps.ts';

export interface LiveNeeds {
  clock: Clock;
  log: Pick<Log, 'inBackground'>;
  resolver: Resolver;
  layers: Layers;
  /** Of the open service, in their order. */
  serviceItems(): ServiceItem[];
  /** The themes in which some outputs draw Live, whatever its own is. */
  overrideThemes(): string[];
  /** After each change of the show's state. */
  onChange(): void;
  /** After an item went live. */
  onLive(item: ResolvedItem, serviceItemId: string | null): void;
}

interface TakeOptions {
  /** Of a countdown that comes back; one that is live already runs on without. */
  time?: ResolveOptions | undefined;
  wanted?: Ticket;
  /** The operator steps on or back to it. */
  byStep?: boolean;
  /** What stood on the screens when it was live before: it comes back with it. */
  before?: LayerState;
}

/** Those that items fill. On the others the operator puts what goes over any item: name straps, messages, the logo and black. */
const ITEM_LAYERS = ['background', 'media', 'slide', 'props'] as const satisfies readonly LayerId[];

/** What the audience sees. */
export class Live {
  readonly steps = new Steps();
  readonly #needs: LiveNeeds;
  readonly #advance: AutoAdvance;
  readonly #band: BandTimer;
  #position: ShowPosition | null = null;
  /** What items have put on the layers since these were empty. The operator may have changed it. */
  #put: Partial<LayerState> = {};
  readonly #wishes = new Tickets();
  readonly #redraws = new Tickets();
  /** Themes as they were before they were changed, by id. */
  readonly #held = new Map<string, Theme>();
  #audio: LiveAudio | null = null;
  #serviceStartedAt: number | null = null;

  constructor(needs: LiveNeeds) {
    this.#needs = needs;
    this.#band = new BandTimer(needs);
    this.#advance = new AutoAdvance({
      clock: needs.clock,
      hasNextItem: () => this.neighbour(1) !== null,
      takeNextItem: () => needs.log.inBackground('Going on after the countdown', this.#takeNextItem()),
      takeNextSlide: () => this.takeNextSlide(),
    });
  }

  get position(): ShowPosition | null {
    return this.#position;
  }

  /** The item of the service after (1) or before (-1) the live one. */
  neighbour(step: 1 | -1): ServiceItem | null {
    return neighbour(this.#needs.serviceItems(), this.#position?.serviceItemId ?? null, step);
  }

  state(): Omit<ShowState, 'preview' | 'stagedPicture'> {
    return {
      live: this.#position,
      serviceStartedAt: this.#serviceStartedAt,
      nextAdvanceAt: this.#advance.nextAt,
      audio: this.#audio,
      ...(this.#held.size > 0 && { heldThemes: [...this.#held.keys()] }),
    };
  }

  /** Lapses when the operator asks for something else. */
  ticket(): Ticket {
    return this.#wishes.share();
  }

  /** False when the operator showed something else before it was there. */
  take(item: ItemDraft, serviceItemId: string | null, index: number, options: TakeOptions = {}): Promise<boolean> {
    const { time = this.#timeOf(item), wanted = this.#wishes.take(), byStep = false, before } = options;
    const taken = this.#take(this.#resolve(item, time), serviceItemId, index, wanted, before);
    // On empty screens there is nothing else to count from.
    if (byStep || !this.#position) this.steps.waitFor(taken, wanted);
    return taken;
  }

  async #take(
    coming: Promise<ResolvedItem>,
    serviceItemId: string | null,
    index: number,
    wanted: Ticket,
    before?: LayerState,
  ): Promise<boolean> {
    const upToDate = this.#redraws.share();
    const resolved = await coming;
    if (!wanted()) return false;
    if (resolved.missing) throw new Error(resolved.title);

    const { clock, layers, onLive } = this.#needs;
    const leavesCountdown = layers.get().props?.kind === 'countdown' && this.#position?.item.item.id !== resolved.item.id;
    this.#position = positionAt(resolved, index, serviceItemId);
    this.#serviceStartedAt ??= clock.now();
    this.#startAudio(resolved);
    this.#putOut(this.#position, { ...(leavesCountdown && { props: null }), ...(before && this.#withoutItems(before)) });
    onLive(resolved, serviceItemId);
    if (!upToDate()) await this.redraw();
    return true;
  }

  select(index: number): void {
    if (!this.#position?.item.slides.length) return;
    this.#wishes.take();
    this.showSlide(index);
  }

  /** Sounds play on, and so does the service timer. */
  clear(): void {
    this.#wishes.take();
    this.#needs.layers.clearAll();
    this.#put = {};
    this.#leave();
  }

  /** Ends what played by itself. The screens are then as they were before, without what the operator has changed since. */
  takeOff(before: LayerState): void {
    this.#putLayers(this.#withoutItems(before));
    this.#leave();
  }

  /** What the operator has asked for still comes. */
  showSlide(index: number): void {
    if (!this.#position) return;
    this.#position = positionAt(this.#position.item, index, this.#position.serviceItemId);
    this.#putOut(this.#position);
  }

  /** In its turn: after the last slide comes the first. What the operator has asked for still comes. */
  takeNextSlide(): void {
    if (this.#position) this.showSlide((this.#position.index + 1) % this.#position.item.slides.length);
  }

  /**
   * After a change of the item or its looks. The slide stays, also when the operator goes to another one meanwhile, and an item that can no
   * longer be shown stays as it is.
   */
  async redraw(): Promise<void> {
    const { layers, resolver, serviceItems, onChange } = this.#needs;
    const newest = this.#redraws.take();
    for (const id of this.#held.keys()) if (!resolver.themeExists(id)) this.#held.delete(id);
    const before = this.#position;
    if (!before) return onChange();
    const item = serviceItems().find(({ id }) => id === before.serviceItemId) ?? before.item.item;
    const resolved = await this.#resolve(item, this.#timeOf(item));
    const now = this.#position;
    if (!newest() || !now || now.item.item.id !== item.id || resolved.missing) return;

    this.#position = followed(now, resolved);
    const slide = slideAt(this.#position);
    this.#putLayers(changedLayers(layers.get(), slideAt(now), slide));
    this.#band.follow(slide);
    this.#fadeWithCountdown(resolved);
    this.#advance.plan(this.#position);
    onChange();
  }

  hasCountdown(): boolean {
    return this.#position !== null && this.#position.item.countdownEndsAt !== null;
  }

  /** Does nothing when no countdown is live. */
  async control(control: CountdownControl, stepS: number): Promise<void> {
    if (!this.#position) return;
    const { item, countdownEndsAt, countdownPausedLeft } = this.#position.item;
    if (item.type !== 'countdown' || countdownEndsAt === null) return;
    const standing = { endsAt: countdownEndsAt, pausedLeft: countdownPausedLeft };
    const { endsAt, pausedLeft } = controlledCountdown(standing, control, item.countdown, stepS, this.#needs.clock.now());
    // The next press counts from here, even when it comes before the slides follow.
    this.#position = { ...this.#position, item: { ...this.#position.item, countdownEndsAt: endsAt, countdownPausedLeft: pausedLeft } };
    await this.redraw();
  }

  /** Keeps a theme as it is here, while the saved one changes. */
  holdTheme(theme: Theme): void {
    const { resolver, overrideThemes, onChange } = this.#needs;
    if (!this.#position || this.#held.has(theme.id)) return;
    const own = resolver.withThemes(this.#held).themeOf(this.#position.item.item);
    if (own.id !== theme.id && !overrideThemes().includes(theme.id)) return;
    this.#held.set(theme.id, theme);
    onChange();
  }

  /** When `change` gives the live item another theme, that one is held here in the look of the old one. */
  async keepLook(change: () => void): Promise<void> {
    const { resolver, overrideThemes } = this.#needs;
    const theme = () => this.#position && resolver.withThemes(this.#held).themeOf(this.#position.item.item);
    const before = theme();
    change();
    const after = theme();
    if (!before || !after || before.id === after.id || this.#held.has(after.id)) return;
    // An output shows it already, as it is.
    if (overrideThemes().includes(after.id)) return;
    this.#held.set(after.id, { ...after, def: before.def });
    await this.redraw();
  }

  /** From the next redrawing on, that theme is shown as it is saved; without an id, every theme. */
  releaseTheme(id?: string): void {
    if (id === undefined) this.#held.clear();
    else this.#held.delete(id);
  }

  /**
   * What the live slide put on the layers, and the same slide in another theme, for outputs that have their own. Null for what shows no
   * theme: files, web pages, and countdowns over the picture.
   */
  async inTheme(themeId: string): Promise<{ base: Partial<LayerState>; themed: Partial<LayerState> } | null> {
    const slide = this.#position && slideAt(this.#position);
    if (!this.#position || !slide) return null;
    const { item } = this.#position.item;
    if (item.type === 'media' || item.type === 'web' || (item.type === 'countdown' && !item.countdown.fullscreen)) return null;
    const { slides } = await this.#resolve({ ...item, themeId }, this.#timeOf(item));
    const themed = slides.find(({ key }) => key === slide.key);
    return themed ? { base: slide.layers, themed: themed.layers } : null;
  }

  stopAudio(): void {
    this.#audio = null;
    this.#needs.onChange();
  }

  resetServiceTimer(): void {
    this.#serviceStartedAt = this.#needs.clock.now();
    this.#needs.onChange();
  }

  #resolve(item: ItemDraft, time: ResolveOptions): Promise<ResolvedItem> {
    return this.#needs.resolver.withThemes(this.#held).resolve(item, time);
  }

  /** The countdown that is live runs on when it is the same one; any other begins afresh. */
  #timeOf(item: ItemDraft): ResolveOptions {
    if (!this.#position) return {};
    const { item: live, countdownEndsAt, countdownPausedLeft } = this.#position.item;
    return countdownEndsAt !== null && isSameCountdown(live, item) ? { countdownEndsAt, countdownPausedLeft } : {};
  }

  /** Whatever else goes live before the next item is there stays. */
  async #takeNextItem(): Promise<void> {
    const countdown = this.#position?.item.item.id;
    const next = this.neighbour(1);
    if (next) await this.take(next, next.id, 0, { wanted: () => this.#position?.item.item.id === countdown });
  }

  #leave(): void {
    this.#position = null;
    this.#band.restart(null);
    this.#advance.plan(null);
    this.#needs.onChange();
  }

  /** A slide was taken, by the operator or in its turn. */
  #putOut(position: ShowPosition, cleared: Partial<LayerState> = {}): void {
    const slide = slideAt(position);
    this.#putLayers({ ...cleared, ...slide?.layers });
    this.#band.restart(slide);
    this.#fadeWithCountdown(position.item);
    this.#advance.restart(position);
    this.#needs.onChange();
  }

  #putLayers(changes: Partial<LayerState>): void {
    this.#needs.layers.apply(changes);
    Object.assign(this.#put, changes);
  }

  /** The layers that items have filled since, as they were before; what the operator has put there himself stays. */
  #withoutItems(before: LayerState): Partial<LayerState> {
    const now = this.#needs.layers.get();
    const filled = ITEM_LAYERS.filter((id) => id in this.#put && (!now[id] || sameContent(now[id], this.#put[id] ?? null)));
    return Object.fromEntries(filled.map((id) => [id, before[id]]));
  }

  /** The music of a countdown that is taken again plays on. */
  #startAudio({ item, audio }: ResolvedItem): void {
    if (!audio || (audio.playlist && this.#audio?.forItem === item.id)) return;
    const started: LiveAudio = { ...audio, id: randomUUID(), startedAt: this.#needs.clock.now() };
    this.#audio = audio.playlist && item.id ? { ...started, forItem: item.id } : started;
  }

  #fadeWithCountdown({ item, countdownEndsAt, countdownPausedLeft }: ResolvedItem): void {
    if (!this.#audio || this.#audio.forItem !== item.id) return;
    this.#audio = { ...this.#audio, fadeOutAt: countdownPausedLeft === null ? countdownEndsAt : null };
  }
}

/** A layer that the operator has changed or cleared since, or whose film has ended, stays as it is. */
function changedLayers(shown: LayerState, before: ResolvedSlide | null, after: ResolvedSlide | null): Partial<LayerState> {
  const changes: Partial<LayerState> = {};
  for (const id of LAYER_IDS) {
    const [old, next] = [before?.layers[id], after?.layers[id]];
    if (next !== undefined && (old === undefined || sameContent(old, shown[id]))) changes[id] = next;
  }
  return changes;
}

function isSameCountdown(one: ItemDraft, other: ItemDraft): boolean {
  if (one.type !== 'countdown' || other.type !== 'countdown' || one.id !== other.id) return false;
  const { mode, time, seconds } = one.countdown;
  return mode === other.countdown.mode && (mode === 'until' ? time === other.countdown.time : seconds === other.countdown.seconds);
}
