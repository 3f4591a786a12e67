import { randomUUID } from 'node:crypto';
import type { Finding } from '../../../shared/listening/findings.ts';
import type { VerseSuggestion } from '../../../shared/listening/suggestions.ts';
import type { PassageRef } from '../../../shared/scripture/passages.ts';
import type { Clock } from '../../base/clock.ts';
import { inTurn } from '../../base/inTurn.ts';
import type { Log } from '../../base/log.ts';
import { reasonOf } from '../../base/reasonOf.ts';
import { type Ticket, Tickets } from '../../base/Tickets.ts';
import type { SpeechText } from '../../detection/VerseFinder.ts';
import type { SettingsRepo } from '../../library/records/SettingsRepo.ts';
import type { Decisions } from '../Decisions.ts';
import type { DetectionHistory } from '../DetectionHistory.ts';
import { refKey, suggestionKey } from '../refKey.ts';
import type { Listed, Spoken, SuggestionList } from '../SuggestionList.ts';
import { NOTHING_SAID, type SpokenThread, withFinding, withSentence } from '../spokenThread.ts';
import { isVerse, type PreacherTranslation } from './PreacherTranslation.ts';

/** What an unfinished sentence names stays as it is when it was heard so often and so many words follow it. */
const STABLE_SIGHTINGS = 2;
const STABLE_WORDS_AFTER = 4;
/** Of the sentence before: a reference may begin there. */
const CONTEXT_WORDS = 12;

export interface SermonVersesNeeds {
  clock: Clock;
  log: Pick<Log, 'info' | 'warn'>;
  settings: Pick<SettingsRepo, 'get'>;
  list: SuggestionList;
  history: DetectionHistory;
  decisions: Decisions;
  translation: PreacherTranslation;
  /** For every piece of the sermon, also while it is still being said. */
  detectVerses(text: string, heard: SpeechText): Promise<Finding[]>;
  /** For a doubtful one, as the verse that was meant; null when it was none. */
  settleVerse(finding: Finding): Promise<Finding | null>;
  /** Whether a sentence begins by taking the one before it back, and whether it says any number. */
  startsWithCorrection(text: string): boolean;
  saysNumbers(text: string): boolean;
  /** The passage that is live. */
  liveRef(): PassageRef | null;
  /** For the record of the service. */
  onVerse?(verse: VerseSuggestion): void;
}

/** Words of a piece of speech, of which more may follow until they are final. */
export interface SermonText {
  pieceId: string;
  text: string;
  final: boolean;
  /** When they ended, in ms since 1970. */
  heardAt: number;
}

/** A passage as it was found last in a piece of speech. */
interface Sighting {
  finding: Finding;
  /** It will not be heard otherwise any more. */
  steady: boolean;
  spoken: Spoken;
  /** All that the same text names. */
  beside: ReadonlySet<string>;
  /** The suggestion that the piece has made of it. */
  suggestionId?: string;
}

/** What is remembered of a piece while it is being said: every text of it begins with its first word again. */
interface Piece {
  id: string;
  /** How things stood before it began. */
  before: SpokenThread;
  /** How often its texts have named each passage. */
  counts: Map<string, number>;
  /** The passages that it has suggested, also those that have left the bar since: each once. */
  suggested: Map<string, Sighting>;
}

/** Finds the verses of the sermon and suggests them. */
export class SermonVerses {
  readonly #needs: SermonVersesNeeds;
  /** A sentence is read when the one before it is understood. */
  readonly #reading = inTurn();
  /** Lapse when listening stops. */
  readonly #listening = new Tickets();
  #thread = NOTHING_SAID;
  #piece: Piece | null = null;
  #lastSentence = '';
  /** The passage that came too late to go live: nothing reads on from it. */
  #late: string | null = null;

  constructor(needs: SermonVersesNeeds) {
    this.#needs = needs;
  }

  /** Listening stops: what is on its way is no longer suggested. */
  reset(): void {
    this.#listening.take();
    this.#piece = null;
    this.#lastSentence = '';
  }

