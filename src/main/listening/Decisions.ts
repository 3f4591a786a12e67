import { failure } from '../../i18n/said.ts';
import { type BlockedReason, detectionOf } from '../../shared/listening/detections.ts';
import type { EngineStatus } from '../../shared/listening/status.ts';
import type { QuoteSuggestion, Suggestion, VerseSuggestion } from '../../shared/listening/suggestions.ts';
import type { PassageRef } from '../../shared/scripture/passages.ts';
import type { Clock } from '../base/clock.ts';
import { inTurn } from '../base/inTurn.ts';
import type { Log } from '../base/log.ts';
import { Tickets } from '../base/Tickets.ts';
import type { SettingsRepo } from '../library/records/SettingsRepo.ts';
import type { Decision, DetectionHistory } from './DetectionHistory.ts';
import { quoteKey, refKey, songKey, suggestionKey } from './refKey.ts';
import type { Listed, Spoken, SuggestionList } from './SuggestionList.ts';

/** Least confidence for what the engine puts into Preview. */
const PREVIEW_FLOOR = 0.8;
/** What it has put there stays so long, unless something surer comes. */
const PREVIEW_STEADY_MS = 4000;
/** Words that are older never go live by themselves. */
const STALE_MS = 15_000;
/** Least confidence for a verse that was only quoted. */
const QUOTE_AUTO_FLOOR = 0.93;

/** Where a suggestion is shown. */
export type SuggestionTarget = 'live' | 'preview';

/** Who puts it there: the operator, or Auto mode. */
export type TakenBy = 'operator' | 'auto';

export interface DecisionsNeeds {
  clock: Clock;
  log: Pick<Log, 'info'>;
  settings: Pick<SettingsRepo, 'get'>;
  list: SuggestionList;
  history: DetectionHistory;
  /** False when it was not shown, because the operator asked for something else meanwhile. */
  showVerse(ref: PassageRef, to: SuggestionTarget, translationId: string, by: TakenBy): Promise<boolean>;
  /** The passage that is live. */
  liveRef(): PassageRef | null;
  /** The passage in Preview, or `other` for anything else that is there or on its way there. */
  previewRef(): PassageRef | 'other' | null;
  /** After whatever the studio shows of it has changed. */
  onChange(): void;

  // What is absent is never shown.
  showSong?(songId: string, index: number, to: SuggestionTarget, by: TakenBy): Promise<boolean>;
  showQuote?(quote: ShownQuote, to: SuggestionTarget, by: TakenBy): Promise<boolean>;
  /** On the lower third. */
  showKeyPoint?(title: string): void;
  liveSongId?(): string | null;
  liveQuoteId?(): string | null;
  previewSongId?(): string | null;
  previewQuoteId?(): string | null;
}

export type ShownQuote = Pick<QuoteSuggestion, 'text' | 'attribution' | 'heading'> & { id: string };

/** Decides what becomes of a suggestion, and gives way to the operator. */
export class Decisions {
  readonly #needs: DecisionsNeeds;
  #paused = false;
  #held: EngineStatus['held'] = null;
  /** The verse that Auto mode put up last. */
  #autoLive: Listed<VerseSuggestion> | null = null;
  /** The words of the verse or quotation that went live last. */
  #newest: Spoken | null = null;
  /** What the engine itself has put into Preview. */
  #preview: { key: string; at: number; confidence: number; reference: string } | null = null;
  /** So that a verse that takes longer never replaces one that was said after it. */
  readonly #projecting = inTurn();
  readonly #previewing = inTurn();
  /** Lapse when listening stops. */
  readonly #listening = new Tickets();

  constructor(needs: DecisionsNeeds) {
    this.#needs = needs;
  }

  get paused(): boolean {
    return this.#paused;
  }

  get held(): EngineStatus['held'] {
    return this.#held;
  }

  /** Null when Preview holds something else by now. */
  get previewCandidate(): string | null {
    return this.#preview?.key === this.#previewKey() ? (this.#preview?.reference ?? null) : null;
  }

  get autoLive(): Listed<VerseSuggestion> | null {
    return this.#autoLive;
  }

  /** Listening stops. */
  reset(): void {
    this.#listening.take();
    this.#newest = null;
    this.#paused = false;
    this.#held = null;
    this.#preview = null;
  }

  pause(on: boolean): void {
    this.#paused = on;
    this.#needs.log.info(on ? 'AI paused by the operator' : 'AI resumed by the operator');
    this.#needs.onChange();
  }

