import { failure, mainT, sayError } from '../../i18n/said.ts';
import { type LowerThird, lowerThirdText } from '../../shared/library/lowerThirds.ts';
import type { ItemDraft, ServiceItem } from '../../shared/library/serviceItems.ts';
import type { AutomationLogEntry, AutomationStatus } from '../../shared/show/automation.ts';
import { sameContent } from '../../shared/show/layers.ts';
import type { Schedule } from '../../shared/show/schedules.ts';
import type { Clock } from '../base/clock.ts';
import type { MediaRepo } from '../library/media/MediaRepo.ts';
import type { Layers } from './Layers.ts';
import { mediaLength, missingFiles, playingUntil, rememberFilm } from './mediaTimes.ts';
import type { Programme } from './programme.ts';
import type { LiveMemory, ShowEngine } from './ShowEngine.ts';

export interface ScheduleRunNeeds {
  clock: Clock;
  show: ShowEngine;
  layers: Layers;
  media: MediaRepo;
  /** Of the open service, in their order. */
  serviceItems(): ServiceItem[];
  programme(schedule: Schedule): Programme;
  titleOf(draft: ItemDraft): string;
  /** Files that are to be shown now are not on this computer. */
  fetchMissing(): void;
  /** Once for each thing that happens to it. */
  report(schedule: Schedule, outcome: AutomationLogEntry['outcome'], reason: string | null): void;
  /** Another item has its turn. */
  onStep(): void;
}

/** Thrown out of all that a run still waits for when it is over. */
class RunOver extends Error {}

/** So soon it is noticed that the end of a film or a countdown has been moved. */
const LOOK_EVERY_MS = 1000;

/** How long a film or a sound is played, in ms. */
export const mediaTurn = ({ media, mediaSeconds }: Schedule, length: number | 'unknown'): number =>
  media === 'end' && length !== 'unknown' ? length : mediaSeconds * 1000;

/**
 * Plays the items of a schedule once. It goes on only while Live holds what it put there: what the operator shows meanwhile stays, and nothing
 * more of the schedule comes.
 */
export class ScheduleRun {
  readonly schedule: Schedule;
  readonly #needs: ScheduleRunNeeds;
  readonly #startedAt: number;
  #step = '';
  #isOver = false;
  /** Ends what it waits for. */
  #wake = () => {};
  /** The id of its item on Live. */
  #onLive: string | null = null;
  /** Something on the screens. Sounds leave them as they are. */
  #hasShown = false;
  /** Something of its own is on its way to Live. */
  #isTaking = false;
  #before: (LiveMemory & { putFilmBack(): void }) | null = null;

  /** One that it has interrupted leaves it what it put on Live, and what was there before. */
  constructor(needs: ScheduleRunNeeds, schedule: Schedule, interrupted: ScheduleRun | null) {
    this.#needs = needs;
    this.schedule = schedule;
    this.#startedAt = needs.clock.now();
    if (interrupted && interrupted.#onLive !== null && interrupted.#onLive === this.#live()) {
      this.#onLive = interrupted.#onLive;
      this.#before = interrupted.#before;
      this.#hasShown = interrupted.#hasShown;
    }
  }

