import { failure, mainT } from '../../i18n/said.ts';
import type { CaptionLine } from '../../shared/listening/captions.ts';
import type { Detection } from '../../shared/listening/detections.ts';
import type { MicSource } from '../../shared/listening/microphone.ts';
import { type EngineStatus, PHASE_MS } from '../../shared/listening/status.ts';
import type { Suggestion } from '../../shared/listening/suggestions.ts';
import type { Log } from '../base/log.ts';
import { cleanHeard } from './cleanHeard.ts';
import { Decisions, type DecisionsNeeds, type SuggestionTarget } from './Decisions.ts';
import { DetectionHistory } from './DetectionHistory.ts';
import { Segmenter, type SegmenterOptions, type SpeechPiece } from './Segmenter.ts';
import { SuggestionList } from './SuggestionList.ts';
import { Captions } from './sermon/Captions.ts';
import { isVerse, PreacherTranslation, type PreacherTranslationNeeds } from './sermon/PreacherTranslation.ts';
import { type KeyPoint, Sermon, type SermonNeeds } from './sermon/Sermon.ts';
import { SermonQuotes, type SermonQuotesNeeds } from './sermon/SermonQuotes.ts';
import { SermonVerses, type SermonVersesNeeds } from './sermon/SermonVerses.ts';
import type { LocalSpeech } from './speech/LocalSpeech.ts';
import { Worship, type WorshipNeeds } from './worship/Worship.ts';

/** The cloud has failed when it says nothing for so long while the preacher speaks. */
const CLOUD_SILENT_MS = 4000;
/** A shorter piece may be a cough. */
const LEAST_SPEECH_MS = 1000;
/** One that goes on may go on for long: its end is not waited for. */
const LEAST_UNFINISHED_MS = 3000;
/** Singers pause less than a preacher. */
const WORSHIP_SEGMENTER: Partial<SegmenterOptions> = { partialEveryMs: 700, pauseMs: 500, maxPieceMs: 8000 };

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

type Made = 'list' | 'history' | 'decisions' | 'verses' | 'quotes' | 'translation' | 'captions';

/** Members that may be absent find, show or tell something of which there is nothing then. */
export interface AiEngineNeeds
  extends Omit<DecisionsNeeds, Made>,
    Omit<SermonVersesNeeds, Made>,
    Omit<SermonQuotesNeeds, Made>,
    Omit<WorshipNeeds, Made>,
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

/** Hears the preacher and the singers, and offers the operator what could be shown. */
export class AiEngine {
  readonly #needs: AiEngineNeeds;
  readonly #list: SuggestionList;
  readonly #history: DetectionHistory;
  readonly #decisions: Decisions;
  readonly #translation: PreacherTranslation;
  readonly #captions = new Captions();
  readonly #sermon: Sermon;
  readonly #worship: Worship;
  readonly #segmenters: Record<MicSource, Segmenter> = {
    sermon: new Segmenter((piece) => this.#needs.log.inBackground('Hearing the sermon', this.#heardSermon(piece))),
    worship: new Segmenter((piece) => this.#needs.log.inBackground('Hearing the singers', this.#heardWorship(piece)), WORSHIP_SEGMENTER),
  };
  /** Whom it listens to. */
  readonly #hears: Record<MicSource, boolean> = { sermon: false, worship: false };
  /** The speech engine of this computer runs. */
  #isHeardHere = false;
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
    this.#sermon = new Sermon({ ...parts, verses: new SermonVerses(parts), quotes: new SermonQuotes(parts) });
    this.#worship = new Worship(parts);
  }

