import { randomUUID } from 'node:crypto';
import { failure } from '../../i18n/said.ts';
import type { ItemDraft } from '../../shared/library/serviceItems.ts';
import type { Theme, ThemeDef } from '../../shared/library/themes.ts';
import { COUNTDOWN_STEP_S, type CountdownControl } from '../../shared/show/countdown.ts';
import { emptyLayers, type LayerContent, type LayerState } from '../../shared/show/layers.ts';
import type { MessageContent } from '../../shared/show/messages.ts';
import { neighbour } from '../../shared/show/neighbour.ts';
import type { PicturePlacement } from '../../shared/show/picturePlacement.ts';
import type { ResolvedItem, ShowPosition, ShowState } from '../../shared/show/showState.ts';
import type { ShowTarget } from '../../shared/show/showTarget.ts';
import { type Ticket, Tickets } from '../base/Tickets.ts';
import { Live, type LiveNeeds } from './Live.ts';
import { Preview, type PreviewNeeds } from './Preview.ts';

export interface ShowEngineNeeds extends Omit<LiveNeeds, 'onLive'>, PreviewNeeds {
  /** Asked when the logo goes on. */
  logo(): LayerContent;
  /** Asked when the clock goes on. */
  clockFormat(): '12h' | '24h';
  /** A picture of the service goes live in a new place, which is to be kept. */
  saveItem(item: ItemDraft): void;
  /** After an item went live. */
  onLive?(item: ResolvedItem, serviceItemId: string | null): void;
}

/** What was live at some moment, and all that stood on the screens. */
export interface LiveMemory {
  live: ShowPosition | null;
  layers: LayerState;
}

/**
 * Runs the show: what the operator lines up, and what the audience sees. A passage may take seconds to come: what he asks for meanwhile
 * holds, and the passage is dropped.
 */
export class ShowEngine {
  readonly #needs: ShowEngineNeeds;
  readonly #preview: Preview;
  readonly #live: Live;
  #following: ResolvedItem | null = null;
  readonly #followingAsked = new Tickets();

