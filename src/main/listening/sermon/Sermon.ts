import { randomUUID } from 'node:crypto';
import type { CaptionLine } from '../../../shared/listening/captions.ts';
import type { FoundBy } from '../../../shared/listening/suggestions.ts';
import type { Clock } from '../../base/clock.ts';
import type { SettingsRepo } from '../../library/records/SettingsRepo.ts';
import { cleanHeard } from '../cleanHeard.ts';
import type { Decisions } from '../Decisions.ts';
import type { SuggestionList } from '../SuggestionList.ts';
import type { Captions } from './Captions.ts';
import { namedVersion } from './namedVersion.ts';
import type { PreacherTranslation } from './PreacherTranslation.ts';
import type { SermonQuotes } from './SermonQuotes.ts';
import type { SermonText, SermonVerses } from './SermonVerses.ts';

/** How long a word of the cloud takes, which does not say when a sentence began. */
const WORD_MS = 400;
const SENTENCE_MS = 1000;

/** Something that the preacher wants remembered. */
export interface KeyPoint {
  /** For the lower third. */
  title: string;
  heard: string;
  confidence: number;
  by: FoundBy;
}

export interface SermonNeeds {
  clock: Clock;
  settings: Pick<SettingsRepo, 'get'>;
  list: SuggestionList;
  decisions: Decisions;
  verses: SermonVerses;
  quotes: SermonQuotes;
  translation: PreacherTranslation;
  captions: Captions;
  /** At once, for every line that changes. */
  onCaption(line: CaptionLine): void;
  onChange(): void;
  /** A finished sentence, for the record of the service. */
  onHeard?(text: string, startedAt: number, endedAt: number): void;
  /** Takes a finished line. */
  translate?(line: CaptionLine): void;
  /** In a finished sentence, by rules. */
  detectKeyPoint?(text: string): Promise<KeyPoint | null>;
}

/** `startedAt` is null where nobody knows it. */
type HeardText = SermonText & { startedAt: number | null };

/** What is made of the preacher's words as they become text. */
export class Sermon {
  readonly #needs: SermonNeeds;
  #hearing = '';
  #heardAt: number | null = null;
  /** The version that a piece of speech has named last: all its texts name it again. */
  #named = { pieceId: '', abbreviation: '' };

  constructor(needs: SermonNeeds) {
    this.#needs = needs;
  }

  /** The newest words. */
  get hearing(): string {
    return this.#hearing;
  }

  /** When words came last. */
  get heardAt(): number | null {
    return this.#heardAt;
  }

  reset(): void {
    this.#hearing = '';
    this.#needs.verses.reset();
    this.#needs.quotes.reset();
    this.#needs.translation.forget();
  }

  async hear({ text: raw, ...heard }: HeardText): Promise<void> {
    const { clock, decisions, verses, quotes, onChange } = this.#needs;
    const { final, heardAt } = heard;
    const text = cleanHeard(raw);
    if (!text) return;
    this.#hearing = text;
    this.#heardAt = clock.now();
    this.#writeDown({ ...heard, text });
    onChange();
    if (decisions.paused) return;
    await Promise.all([
      this.#hearVersion({ ...heard, text }),
      verses.hear({ ...heard, text }),
      quotes.hear({ ...heard, text, startedAt: startOf({ ...heard, text }) }),
      final && this.#hearKeyPoint(text, heardAt),
    ]);
    onChange();
  }

  /** Words that were still on their way when listening ended: nothing is suggested any more. */
  hearLate({ text: raw, ...heard }: HeardText): void {
    const text = cleanHeard(raw);
    if (text) this.#writeDown({ ...heard, text });
  }

  keyPoint({ title, heard, confidence, by }: KeyPoint, heardAt: number): void {
    const { clock, list } = this.#needs;
    const said = title.toLowerCase();
    if (list.all().some(({ suggestion }) => suggestion.kind === 'keypoint' && suggestion.title.toLowerCase() === said)) return;
    const suggestion = { kind: 'keypoint', id: randomUUID(), title, heard, confidence, by, heardAt, at: clock.now() } as const;
    list.add({ suggestion, spoken: { heardAt, pieceId: '', end: 0 }, steady: true, chosen: false, underVersion: false });
  }

  #writeDown(heard: HeardText): void {
    const { pieceId, text, final, heardAt } = heard;
    const { settings, captions, onHeard, onCaption, translate } = this.#needs;
    if (final) onHeard?.(text, startOf(heard), heardAt);
    if (!settings.get('ai.captions')) return;
    const line = { id: pieceId, text, final, heardAt, translations: {} };
    captions.put(line);
    onCaption(line);
    if (final) translate?.(line);
  }

  async #hearVersion({ text, pieceId, heardAt }: SermonText): Promise<void> {
    const version = namedVersion(text);
    if (!version || (this.#named.pieceId === pieceId && this.#named.abbreviation === version.abbreviation)) return;
    this.#named = { pieceId, abbreviation: version.abbreviation };
    await this.#needs.translation.take(version, { pieceId, heardAt });
  }

  async #hearKeyPoint(text: string, heardAt: number): Promise<void> {
    const { settings, detectKeyPoint } = this.#needs;
    if (!settings.get('ai.keyPoints') || settings.get('ai.scriptureOnly')) return;
    // One that cannot be looked for is none.
    const point = await detectKeyPoint?.(text).catch(() => null);
    if (point) this.keyPoint(point, heardAt);
  }
}

const startOf = ({ text, heardAt, startedAt }: HeardText): number =>
  startedAt ?? heardAt - Math.max(SENTENCE_MS, text.split(' ').length * WORD_MS);
