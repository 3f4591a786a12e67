import { failure, mainT } from '../../i18n/said.ts';
import type { CaptionLine } from '../../shared/listening/captions.ts';
import type { Detection } from '../../shared/listening/detections.ts';
import type { MicSource } from '../../shared/listening/microphone.ts';
import { type EngineStatus, PHASE_MS } from '../../shared/listening/status.ts';
import type { Suggestion } from '../../shared/listening/suggestions.ts';
import type { Log } from '../base/log.ts';
import { Captions } from './Captions.ts';
import { Decisions, type DecisionsNeeds, type SuggestionTarget } from './Decisions.ts';
import { DetectionHistory } from './DetectionHistory.ts';
import type { LocalSpeech } from './LocalSpeech.ts';
import { isVerse, PreacherTranslation, type PreacherTranslationNeeds } from './PreacherTranslation.ts';
import { Segmenter, type SpeechPiece } from './Segmenter.ts';
import { type KeyPoint, Sermon, type SermonNeeds } from './Sermon.ts';
import { SermonVerses, type SermonVersesNeeds } from './SermonVerses.ts';
import { SuggestionList } from './SuggestionList.ts';

/** The cloud has failed when it says nothing for so long while the preacher speaks. */
const CLOUD_SILENT_MS = 4000;
/** A shorter piece may be a cough. */
const LEAST_SPEECH_MS = 1000;
/** One that goes on may go on for long: its end is not waited for. */
const LEAST_UNFINISHED_MS = 3000;

/** Speech to text in the cloud. */
export interface CloudListener {
  /**
   * `heardAt` is when the words ended, in ms since 1970; the id stays the same until a stretch of speech is final. A text without words tells
   * that the cloud hears, though nobody speaks.
   */
  start(onText: (text: string, final: boolean, heardAt: number, id: string) => void, onError: (reason: string) => void): void;
  /** 100 ms of sound. */
  push(chunk: Float32Array): void;
  stop(): void;
}

type Made = 'list' | 'history' | 'decisions' | 'verses' | 'translation' | 'captions';

/** Members that may be absent find, show or tell something of which there is nothing then. */
export interface AiEngineNeeds
  extends Omit<DecisionsNeeds, Made>,
    Omit<SermonVersesNeeds, Made>,
    Omit<PreacherTranslationNeeds, Made>,
    Omit<SermonNeeds, Made> {
  log: Pick<Log, 'info' | 'warn' | 'inBackground'>;
  whisper: LocalSpeech;
  /** Whether the church's own keys are there, and what the maker's own service offers where they are not. */
  keys?(): EngineStatus['keys'];
  hosted?(): EngineStatus['hosted'];
  /** A new one each time listening starts; null when none can be made. */
  cloudListener?(): CloudListener | null;
}

/** Hears the preacher and offers the operator what could be shown. */
export class AiEngine {
  readonly #needs: AiEngineNeeds;
  readonly #list: SuggestionList;
  readonly #history: DetectionHistory;
  readonly #decisions: Decisions;
  readonly #translation: PreacherTranslation;
  readonly #captions = new Captions();
  readonly #sermon: Sermon;
  readonly #segmenter = new Segmenter((piece) => this.#needs.log.inBackground('Hearing the sermon', this.#heardSermon(piece)));
  #listening = false;
  /** Listening was started for the cloud; the listener is gone when that has failed. */
  #wantsCloud = false;
  #cloud: CloudListener | null = null;
  /** Listening has ended, but its last words are still to come. */
  #lastCloud: CloudListener | null = null;
  #cloudHeardAt = 0;
  #cloudFailure: { reason: string; at: number } | null = null;
  #latencyMs: number | null = null;
  /** What has arrived since listening started, for the log. */
  readonly #arrived = new Set<string>();

