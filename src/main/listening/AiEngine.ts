import type { CaptionLine } from '../../shared/listening/captions.ts';
import type { Finding } from '../../shared/listening/findings.ts';
import type { MicSource } from '../../shared/listening/microphone.ts';
import type { EngineStatus, PreacherVersion } from '../../shared/listening/status.ts';
import type { FoundBy, QuoteSuggestion, Suggestion, VerseSuggestion } from '../../shared/listening/suggestions.ts';
import type { PassageRef } from '../../shared/scripture/passages.ts';
import type { Clock } from '../base/clock.ts';
import type { Log } from '../base/log.ts';
import type { SpeechText } from '../detection/VerseFinder.ts';
import type { SettingsRepo } from '../library/records/SettingsRepo.ts';
import type { LocalSpeech } from './LocalSpeech.ts';

/** Where a suggestion is shown. */
export type SuggestionTarget = 'live' | 'preview';

/** Who puts it there: the operator, or Auto mode. */
export type TakenBy = 'operator' | 'auto';

/** A passage in words: its reference, its text on one line and its translation as people know it. */
export type PassageWords = Pick<VerseSuggestion, 'reference' | 'text' | 'translation' | 'translationId'>;

export interface KeyPoint {
  /** For the lower third. */
  title: string;
  heard: string;
  confidence: number;
  by: FoundBy;
}

/** Speech to text in the cloud. */
export interface CloudListener {
  /** `heardAt` is when the words ended, in ms since 1970; the id stays the same until a stretch of speech is final. */
  start(onText: (text: string, final: boolean, heardAt: number, id: string) => void, onError: (reason: string) => void): void;
  push(chunk: Float32Array): void;
  stop(): void;
}

export interface AiEngineNeeds {
  clock: Clock;
  log: Pick<Log, 'info' | 'warn' | 'inBackground'>;
  settings: Pick<SettingsRepo, 'get'>;
  whisper: LocalSpeech;
  /** For every piece of the sermon, also while it is still being said. */
  detectVerses(text: string, heard: SpeechText): Promise<Finding[]>;
  /** Whether a sentence begins by taking the one before it back, and whether it says any number. */
  startsWithCorrection(text: string): boolean;
  saysNumbers(text: string): boolean;
  /** In the church's translation, unless another one is asked for. */
  passage(ref: PassageRef, translationId?: string): Promise<PassageWords>;
  /** The id of this computer's translation for a version that the preacher named. */
  versionHere(version: Pick<PreacherVersion, 'abbreviation' | 'name'>): string | null;
  /** False when it was not shown, because the operator asked for something else meanwhile. */
  showVerse(ref: PassageRef, to: SuggestionTarget, translationId: string, by: TakenBy): Promise<boolean>;
  /** The passage that is live. */
  liveRef(): PassageRef | null;
  /** The passage in Preview, or `other` for anything else that is there or on its way there. */
  previewRef(): PassageRef | 'other' | null;
  /** At once, for every line that changes. */
  onCaption(line: CaptionLine): void;
  /** After whatever the studio shows of it has changed. */
  onChange(): void;

  // What follows may be absent: then nothing of its kind is found, shown or told.
  /** A finished sentence and a new verse, for the record of the service. */
  onHeard?(text: string, startedAt: number, endedAt: number): void;
  onVerse?(verse: VerseSuggestion): void;
  /** The church's own keys of these services, and what the maker's own service offers where there is none. */
  keys?(): EngineStatus['keys'];
  hosted?(): EngineStatus['hosted'];
  /** A new one each time listening starts; null when none can be made. */
  cloudListener?(): CloudListener | null;
  /** In a finished sentence, by rules. */
  detectKeyPoint?(text: string): Promise<KeyPoint | null>;
  showKeyPoint?(title: string): void;
  /** Takes a finished line. */
  translate?(line: CaptionLine): void;
  showSong?(songId: string, index: number, to: SuggestionTarget): Promise<boolean>;
  showQuote?(quote: Pick<QuoteSuggestion, 'text' | 'attribution' | 'heading'> & { id: string }, to: SuggestionTarget): Promise<boolean>;
  liveSongId?(): string | null;
  liveQuoteId?(): string | null;
  previewSongId?(): string | null;
  previewQuoteId?(): string | null;
}

/** Hears the preacher and offers the operator what could be shown. */
export class AiEngine {
  readonly #needs: AiEngineNeeds;
  #listening = false;

  constructor(needs: AiEngineNeeds) {
    this.#needs = needs;
  }

  get(): EngineStatus {
    const { whisper } = this.#needs;
    return {
      listening: this.#listening,
      engine: this.#listening ? 'whisper' : null,
      model: whisper.model,
      cloud: false,
      keys: { anthropic: false, deepgram: false },
      hosted: { claude: false, listen: false },
      error: this.#listening ? whisper.error : null,
      lastLatencyMs: null,
      hearing: '',
      following: false,
      preacherVersion: null,
      paused: false,
      held: null,
      last: null,
      previewCandidate: null,
      phase: this.#listening ? (whisper.error === null ? 'listening' : 'error') : 'off',
      phaseAt: null,
      detections: [],
    };
  }

  /** The newest first. */
  list(): Suggestion[] {
    return [];
  }

  /** At the start and after every change of the settings. */
  apply(): void {
    const { settings, whisper, onChange } = this.#needs;
    const wanted = settings.get('ai.listen') || settings.get('ai.follow');
    const model = settings.get('ai.model');
    if (wanted === this.#listening) {
      if (wanted) whisper.choose(model);
      return;
    }
    this.#listening = wanted;
    if (wanted) whisper.start(model);
    else whisper.stop();
    onChange();
  }

  /** 100 ms of a microphone, which ended at `at`. */
  audio(_source: MicSource, _chunk: Float32Array, _at: number): void {}

  /** For a screen that opens in the middle of the sermon; the oldest first. */
  recentCaptions(): CaptionLine[] {
    return [];
  }
}