  constructor(needs: ShowEngineNeeds) {
    this.#needs = needs;
    this.#preview = new Preview(needs);
    this.#live = new Live({
      ...needs,
      onLive: (resolved, serviceItemId) => {
        this.#reportScripture(resolved.item);
        needs.onLive?.(resolved, serviceItemId);
        this.#findFollowing();
      },
    });
  }

  state(): ShowState {
    return { ...this.#preview.state(), ...this.#live.state() };
  }

  /** What comes after the last slide of the live item. */
  followingItem(): ResolvedItem | null {
    return this.#following;
  }

  /** False when the operator lined up something else before it was there. */
  async preview(target: ShowTarget, index = 0): Promise<boolean> {
    const { item, serviceItemId } = this.#find(target);
    const wanted = await this.#preview.show(item, serviceItemId, index);
    return wanted();
  }

  /** Something is on its way to Preview. */
  get previewWaits(): boolean {
    return this.#preview.isWaiting;
  }

  selectPreview(index: number): void {
    this.#preview.select(index);
  }

  /** Preview then moves on in the service, unless the operator has put something else there. */
  async goLive(): Promise<void> {
    const { position } = this.#preview;
    if (!position) throw failure('errors.nothingInPreview');
    const { item, index, serviceItemId } = position;
    if (item.missing) throw new Error(item.title);
    const untouched = this.#preview.ticket();
    const taken = await this.#live.take(this.#placed(item.item, serviceItemId), serviceItemId, index);
    if (taken) await this.#movePreviewOn(serviceItemId, untouched);
  }

  /** Goes through Preview as well, but what the operator lines up meanwhile does not go live in its place. */
  async goLiveWith(target: ShowTarget, index = 0): Promise<void> {
    const { item, serviceItemId } = this.#find(target);
    const placed = this.#placed(item, serviceItemId);
    const [taken, untouched] = await Promise.all([
      this.#live.take(placed, serviceItemId, index),
      this.#preview.show(placed, serviceItemId, index),
    ]);
    if (taken) await this.#movePreviewOn(serviceItemId, untouched);
  }

  /** False when the operator showed something else before it was there. */
  async liveAt(serviceItemId: string, index: number): Promise<boolean> {
    const { item } = this.#find({ serviceItemId });
    // In the place of a header comes the whole item under it.
    return this.#live.take(item, item.id ?? null, item.id === serviceItemId ? index : 0);
  }

  /** The same for an item that is in no service. */
  async liveDraft(draft: ItemDraft, index = 0): Promise<boolean> {
    const { item } = this.#find({ draft });
    return this.#live.take(item, null, index);
  }

  /**
   * For what plays by itself: the operator's own wishes still come. Answers the id that the item has on Live; null when it was no longer wanted
   * once it was there.
   */
  async play(target: ShowTarget, wanted: Ticket): Promise<string | null> {
    const { item, serviceItemId } = this.#find(target);
    return (await this.#live.take(item, serviceItemId, 0, { wanted })) ? (item.id ?? null) : null;
  }

  /** The same for what the operator has not asked for, and may be faster than. False when he was. */
  async liveUnasked(target: ShowTarget, index = 0): Promise<boolean> {
    const { item, serviceItemId } = this.#find(target);
    return this.#live.take(item, serviceItemId, index, { wanted: this.#live.ticket() });
  }

  /**
   * Moves on with those who sing, to a slide of the live item or past its last one to the next item. What the operator has asked for still
   * comes. False when there is no such slide, or he was faster.
   */
  async follow(index: number): Promise<boolean> {
    const { position } = this.#live;
    if (!position) return false;
    if (index < position.item.slides.length) {
      this.#live.showSlide(index);
      return true;
    }
    const next = this.#live.neighbour(1);
    if (!next) return false;
    const untouched = this.#live.ticket();
    const wanted = () => untouched() && this.#live.position?.item === position.item;
    return this.#live.take(next, next.id, 0, { wanted });
  }

  /** What is live now, to go back to it later. */
  remember(): LiveMemory {
    return { live: this.#live.position, layers: this.#needs.layers.get() };
  }

  /** Ends what played by itself; of the layers that items fill, those that the operator has changed meanwhile stay as they are. */
  async goBack({ live, layers }: LiveMemory, wanted: Ticket): Promise<void> {
    const { mediaKind } = live?.item ?? {};
    // Taken again, a sound would begin again, and so would a film that was over and gone.
    if (!live || mediaKind === 'audio' || (mediaKind === 'video' && !layers.media)) return this.takeOff(layers);
    const { item, countdownEndsAt, countdownPausedLeft } = live.item;
    const inService = this.#needs.serviceItems().find(({ id }) => id === live.serviceItemId);
    const time = countdownEndsAt === null ? undefined : { countdownEndsAt, countdownPausedLeft };
    await this.#live.take(inService ?? item, inService?.id ?? null, live.index, { time, wanted, before: layers });
  }

  /** Ends what played by itself. What the operator has put over it stays, as a message and a name strap. */
  takeOff(before = emptyLayers()): void {
    this.#live.takeOff(before);
    this.#findFollowing();
  }

  /** Of what plays by itself; after the last slide comes the first. */
  takeNextSlide(): void {
    this.#live.takeNextSlide();
  }

  selectLive(index: number): void {
    this.#live.select(index);
  }

  next(): Promise<void> {
    return this.#live.steps.take(async () => {
      const { position } = this.#live;
      if (!position) {
        if (this.#preview.position) await this.goLive();
      } else if (position.index + 1 < position.item.slides.length) {
        this.#live.select(position.index + 1);
      } else {
        const next = this.#live.neighbour(1);
        if (next) await this.#live.take(next, next.id, 0, { byStep: true });
      }
    });
  }

  previous(): Promise<void> {
    return this.#live.steps.take(async () => {
      const { position } = this.#live;
      if (!position) return;
      if (position.index > 0) return this.#live.select(position.index - 1);
      const before = this.#live.neighbour(-1);
      if (before) await this.#live.take(before, before.id, Number.POSITIVE_INFINITY, { byStep: true });
    });
  }

  /** After every change of the library, and when another service is opened. */
  async refresh(): Promise<void> {
    this.#findFollowing();
    await Promise.all([this.#preview.redraw(), this.#live.redraw()]);
  }

  /** Off when it is on. Black stands on the same layer: one takes the place of the other. */
  logo(): void {
    const { layers, logo } = this.#needs;
    if (layers.get().logo?.kind === 'slide') layers.clear('logo');
    else layers.set('logo', logo());
  }

  black(): void {
    const { layers } = this.#needs;
    if (layers.get().logo?.kind === 'color') layers.clear('logo');
    else layers.set('logo', { kind: 'color', color: '#000000' });
  }

  /** Empties the screens. Preview, sounds and the service timer go on. */
  clear(): void {
    this.#live.clear();
    this.#findFollowing();
  }

  message(message: MessageContent): void {
    this.#needs.layers.set('messages', message);
  }

  clearMessage(): void {
    this.#needs.layers.clear('messages');
  }

  clock(on: boolean): void {
    const { layers, clockFormat } = this.#needs;
    if (on) layers.set('props', { kind: 'clock', format: clockFormat() });
    else layers.clear('props');
  }

  resetServiceTimer(): void {
    this.#live.resetServiceTimer();
  }

  stopAudio(): void {
    this.#live.stopAudio();
  }

  hasCountdown(): boolean {
    return this.#live.hasCountdown();
  }

  /** Controls the countdown that is live; does nothing when there is none. */
  countdown(control: CountdownControl, seconds = COUNTDOWN_STEP_S): Promise<void> {
    return this.#live.control(control, seconds);
  }

  /** Shows the picture in Preview in another place, which it takes on the screens when it goes live. Null puts it back. */
  stagePicture(placement: PicturePlacement | null, pictureId?: string): Promise<void> {
    return this.#preview.placePicture(placement, pictureId);
  }

  /** Preview shows a theme as it is being designed; without a definition, as it is saved. */
  draftTheme(themeId: string, def: ThemeDef | null, saved: Theme | null): Promise<void> {
    return this.#preview.draftTheme(themeId, def && saved && { ...saved, def });
  }

  /** Nobody designs any theme now. */
  endDrafts(): Promise<void> {
    return this.#preview.endDrafts();
  }

  /** Before a theme is saved: Live keeps it as it was until `applyToLive`. */
  holdLive(theme: Theme): void {
    this.#live.holdTheme(theme);
  }

  /** The same for a change that would give Live another theme. */
  keepLook(change: () => void): Promise<void> {
    return this.#live.keepLook(change);
  }

  /** Without an id, for all themes that are held. */
  applyToLive(themeId?: string): Promise<void> {
    this.#live.releaseTheme(themeId);
    return this.refresh();
  }

  /** The live slide in another theme, for outputs that have their own. */
  themedLive(themeId: string): ReturnType<Live['inTheme']> {
    return this.#live.inTheme(themeId);
  }

  #find(target: ShowTarget): { item: ItemDraft; serviceItemId: string | null } {
    if ('draft' in target) {
      // Nothing can stand under a header that is in no service.
      if (target.draft.type === 'header') throw failure('errors.nothingAfter', { title: target.draft.title });
      return { item: { ...target.draft, id: `adhoc:${randomUUID()}` }, serviceItemId: null };
    }
    const items = this.#needs.serviceItems();
    const asked = items.find(({ id }) => id === target.serviceItemId);
    if (!asked) throw failure('errors.itemGone');
    const item = asked.type === 'header' ? neighbour(items, asked.id, 1) : asked;
    if (!item) throw failure('errors.nothingAfter', { title: asked.type === 'header' ? asked.title : '' });
    return { item, serviceItemId: item.id };
  }

  /** With the place that the operator gave its picture in Preview, which is kept. */
  #placed(item: ItemDraft, serviceItemId: string | null): ItemDraft {
    const { placed, isNew } = this.#preview.handOver(item, serviceItemId);
    if (isNew && serviceItemId !== null) this.#needs.saveItem(placed);
    return placed;
  }

  async #movePreviewOn(serviceItemId: string | null, untouched: Ticket): Promise<void> {
    const next = neighbour(this.#needs.serviceItems(), serviceItemId, 1);
    if (next && untouched()) await this.#preview.show(next, next.id, 0);
  }

  /** For licensed translations. */
  #reportScripture(item: ItemDraft): void {
    if (item.type !== 'scripture') return;
    const { scriptureSource } = this.#needs.resolver;
    for (const id of [item.translation, item.secondTranslation]) if (id !== null) scriptureSource.shown(id, item.passage);
  }

  /** For those who prepare for it: the stage and the phones. */
  #findFollowing(): void {
    const wanted = this.#followingAsked.take();
    const next = this.#live.neighbour(1);
    if (this.#following?.item.id !== next?.id) this.#following = null;
    if (!next) return;
    const found = this.#needs.resolver.resolve(next).then((resolved) => {
      if (!wanted()) return;
      this.#following = resolved.missing ? null : resolved;
      this.#needs.onChange();
    });
    this.#needs.log.inBackground('Finding what comes next', found);
  }
}