  get status(): NonNullable<AutomationStatus['running']> {
    const { id, name } = this.schedule;
    return { scheduleId: id, name, startedAt: this.#startedAt, step: this.#step };
  }

  /** Never fails: what becomes of it is reported. */
  async play(): Promise<void> {
    const { programme, report } = this.#needs;
    const { drafts, following } = programme(this.schedule);
    try {
      await this.#play(drafts);
      await this.#finish(following);
      report(this.schedule, 'done', null);
    } catch (error) {
      if (this.#isOver) return;
      report(this.schedule, 'failed', sayError(error, mainT()));
      if (this.#live() !== this.#onLive) return;
      await this.#finish(following).catch(() => {
        // The reason is reported already, and the screens are empty.
      });
    }
  }

  /** Nothing more of it comes; what is live stays. Without a reason nothing is reported: the program ends. */
  end(reason: string | null): void {
    if (this.#isOver) return;
    this.#isOver = true;
    if (reason !== null) this.#needs.report(this.schedule, 'skipped', reason);
    this.#wake();
  }

  /** After each change of the show: the operator may have put something else on Live. */
  showChanged(): void {
    if (this.#onLive === null || this.#isTaking || this.#live() === this.#onLive) return;
    this.#giveWay();
  }

  async #play(drafts: readonly ItemDraft[]): Promise<void> {
    const { clock, show, layers, media, fetchMissing, report } = this.#needs;
    const { destination, interrupt } = this.schedule;
    const [first] = drafts;
    if (!first) throw failure('automationMain.nothingToPlay');
    const missing = missingFiles(drafts, media);
    if (missing.length > 0) {
      fetchMissing();
      throw failure('automationMain.filesMissing', { names: missing.join(', ') });
    }

    if (interrupt === 'wait') {
      await this.#until(() => playingUntil({ layers, media, audio: show.state().audio, now: clock.now() }));
    }
    this.#before ??= { ...show.remember(), putFilmBack: rememberFilm({ layers, media, now: clock.now() }) };
    report(this.schedule, 'started', null);
    if (destination === 'preview') {
      // What the operator has lined up meanwhile stays there.
      if (!(await show.preview({ draft: first }))) this.end(mainT()('automationMain.skipped'));
      return this.#goOn();
    }
    for (const draft of drafts) await this.#playItem(draft);
  }

  async #playItem(draft: ItemDraft): Promise<void> {
    const { media, titleOf, onStep, show } = this.#needs;
    this.#step = titleOf(draft);
    onStep();
    if (draft.type === 'lowerThird') return this.#playStrap(draft.lowerThird);

    await this.#takeLive(draft);
    const length = mediaLength(draft, media);
    if (draft.type === 'countdown') {
      await this.#until(() => countdownEnd(show));
    } else if (length === null) {
      await this.#playSlides();
    } else {
      const { live, audio } = show.state();
      const sound = live?.item.mediaKind === 'audio' ? audio?.id : undefined;
      // What follows takes the place of a film; a sound would play on under it.
      await this.#wait(mediaTurn(this.schedule, length), () => {
        if (sound !== undefined && show.state().audio?.id === sound) show.stopAudio();
      });
    }
  }

  async #playStrap(strap: LowerThird): Promise<void> {
    const { layers } = this.#needs;
    const { overlaySeconds } = this.schedule;
    const content = { kind: 'text', text: lowerThirdText(strap), style: strap.style } as const;
    const { lowerThird } = layers.get();
    layers.set('lowerThird', content);
    if (overlaySeconds === null) return;
    // The operator's own comes back, and one that he shows meanwhile stays.
    await this.#wait(overlaySeconds * 1000, () => {
      if (sameContent(layers.get().lowerThird, content)) layers.apply({ lowerThird });
    });
  }

  async #playSlides(): Promise<void> {
    for (;;) {
      await this.#wait(this.schedule.slideSeconds * 1000);
      const { live } = this.#needs.show.state();
      if (!live || live.index + 1 >= live.item.slides.length) return;
      this.#needs.show.takeNextSlide();
    }
  }

  async #takeLive(draft: ItemDraft): Promise<void> {
    const { clock, layers } = this.#needs;
    const since = clock.now();
    const taken = await this.#taking((wanted) => this.#needs.show.play({ draft: byTheSchedule(draft) }, wanted));
    if (taken === null) this.#giveWay();
    else this.#onLive = taken;
    this.#goOn();
    const mediaKind = this.#needs.show.state().live?.item.mediaKind;
    this.#hasShown ||= mediaKind !== 'audio';
    // The same film that was live already would go on from where it is, or stand still at its end.
    const film = layers.get().media;
    const isOld = (layers.starts().media ?? since) < since;
    if (mediaKind === 'video' && film?.kind === 'video' && isOld)
      layers.transport('media', { paused: false, at: (film.play?.inMs ?? 0) / 1000 });
  }

  /** Whatever played, nothing of it stays for good. A run that has only shown name straps leaves Live alone. */
  async #finish(following: ServiceItem | null): Promise<void> {
    if (this.#onLive === null) return;
    this.#goOn();
    const { show, serviceItems } = this.#needs;
    const { after } = this.schedule;
    const before = this.#before;
    try {
      await this.#taking(async (wanted) => {
        if (after === 'next' && following) {
          const isOpen = serviceItems().some(({ id }) => id === following.id);
          await show.play(isOpen ? { serviceItemId: following.id } : { draft: following }, wanted);
        } else if (before && (after === 'return' || !this.#hasShown)) {
          await show.goBack(before, wanted);
          before.putFilmBack();
        } else {
          show.takeOff();
        }
      });
    } catch (error) {
      if (!this.#isOver && this.#live() === this.#onLive) show.takeOff();
      throw error;
    } finally {
      this.#onLive = null;
    }
  }

  /** What is on its way is dropped when the run is over or the operator shows something else before. */
  async #taking<Taken>(take: (wanted: () => boolean) => Promise<Taken>): Promise<Taken> {
    const live = this.#live();
    this.#isTaking = true;
    try {
      return await take(() => !this.#isOver && this.#live() === live);
    } finally {
      this.#isTaking = false;
    }
  }

  #live(): string | null {
    return this.#needs.show.state().live?.item.item.id ?? null;
  }

  #giveWay(): void {
    const { live } = this.#needs.show.state();
    const t = mainT();
    this.end(live ? t('automationMain.interruptedBy', { name: live.item.title }) : t('automationMain.skipped'));
  }

  #goOn(): void {
    this.showChanged();
    if (this.#isOver) throw new RunOver();
  }

  /** That moment may move meanwhile; null has come. */
  async #until(moment: () => number | null): Promise<void> {
    for (;;) {
      const left = (moment() ?? 0) - this.#needs.clock.now();
      if (left <= 0) return;
      await this.#wait(Math.min(left, LOOK_EVERY_MS));
    }
  }

  /** `afterwards` is done at once when the time or the run is over. */
  async #wait(ms: number, afterwards = () => {}): Promise<void> {
    await new Promise<void>((resolve) => {
      const stop = this.#needs.clock.after(ms, () => this.#wake());
      this.#wake = () => {
        this.#wake = () => {};
        stop();
        afterwards();
        resolve();
      };
    });
    this.#goOn();
  }
}

/** The run alone says when the next slide and the next item come. The pictures of a countdown change by themselves. */
function byTheSchedule(draft: ItemDraft): ItemDraft {
  if (draft.type === 'countdown') return { ...draft, countdown: { ...draft.countdown, advanceAtZero: false } };
  return { ...draft, advanceEverySec: null };
}

/** While it is paused nobody knows when it ends. */
function countdownEnd(show: ShowEngine): number | null {
  const { countdownEndsAt = null, countdownPausedLeft = null } = show.state().live?.item ?? {};
  return countdownPausedLeft === null ? countdownEndsAt : Number.POSITIVE_INFINITY;
}