  /** Done when all that was found is suggested and decided. */
  async hear(heard: SermonText): Promise<void> {
    const listening = this.#listening.share();
    const { piece, sightings } = await this.#reading(() => this.#read(heard));
    await Promise.all(sightings.map((sighting) => this.#caught(this.#settle(sighting, piece, listening))));
  }

  /** What is said meanwhile is read all the same. */
  async #settle(sighting: Sighting, piece: Piece, listening: Ticket): Promise<void> {
    const { finding } = sighting;
    const settled = finding.doubtful ? await this.#needs.settleVerse(finding) : finding;
    if (settled) await this.#suggest({ ...sighting, finding: settled }, piece, listening);
  }

  async #read({ text, final, heardAt, pieceId }: SermonText): Promise<{ piece: Piece; sightings: Sighting[] }> {
    const { settings, saysNumbers } = this.#needs;
    if (this.#piece?.id !== pieceId) this.#piece = { id: pieceId, before: this.#thread, counts: new Map(), suggested: new Map() };
    const piece = this.#piece;
    const carried = final ? '' : lastWords(this.#lastSentence);
    const searched = carried + text;
    const found = (await this.#caught(this.#detect(searched, { final, from: carried.length }, piece.before))) ?? [];
    const beside = new Set(found.map(({ ref }) => refKey(ref)));

    const threshold = settings.get('ai.autoThreshold');
    let thread = piece.before;
    const sightings: Sighting[] = [];
    for (const finding of found) {
      if (!final && (finding.end <= carried.length || mayBeUnfinished(searched, finding))) continue;
      const isLate = thread.passage !== null && refKey(thread.passage) === this.#late;
      const read = withFinding(thread, finding, { heardAt, threshold, isLate });
      thread = read.thread;
      const steady = !finding.unsettled && (final || isSteady(piece, finding, searched));
      const spoken = { heardAt, pieceId, end: finding.end - carried.length };
      sightings.push({ finding: { ...finding, confidence: read.confidence }, steady, spoken, beside });
    }
    this.#thread = final ? withSentence(thread, found, saysNumbers(text)) : thread;
    if (final) this.#lastSentence = text;
    return { piece, sightings };
  }

  async #detect(text: string, how: Pick<SpeechText, 'final' | 'from'>, before: SpokenThread): Promise<Finding[]> {
    const { settings, detectVerses, startsWithCorrection } = this.#needs;
    if (!settings.get('ai.verses')) return [];
    // It takes back the reference that was not understood, and not the one before it.
    const isOfMissed = before.missed && startsWithCorrection(text);
    return detectVerses(text, { ...how, last: isOfMissed ? null : (before.passage?.end ?? null), correcting: before.correcting });
  }

  async #suggest(sighting: Sighting, piece: Piece, listening: Ticket): Promise<void> {
    const { list, liveRef, translation, decisions } = this.#needs;
    const { ref, source, corrects } = sighting.finding;
    const key = refKey(ref);
    if (corrects && refKey(corrects) !== key) this.#takeBack(corrects, piece);
    if (source === 'reference') this.#dropUnfinished(sighting, piece);
    const before = piece.suggested.get(key);
    const newest = { ...before, ...sighting, steady: sighting.steady || before?.steady === true };
    piece.suggested.set(key, newest);
    if (isSame(liveRef(), ref)) return;
    if ((await this.#heardAgain(newest)) || before) return;

    const words = await translation.lookUp(ref).catch((error) => {
      // The next text of the piece tries again.
      piece.suggested.delete(key);
      throw error;
    });
    // Meanwhile it may have been heard better or otherwise, and something else may have been shown.
    const now = piece.suggested.get(key);
    if (!now || !listening() || decisions.paused || isSame(liveRef(), ref) || (await this.#heardAgain(now))) return;
    const { underVersion, ...passage } = words;
    const suggestion = this.#suggestion(now, passage);
    now.suggestionId = suggestion.id;
    const listed = { suggestion, spoken: now.spoken, steady: now.steady, chosen: false, underVersion };
    list.add(listed);
    this.#tell(listed);
    await this.#decide(listed, { again: false });
  }

  #suggestion({ finding, spoken }: Sighting, passage: Omit<Passage, 'underVersion'>): VerseSuggestion {
    const { ref, source, confidence, heard, by = 'rules', ambiguous } = finding;
    const found = { source, ref, confidence, heard, by, ...(ambiguous && { ambiguous }) };
    return { kind: 'verse', id: randomUUID(), heardAt: spoken.heardAt, at: this.#needs.clock.now(), ...found, ...passage };
  }

  #tell({ suggestion, steady }: Listed<VerseSuggestion>): void {
    const { log, onVerse } = this.#needs;
    const { reference, source, confidence, at, heardAt, ambiguous } = suggestion;
    const remarks = `${steady ? '' : ', not yet steady'}${ambiguous ? ', words fit another passage too' : ''}`;
    log.info(`Suggested ${reference} (${source}, ${Math.round(confidence * 100)} %, after ${at - heardAt} ms${remarks})`);
    onVerse?.(suggestion);
  }

  /** True when it stands on the bar already. It is decided again only when it is surer than before. */
  async #heardAgain({ finding, steady, spoken }: Sighting): Promise<boolean> {
    const listed = this.#needs.list.repeated(refKey(finding.ref));
    if (!listed || !isVerse(listed)) return false;
    const { ambiguous, ...verse } = listed.suggestion;
    const { source, heard } = finding;
    // Who names what he has quoted leaves no doubt which verse he means.
    const isNamed = source === 'reference' && verse.source !== source;
    const isSurer = isNamed || finding.confidence > verse.confidence || (steady && !listed.steady);
    const confidence = Math.max(verse.confidence, finding.confidence);
    listed.suggestion = { ...verse, ...(isNamed ? { source } : ambiguous && { ambiguous }), confidence, heard };
    listed.steady ||= steady;
    listed.spoken = spoken;
    if (isSurer) await this.#decide(listed, { again: true });
    return true;
  }

  async #decide(listed: Listed, { again }: { again: boolean }): Promise<void> {
    const { decisions, history } = this.#needs;
    // What could not be shown still stands on the bar.
    const decision = await this.#caught(decisions.decide(listed));
    if (decision || !again) history.record(listed.suggestion, decision ?? { outcome: 'suggested' });
    const key = suggestionKey(listed.suggestion);
    if (decision?.blocked === 'stale') this.#late = key;
    else if (this.#late === key) this.#late = null;
  }

  /** The preacher was still saying it: a chapter first, then the chapter with its verse. */
  #dropUnfinished({ finding, beside }: Sighting, piece: Piece): void {
    for (const [key, { finding: earlier, suggestionId }] of piece.suggested) {
      if (earlier.source !== 'reference' || earlier.ref.start.book !== finding.ref.start.book || beside.has(key)) continue;
      piece.suggested.delete(key);
      this.#needs.list.remove(({ suggestion }) => suggestion.id === suggestionId);
    }
  }

  /** The preacher has corrected himself. What is live stays so. */
  #takeBack(ref: PassageRef, piece: Piece): void {
    const { list, history, decisions, log } = this.#needs;
    const key = refKey(ref);
    piece.suggested.delete(key);
    const gone = list.remove(({ suggestion }) => suggestionKey(suggestion) === key && list.isRecent(suggestion));
    history.takeBack(new Set(gone.map(({ suggestion }) => suggestion.id)));
    decisions.letGo(key);
    for (const { suggestion } of gone.filter(isVerse)) log.info(`${suggestion.reference} was taken back by the preacher`);
  }

  /** One verse that cannot be had does not keep the others of the sentence back. */
  async #caught<Result>(work: Promise<Result>): Promise<Result | null> {
    try {
      return await work;
    } catch (error) {
      this.#needs.log.warn(`Verse detection failed: ${reasonOf(error)}`);
      return null;
    }
  }
}

