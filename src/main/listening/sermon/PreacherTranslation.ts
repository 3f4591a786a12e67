import type { PreacherVersion } from '../../../shared/listening/status.ts';
import type { Suggestion, VerseSuggestion } from '../../../shared/listening/suggestions.ts';
import type { PassageRef } from '../../../shared/scripture/passages.ts';
import type { Log } from '../../base/log.ts';
import { reasonOf } from '../../base/reasonOf.ts';
import type { Decisions } from '../Decisions.ts';
import type { Listed, Spoken, SuggestionList } from '../SuggestionList.ts';
import type { NamedVersion } from './namedVersion.ts';

/** A verse that was named so long before its version still belongs to it. */
const SAME_BREATH_MS = 8000;

/** A passage in words: its text on one line, and its translation as people know it. */
export type PassageWords = Pick<VerseSuggestion, 'reference' | 'text' | 'translation' | 'translationId'>;

export interface PreacherTranslationNeeds {
  log: Pick<Log, 'info' | 'warn'>;
  list: SuggestionList;
  decisions: Decisions;
  /** In the church's translation, unless another one is asked for. */
  passage(ref: PassageRef, translationId?: string): Promise<PassageWords>;
  /** The id of this computer's translation for a version that the preacher named. */
  versionHere(version: NamedVersion): string | null;
}

interface InForce {
  version: PreacherVersion;
  /** Null when it is not here. */
  translationId: string | null;
}

/** The Bible version that the preacher named last: verses are suggested in it until he names another one. */
export class PreacherTranslation {
  readonly #needs: PreacherTranslationNeeds;
  #inForce: InForce | null = null;

  constructor(needs: PreacherTranslationNeeds) {
    this.#needs = needs;
  }

  get version(): PreacherVersion | null {
    return this.#inForce?.version ?? null;
  }

  /** Verses come in the church's translation again. */
  forget(): void {
    this.#inForce = null;
    for (const listed of this.#needs.list.all().filter(isVerse)) {
      const { wanted: _, ...suggestion } = listed.suggestion;
      listed.suggestion = suggestion;
    }
  }

  /** Takes a version that he names, and moves the verses of the same breath to it. */
  async take(named: NamedVersion, spoken: Pick<Spoken, 'heardAt' | 'pieceId'>): Promise<void> {
    const { versionHere, log } = this.#needs;
    if (named.abbreviation === this.#inForce?.version.abbreviation) return;
    const translationId = versionHere(named);
    const available = translationId !== null;
    this.#inForce = { version: { ...named, available }, translationId };
    log.info(`The preacher named the ${named.abbreviation}${available ? '' : ', which this computer does not have'}`);
    await this.#moveSameBreath(this.#inForce, spoken);
  }

  /** As it is to be suggested; also when he names another version before the passage is there. */
  async lookUp(ref: PassageRef): Promise<PassageWords & Pick<VerseSuggestion, 'wanted'> & { underVersion: boolean }> {
    for (;;) {
      const inForce = this.#inForce;
      const words = await this.#needs.passage(ref, inForce?.translationId ?? undefined);
      if (inForce !== this.#inForce) continue;
      const wanted = inForce && !inForce.version.available ? { wanted: inForce.version.abbreviation } : {};
      return { ...words, ...wanted, underVersion: inForce !== null };
    }
  }

  /** Fails when the passage cannot be had in that translation; the verse is then as it was. */
  async translate(listed: Listed<VerseSuggestion>, translationId: string, isWanted = () => true): Promise<void> {
    const isHere = listed.suggestion.translationId === translationId;
    const words = isHere ? {} : await this.#needs.passage(listed.suggestion.ref, translationId);
    if (!isWanted()) return;
    const { wanted: _, ...suggestion } = listed.suggestion;
    listed.suggestion = { ...suggestion, ...words };
  }

  async #moveSameBreath(inForce: InForce, { heardAt, pieceId }: Pick<Spoken, 'heardAt' | 'pieceId'>): Promise<void> {
    const { list, decisions, log } = this.#needs;
    const { version, translationId } = inForce;
    const isConcerned = ({ spoken, underVersion, chosen }: Listed) =>
      !chosen && (spoken.pieceId === pieceId || (!underVersion && heardAt - spoken.heardAt <= SAME_BREATH_MS));
    const concerned = list.all().filter(isVerse).filter(isConcerned);
    if (translationId === null) {
      for (const listed of concerned) listed.suggestion = { ...listed.suggestion, wanted: version.abbreviation };
      return;
    }
    const { autoLive } = decisions;
    const moves = concerned.map((listed) => this.translate(listed, translationId, () => !listed.chosen && this.#inForce === inForce));
    if (autoLive && isConcerned(autoLive)) moves.push(decisions.retranslate(autoLive, translationId));
    for (const move of await Promise.allSettled(moves)) {
      if (move.status === 'rejected') log.warn(`A verse stays in its translation: ${reasonOf(move.reason)}`);
    }
  }
}

export const isVerse = (listed: Listed<Suggestion>): listed is Listed<VerseSuggestion> => listed.suggestion.kind === 'verse';