  get(): EngineStatus {
    const { whisper, keys, hosted } = this.#needs;
    const { paused, held, previewCandidate } = this.#decisions;
    return {
      listening: this.isListening(),
      engine: this.#engine(),
      model: this.#cloud ? 'Deepgram' : whisper.model,
      cloud: this.#wantsCloud,
      keys: keys?.() ?? { anthropic: false, deepgram: false },
      hosted: hosted?.() ?? { claude: false, listen: false },
      error: this.#error(),
      lastLatencyMs: this.#latencyMs,
      hearing: this.#sermon.hearing,
      following: this.#hears.worship,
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
    return this.#hears.sermon || this.#hears.worship;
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
    const { log, settings, keys, hosted } = this.#needs;
    const [hearsSermon, hearsWorship] = [settings.get('ai.listen'), settings.get('ai.follow')];
    if (!hearsSermon && !hearsWorship) {
      if (this.isListening()) this.stop();
      return;
    }
    const wantsCloud = settings.get('ai.cloud') && (keys?.().deepgram === true || hosted?.().listen === true);
    // Neither of the two is disturbed when the other one comes or goes.
    if (this.#hears.worship && !hearsWorship) this.#stopWorship();
    if (this.#hears.sermon && (!hearsSermon || wantsCloud !== this.#wantsCloud)) {
      this.#stopSermon();
      if (hearsSermon) this.#decisions.reset();
    }
    if (hearsSermon && !this.#hears.sermon) this.#startSermon(wantsCloud);
    if (hearsWorship && !this.#hears.worship) log.info('Listening to the singers started');
    this.#hears.worship = hearsWorship;
    this.#listenHere();
    this.#needs.onChange();
  }

  /** A cloud that has failed is tried again with another key. */
  cloudKeyChanged(): void {
    if (this.#cloudFailure) this.#stopSermon();
    this.apply();
  }

  /** What is being said is not heard any more. What was found stays. */
  stop(): void {
    this.#stopSermon();
    this.#stopWorship();
    this.#listenHere();
    this.#decisions.reset();
    this.#needs.onChange();
  }

  /** 100 ms of a microphone, which ended at `at`. */
  audio(source: MicSource, chunk: Float32Array, at: number): void {
    if (!this.#hears[source]) return;
    this.#logFirst(`Microphone audio arriving: ${source}`, at);
    if (source === 'sermon') this.#cloud?.push(chunk);
    else this.#worship.look();
    this.#segmenters[source].push(chunk, at);
  }

  #startSermon(wantsCloud: boolean): void {
    const { clock, log, cloudListener } = this.#needs;
    this.#hears.sermon = true;
    this.#wantsCloud = wantsCloud;
    this.#cloud = (wantsCloud && cloudListener?.()) || null;
    this.#cloudHeardAt = clock.now();
    if (this.#cloud) this.#listenTo(this.#cloud);
    log.info(`Listening started ${this.#cloud ? 'in the cloud' : 'on this computer'}`);
  }

  #stopSermon(): void {
    this.#end('sermon');
    this.#lastCloud = this.#cloud ?? this.#lastCloud;
    this.#cloud?.stop();
    this.#cloud = null;
    this.#cloudFailure = null;
    this.#wantsCloud = false;
    this.#sermon.reset();
  }

  #stopWorship(): void {
    this.#end('worship');
    this.#worship.reset();
  }

  #end(source: MicSource): void {
    this.#hears[source] = false;
    this.#arrived.clear();
    this.#segmenters[source].flush();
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

  /** The singers are always heard here, and the preacher while the cloud does not hear him. */
  #listenHere(): void {
    const { whisper, settings } = this.#needs;
    const isWanted = this.#hears.worship || (this.#hears.sermon && !this.#cloud);
    if (isWanted && this.#isHeardHere) whisper.choose(settings.get('ai.model'));
    else if (isWanted) whisper.start(settings.get('ai.model'));
    else if (this.#isHeardHere) whisper.stop();
    this.#isHeardHere = isWanted;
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

  async #heardSermon(piece: SpeechPiece): Promise<void> {
    if (!this.#hears.sermon) return;
    const { clock } = this.#needs;
    const { id, final, startedAt, endedAt } = piece;
    this.#logFirst('First speech heard: sermon', startedAt);
    if (this.#cloud) {
      const isLong = endedAt - startedAt > (final ? LEAST_SPEECH_MS : LEAST_UNFINISHED_MS);
      if (!isLong || clock.now() - this.#cloudHeardAt <= CLOUD_SILENT_MS) return;
      // What it has missed of this piece is heard here.
      this.#cloudFailed(this.#cloud, 'no words came back from the cloud');
    }
    const text = await this.#transcribe(piece);
    if (text !== null && this.#hears.sermon) await this.#sermon.hear({ text, final, heardAt: endedAt, pieceId: `w${id}`, startedAt });
  }

  async #heardWorship(piece: SpeechPiece): Promise<void> {
    if (!this.#hears.worship || this.#decisions.paused) return;
    const { id, final, startedAt, endedAt } = piece;
    this.#logFirst('First speech heard: worship', startedAt);
    const text = cleanHeard((await this.#transcribe(piece)) ?? '');
    if (text && this.#hears.worship) await this.#worship.hear({ text, final, heardAt: endedAt, pieceId: `${id}`, startedAt });
  }

  async #transcribe({ pcm, final }: SpeechPiece): Promise<string | null> {
    const heard = await this.#needs.whisper.transcribe(pcm, final);
    if (heard) this.#latencyMs = heard.ms;
    return heard?.text ?? null;
  }

  /** Shows whoever reads the log whether a microphone delivers sound, and speech. */
  #logFirst(what: string, at: number): void {
    if (this.#arrived.has(what)) return;
    this.#arrived.add(what);
    this.#needs.log.info(`${what} (${new Date(at).toISOString()})`);
  }

  #engine(): EngineStatus['engine'] {
    if (!this.isListening()) return null;
    return this.#cloud ? 'deepgram' : 'whisper';
  }

  #error(): string | null {
    if (this.#cloudFailure) return mainT()('aiMain.cloudListeningStopped', { reason: this.#cloudFailure.reason });
    return this.#localError();
  }

  #localError(): string | null {
    return this.#isHeardHere ? this.#needs.whisper.error : null;
  }

  #phase(): Pick<EngineStatus, 'phase' | 'phaseAt'> {
    const failedAt = this.#cloudFailure?.at ?? null;
    const hasFailed = failedAt !== null && (this.#sermon.heardAt ?? 0) <= failedAt;
    if (!this.isListening()) return { phase: 'off', phaseAt: null };
    if (hasFailed || this.#localError() !== null) return { phase: 'error', phaseAt: failedAt };
    if (this.#decisions.paused || this.#decisions.held) return { phase: 'paused', phaseAt: null };
    const found = this.#history.phase;
    const isFresh = found && this.#needs.clock.now() - found.at < PHASE_MS;
    return isFresh ? { phase: found.phase, phaseAt: found.at } : { phase: 'listening', phaseAt: null };
  }
}