  constructor(given: AiEngineNeeds) {
    this.#needs = given;
    this.#list = new SuggestionList(given);
    this.#history = new DetectionHistory(given);
    const needs = { ...given, list: this.#list, history: this.#history, captions: this.#captions };
    this.#decisions = new Decisions(needs);
    this.#translation = new PreacherTranslation({ ...needs, decisions: this.#decisions });
    const parts = { ...needs, decisions: this.#decisions, translation: this.#translation };
    this.#sermon = new Sermon({ ...parts, verses: new SermonVerses(parts) });
  }

  get(): EngineStatus {
    const { whisper, keys, hosted } = this.#needs;
    const { paused, held, previewCandidate } = this.#decisions;
    return {
      listening: this.#listening,
      engine: this.#engine(),
      model: this.#cloud ? 'Deepgram' : whisper.model,
      cloud: this.#wantsCloud,
      keys: keys?.() ?? { anthropic: false, deepgram: false },
      hosted: hosted?.() ?? { claude: false, listen: false },
      error: this.#error(),
      lastLatencyMs: this.#latencyMs,
      hearing: this.#sermon.hearing,
      // Nobody follows the singers yet.
      following: false,
      preacherVersion: this.#translation.version,
      ...{ paused, held, previewCandidate, last: this.#history.last },
      ...this.#phase(),
      detections: this.#history.verses(),
    };
  }

  /** The newest first. */
  list(): Suggestion[] {
    return this.#list.all().map(({ suggestion }) => suggestion);
  }

  /** What was heard and what became of it, the newest first. */
  recent(): Detection[] {
    return this.#history.recent();
  }

  isListening(): boolean {
    return this.#listening;
  }

  take(id: string, to: SuggestionTarget): Promise<void> {
    return this.#decisions.take(id, to);
  }

  dismiss(id: string): void {
    this.#list.remove(({ suggestion }) => suggestion.id === id);
  }

  clear(): void {
    this.#list.remove(() => true);
  }

  /** Shows a suggested verse in another translation, which it then keeps. */
  async version(id: string, translationId: string): Promise<void> {
    const listed = this.#list.get(id);
    if (!listed || !isVerse(listed)) throw failure('aiMain.suggestionGone');
    await this.#translation.translate(listed, translationId);
    listed.chosen = true;
    this.#needs.onChange();
  }

  forgetVersion(): void {
    this.#translation.forget();
    this.#needs.onChange();
  }

  pause(on: boolean): void {
    this.#decisions.pause(on);
  }

  hold(): void {
    this.#decisions.hold();
  }

  resumeAuto(): void {
    this.#decisions.resumeAuto();
  }

  /** After the operator has changed Live by hand; `navigate` stays within what is live. */
  operatorActed(kind: 'navigate' | 'change'): void {
    this.#decisions.operatorActed(kind);
  }

  keyPoint(point: KeyPoint, heardAt: number): void {
    this.#sermon.keyPoint(point, heardAt);
  }

  /** For a screen that opens in the middle of the sermon; the oldest first. */
  recentCaptions(): CaptionLine[] {
    return this.#captions.recent();
  }

  /** They may come in several parts. */
  translated(id: string, translations: CaptionLine['translations']): void {
    const line = this.#captions.translated(id, translations);
    if (line) this.#needs.onCaption(line);
  }

  /** Follows the settings: at the start and after every change of them. */
  apply(): void {
    const { settings, whisper, keys, hosted } = this.#needs;
    const isWanted = settings.get('ai.listen');
    const wantsCloud = settings.get('ai.cloud') && (keys?.().deepgram === true || hosted?.().listen === true);
    if (!isWanted) {
      if (this.#listening) this.stop();
    } else if (!this.#listening || wantsCloud !== this.#wantsCloud) {
      this.#start(wantsCloud);
    } else if (!this.#cloud) {
      whisper.choose(settings.get('ai.model'));
    }
  }

  /** A cloud that has failed is tried again with another key. */
  cloudKeyChanged(): void {
    if (this.#cloudFailure) this.stop();
    this.apply();
  }

  /** What is being said is not heard any more. What was found stays. */
  stop(): void {
    this.#listening = false;
    this.#arrived.clear();
    this.#segmenter.flush();
    this.#lastCloud = this.#cloud ?? this.#lastCloud;
    this.#cloud?.stop();
    this.#cloud = null;
    this.#cloudFailure = null;
    this.#needs.whisper.stop();
    this.#sermon.reset();
    this.#decisions.reset();
    this.#needs.onChange();
  }

  /** 100 ms of a microphone, which ended at `at`. */
  audio(source: MicSource, chunk: Float32Array, at: number): void {
    if (!this.#listening) return;
    this.#logFirst(`Microphone audio arriving: ${source}`, at);
    // Nobody follows the singers yet.
    if (source !== 'sermon') return;
    this.#cloud?.push(chunk);
    this.#segmenter.push(chunk, at);
  }

  #start(wantsCloud: boolean): void {
    const { clock, log, cloudListener, onChange } = this.#needs;
    if (this.#listening) this.stop();
    this.#listening = true;
    this.#wantsCloud = wantsCloud;
    this.#cloud = (wantsCloud && cloudListener?.()) || null;
    this.#cloudHeardAt = clock.now();
    if (this.#cloud) this.#listenTo(this.#cloud);
    else this.#listenHere();
    log.info(`Listening started ${this.#cloud ? 'in the cloud' : 'on this computer'}`);
    onChange();
  }

  #listenTo(cloud: CloudListener): void {
    const { clock, log } = this.#needs;
    cloud.start(
      (text, final, heardAt, id) => {
        const heard = { text, final, heardAt, pieceId: `c${id}`, startedAt: null };
        if (this.#lastCloud === cloud) this.#sermon.hearLate(heard);
        if (this.#cloud !== cloud) return;
        this.#cloudHeardAt = clock.now();
        log.inBackground('Hearing the sermon', this.#sermon.hear(heard));
      },
      (reason) => this.#cloudFailed(cloud, reason),
    );
  }

  #listenHere(): void {
    const { whisper, settings } = this.#needs;
    whisper.start(settings.get('ai.model'));
  }

  /** Listening goes on here until it is started anew. */
  #cloudFailed(cloud: CloudListener, reason: string): void {
    if (this.#cloud !== cloud) return;
    const { clock, log, onChange } = this.#needs;
    log.warn(`Cloud listening failed, listening on this computer instead: ${reason}`);
    this.#cloudFailure = { reason, at: clock.now() };
    this.#cloud = null;
    cloud.stop();
    this.#listenHere();
    onChange();
  }

  async #heardSermon({ id, final, pcm, startedAt, endedAt }: SpeechPiece): Promise<void> {
    if (!this.#listening) return;
    const { clock, whisper } = this.#needs;
    this.#logFirst('First speech heard', startedAt);
    if (this.#cloud) {
      const isLong = endedAt - startedAt > (final ? LEAST_SPEECH_MS : LEAST_UNFINISHED_MS);
      if (!isLong || clock.now() - this.#cloudHeardAt <= CLOUD_SILENT_MS) return;
      // What it has missed of this piece is heard here.
      this.#cloudFailed(this.#cloud, 'no words came back from the cloud');
    }
    const heard = await whisper.transcribe(pcm, final);
    if (!heard || !this.#listening) return;
    this.#latencyMs = heard.ms;
    await this.#sermon.hear({ text: heard.text, final, heardAt: endedAt, pieceId: `w${id}`, startedAt });
  }

  /** Shows a helper whether a microphone delivers sound, and speech. */
  #logFirst(what: string, at: number): void {
    if (this.#arrived.has(what)) return;
    this.#arrived.add(what);
    this.#needs.log.info(`${what} (${new Date(at).toISOString()})`);
  }

  #engine(): EngineStatus['engine'] {
    if (!this.#listening) return null;
    return this.#cloud ? 'deepgram' : 'whisper';
  }

  #error(): string | null {
    if (this.#cloudFailure) return mainT()('aiMain.cloudListeningStopped', { reason: this.#cloudFailure.reason });
    return this.#localError();
  }

  #localError(): string | null {
    return this.#engine() === 'whisper' ? this.#needs.whisper.error : null;
  }

  #phase(): Pick<EngineStatus, 'phase' | 'phaseAt'> {
    const failedAt = this.#cloudFailure?.at ?? null;
    const hasFailed = failedAt !== null && (this.#sermon.heardAt ?? 0) <= failedAt;
    if (!this.#listening) return { phase: 'off', phaseAt: null };
    if (hasFailed || this.#localError() !== null) return { phase: 'error', phaseAt: failedAt };
    if (this.#decisions.paused || this.#decisions.held) return { phase: 'paused', phaseAt: null };
    const found = this.#history.phase;
    const isFresh = found && this.#needs.clock.now() - found.at < PHASE_MS;
    return isFresh ? { phase: found.phase, phaseAt: found.at } : { phase: 'listening', phaseAt: null };
  }
}