  hold(): void {
    this.#held = 'operator';
    this.#needs.log.info('Auto mode held by the operator');
    this.#needs.onChange();
  }

  resumeAuto(): void {
    this.#held = null;
    this.#needs.log.info('Auto mode resumed');
    this.#needs.onChange();
  }

  /** After he has changed Live by hand; `navigate` stays within what is live. */
  operatorActed(kind: 'navigate' | 'change'): void {
    const { settings, log, onChange } = this.#needs;
    const live = this.#liveKey();
    if (this.#preview && this.#preview.key === live) {
      // He has approved what was waiting for him.
      this.#preview = null;
      onChange();
      return;
    }
    if (kind === 'navigate' && this.#autoLive && refKey(this.#autoLive.suggestion.ref) === live) return;
    if (this.#held || !settings.get('ai.listen') || !settings.get('ai.auto')) return;
    this.#held = 'manual';
    log.info('Auto mode held: the operator changed Live by hand');
    onChange();
  }

  /** The operator takes it. */
  async take(id: string, to: SuggestionTarget): Promise<void> {
    const { list, history } = this.#needs;
    const listed = list.get(id);
    if (!listed) throw failure('aiMain.suggestionGone');
    const { suggestion } = listed;
    if (!(await this.#show(suggestion, to, 'operator'))) return;
    if (suggestion.kind === 'verse' && to === 'live') this.#newest = listed.spoken;
    // What he puts into Preview is his own.
    if (suggestion.kind !== 'keypoint' && to === 'preview') this.#preview = null;
    history.recordTaken(suggestion);
    list.remove((other) => other === listed);
    this.#needs.onChange();
  }

  /** The preacher took this passage back. It stays where it is shown. */
  letGo(key: string): void {
    if (this.#preview?.key === key) this.#preview = null;
  }

  /** What becomes of a suggestion, also of one that is surer than it was. Null when it is left as it is. */
  async decide(listed: Listed): Promise<Decision | null> {
    const { settings, list } = this.#needs;
    let blocked: BlockedReason | null = null;
    if (settings.get('ai.auto')) {
      blocked = this.#autoBlock(listed);
      if (!blocked) {
        if (await this.#project(listed)) return { outcome: 'live' };
        // Taken or dismissed by the operator meanwhile, or shown already.
        if (!list.get(listed.suggestion.id)) return null;
        blocked = this.#held ? 'held' : 'superseded';
      }
    }
    const isLate = blocked === 'superseded' || blocked === 'stale';
    const isSure = settings.get('ai.previewSuggestions') && listed.suggestion.confidence >= PREVIEW_FLOOR;
    const isInPreview = !isLate && isSure && (await this.#offerPreview(listed));
    if (blocked) return { outcome: LEFT[blocked] ?? (isInPreview ? 'preview' : 'suggested'), blocked };
    return isInPreview ? { outcome: 'preview' } : null;
  }

  /** Shows the verse that Auto mode put up in another translation, if it is still there. */
  retranslate(shown: Listed<VerseSuggestion>, translationId: string): Promise<void> {
    const listening = this.#listening.share();
    return this.#projecting(async () => {
      const { ref, translationId: before } = shown.suggestion;
      const isStillThere = this.#autoLive === shown && this.#liveKey() === refKey(ref);
      if (!isStillThere || before === translationId || !listening() || this.#paused || this.#held) return;
      const isShown = await this.#needs.showVerse(ref, 'live', translationId, 'auto');
      if (isShown) this.#autoLive = { ...shown, suggestion: { ...shown.suggestion, translationId } };
    });
  }

  /** Why Auto mode leaves it to the operator. */
  #autoBlock({ suggestion, steady, spoken }: Listed): BlockedReason | null {
    const { clock, settings } = this.#needs;
    const threshold = settings.get('ai.autoThreshold');
    const { confidence } = suggestion;
    if (suggestion.kind === 'verse' && suggestion.source !== 'reference') {
      const isSure = suggestion.source === 'quote' && !suggestion.ambiguous && steady;
      if (!isSure || confidence < Math.max(threshold, QUOTE_AUTO_FLOOR)) return 'quote';
    }
    if (confidence < threshold) return 'unsure';
    if (!steady) return 'unsettled';
    if (clock.now() - spoken.heardAt > STALE_MS) return 'stale';
    if (suggestion.kind !== 'song' && this.#isOvertaken(spoken)) return 'superseded';
    return this.#held ? 'held' : null;
  }

  #isOvertaken(spoken: Spoken): boolean {
    return this.#newest !== null && isBefore(spoken, this.#newest);
  }

  /** False when it did not go live. */
  #project(listed: Listed): Promise<boolean> {
    const { clock, log, list } = this.#needs;
    const listening = this.#listening.share();
    return this.#projecting(async () => {
      const { suggestion, spoken } = listed;
      // Any of this may have changed since it was decided.
      if (!listening() || this.#paused || this.#held || !list.get(suggestion.id)) return false;
      if (suggestion.kind === 'song') return this.#showAlone(listed);
      if (this.#isOvertaken(spoken)) return false;
      if (suggestion.kind !== 'verse') {
        const isShown = await this.#showAlone(listed);
        if (isShown) this.#newest = spoken;
        return isShown;
      }
      const { ref, reference, translation, heardAt, at } = suggestion;
      if (refKey(ref) === this.#liveKey()) list.remove((other) => other === listed);
      else if (await this.#showAlone(listed)) this.#autoLive = { ...listed, suggestion };
      else return false;
      this.#newest = spoken;
      const [found, live] = [at, clock.now()].map((time) => time - heardAt);
      log.info(`Live by itself: ${reference} (${translation}), found after ${found} ms, live after ${live} ms`);
      return true;
    });
  }

  async #showAlone(listed: Listed): Promise<boolean> {
    const isShown = await this.#show(listed.suggestion, 'live', 'auto');
    if (isShown) this.#needs.list.remove((other) => other === listed);
    return isShown;
  }

  /** Preview is filled only when it is empty or holds what the engine itself put there. */
  #offerPreview({ suggestion }: Listed): Promise<boolean> {
    const { clock, list } = this.#needs;
    const listening = this.#listening.share();
    return this.#previewing(async () => {
      if (!listening() || this.#paused || !list.get(suggestion.id)) return false;
      const { confidence } = suggestion;
      const [key, inPreview] = [suggestionKey(suggestion), this.#previewKey()];
      const own = inPreview === null ? null : this.#preview;
      if (inPreview !== null && inPreview !== own?.key) return false;
      if (own?.key === key) return false;
      if (own && clock.now() - own.at < PREVIEW_STEADY_MS && confidence <= own.confidence) return false;
      if (!(await this.#show(suggestion, 'preview', 'auto'))) return false;
      this.#preview = { key, at: clock.now(), confidence, reference: detectionOf(suggestion).reference };
      this.#needs.onChange();
      return true;
    });
  }

  /** False when it is not there: the operator was faster, or nothing can show it. */
  async #show(suggestion: Suggestion, to: SuggestionTarget, by: TakenBy): Promise<boolean> {
    const { showVerse, showSong, showQuote, showKeyPoint } = this.#needs;
    switch (suggestion.kind) {
      case 'verse':
        return showVerse(suggestion.ref, to, suggestion.translationId, by);
      case 'song':
        return (await showSong?.(suggestion.songId, suggestion.index, to, by)) ?? false;
      case 'quote': {
        const { quoteId: id, text, attribution, heading } = suggestion;
        return (await showQuote?.({ id, text, attribution, heading }, to, by)) ?? false;
      }
      case 'keypoint':
        showKeyPoint?.(suggestion.title);
        return showKeyPoint !== undefined;
    }
  }

  #liveKey(): string | null {
    const { liveRef, liveSongId, liveQuoteId } = this.#needs;
    return keyOf(liveRef(), liveSongId?.(), liveQuoteId?.());
  }

  #previewKey(): string | null {
    const { previewRef, previewSongId, previewQuoteId } = this.#needs;
    const ref = previewRef();
    return ref === 'other' ? (keyOf(null, previewSongId?.(), previewQuoteId?.()) ?? ref) : keyOf(ref);
  }
}

/** Reasons that say what becomes of it: the others leave it a suggestion. */
const LEFT: Partial<Record<BlockedReason, Decision['outcome']>> = { held: 'held', quote: 'review', superseded: 'superseded' };

/** Of two verses in one breath, the second one counts. */
const isBefore = (one: Spoken, other: Spoken): boolean =>
  one.pieceId === other.pieceId ? one.end < other.end : one.heardAt < other.heardAt;

function keyOf(ref: PassageRef | null, songId?: string | null, quoteId?: string | null): string | null {
  if (ref) return refKey(ref);
  if (songId) return songKey(songId);
  return quoteId ? quoteKey(quoteId) : null;
}