type Passage = Awaited<ReturnType<PreacherTranslation['lookUp']>>;

const isSame = (shown: PassageRef | null, ref: PassageRef): boolean => shown !== null && refKey(shown) === refKey(ref);

/** With the blank that parts them from the next sentence. */
function lastWords(sentence: string): string {
  const words = sentence.split(' ').slice(-CONTEXT_WORDS).join(' ');
  return words && `${words} `;
}

/** It is what was heard last, or only words follow that announce more of it: a chapter may still get its verse. */
const mayBeUnfinished = (text: string, { heard }: Finding): boolean => withoutOpenEnd(text).endsWith(withoutOpenEnd(heard));

const withoutOpenEnd = (text: string): string => text.replace(/(?:[\s\p{P}]|\b(?:chapter|verses?|and|to|through|from|v)\b)+$/iu, '');

/** In a piece that is still being said. */
function isSteady({ counts }: Piece, { ref, end }: Finding, text: string): boolean {
  const key = refKey(ref);
  const count = (counts.get(key) ?? 0) + 1;
  counts.set(key, count);
  const after = text
    .slice(end)
    .split(' ')
    .filter((word) => /[\p{L}\p{N}]/u.test(word));
  return count >= STABLE_SIGHTINGS && after.length >= STABLE_WORDS_AFTER;
}
