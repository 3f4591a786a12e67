import {
  type BlockedReason,
  type Detection,
  type DetectionOutcome,
  detectionOf,
  type VerseDetection,
} from '../../shared/listening/detections.ts';
import type { ListeningPhase } from '../../shared/listening/status.ts';
import type { Suggestion, VerseSuggestion } from '../../shared/listening/suggestions.ts';
import type { Clock } from '../base/clock.ts';

const HISTORY = 100;
const SCRIPTURE_HISTORY = 30;

/** What became of a suggestion, and why Auto mode left it to the operator. */
export interface Decision {
  outcome: DetectionOutcome;
  blocked?: BlockedReason;
}

/** All that was heard and what became of it. */
export class DetectionHistory {
  readonly #clock: Clock;
  /** The newest last, as the next ones. */
  #history: Detection[] = [];
  #verses: VerseDetection[] = [];
  #phase: { phase: ListeningPhase; at: number } | null = null;

  constructor({ clock }: { clock: Clock }) {
    this.#clock = clock;
  }

  /** The newest first, as the verses. */
  recent(): Detection[] {
    return this.#history.toReversed();
  }

  verses(): VerseDetection[] {
    return this.#verses.toReversed();
  }

  get last(): Detection | null {
    return this.#history.at(-1) ?? null;
  }

  /** What was found last, and when. A song or quotation counts only when it goes live: the operator reads of scripture. */
  get phase(): { phase: ListeningPhase; at: number } | null {
    return this.#phase;
  }

  record(suggestion: Suggestion, decision: Decision): void {
    const at = this.#clock.now();
    this.#add(suggestion, decision);
    const isVerse = suggestion.kind === 'verse';
    const phase = PHASES[decision.outcome] ?? (isVerse && 'detected');
    if (phase) this.#phase = { phase, at };
    if (isVerse) this.#noteVerse(suggestion, decision, at);
  }

  /** The operator took it: what Auto mode made of it still stands. */
  recordTaken(suggestion: Suggestion): void {
    this.#add(suggestion, { outcome: 'taken' });
  }

  /** The preacher took these verses back. What has been live stays so. */
  takeBack(ids: ReadonlySet<string>): void {
    this.#verses = this.#verses.map((verse) =>
      ids.has(verse.id) && verse.outcome !== 'live' ? { ...verse, outcome: 'superseded' } : verse,
    );
  }

  #add(suggestion: Suggestion, decision: Decision): void {
    const { confidence } = suggestion;
    this.#history = [...this.#history, { at: this.#clock.now(), ...detectionOf(suggestion), confidence, ...decision }].slice(-HISTORY);
  }

  #noteVerse(suggestion: VerseSuggestion, decision: Decision, now: number): void {
    const { id, ref, reference, source, confidence, translation, translationId, heardAt, at } = suggestion;
    const index = this.#verses.findIndex((verse) => verse.id === id);
    const before = this.#verses[index];
    const wasLive = before?.outcome === 'live';
    const projectedAt = before?.projectedAt ?? (decision.outcome === 'live' ? now : undefined);
    const verse: VerseDetection = {
      ...{ id, at, ref, reference, source, confidence, translation, translationId, heardAt, detectedAt: at },
      ...decision,
      ...(wasLive && { outcome: 'live' }),
      ...(projectedAt !== undefined && { projectedAt }),
    };
    this.#verses = before ? this.#verses.with(index, verse) : [...this.#verses, verse].slice(-SCRIPTURE_HISTORY);
  }
}

const PHASES: Partial<Record<DetectionOutcome, ListeningPhase>> = { live: 'projected', review: 'review' };
