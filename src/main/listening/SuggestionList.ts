import type { Suggestion } from '../../shared/listening/suggestions.ts';
import type { Clock } from '../base/clock.ts';
import { suggestionKey } from './refKey.ts';

const MAX_SUGGESTIONS = 30;
/** For so long, the same thing heard again is the same suggestion. */
export const REPEAT_MS = 90_000;

/** When and where something was said. */
export interface Spoken {
  /** When the words ended, in ms since 1970. */
  heardAt: number;
  /** The piece of speech in which they were found, and where they end in its text. */
  pieceId: string;
  end: number;
}

/** A suggestion with what only the engine needs to know of it. */
export interface Listed<S extends Suggestion = Suggestion> {
  /** Replaced when it changes. */
  suggestion: S;
  /** Where it was heard last. */
  spoken: Spoken;
  /** It will not be heard otherwise any more. */
  steady: boolean;
  /** The operator has chosen its translation. */
  chosen: boolean;
  /** It was made while a version was in force that the preacher had named. */
  underVersion: boolean;
}

export interface SuggestionListNeeds {
  clock: Clock;
  /** After each change of the list. */
  onChange(): void;
}

/** What stands on the bar, the newest first. */
export class SuggestionList {
  readonly #needs: SuggestionListNeeds;
  #listed: Listed[] = [];
  readonly #leftAt = new Map<string, number>();

  constructor(needs: SuggestionListNeeds) {
    this.#needs = needs;
  }

  all(): readonly Listed[] {
    return this.#listed;
  }

  add(listed: Listed): void {
    const all = [listed, ...this.#listed];
    this.#listed = all.slice(0, MAX_SUGGESTIONS);
    for (const { suggestion } of all.slice(MAX_SUGGESTIONS)) this.settle(suggestionKey(suggestion));
    this.#needs.onChange();
  }

  get(id: string): Listed | undefined {
    return this.#listed.find(({ suggestion }) => suggestion.id === id);
  }

  /** What was suggested lately and would show the same. */
  repeated(key: string): Listed | undefined {
    return this.#listed.find(({ suggestion }) => suggestionKey(suggestion) === key && this.isRecent(suggestion));
  }

  isRecent({ at }: Suggestion): boolean {
    return this.#needs.clock.now() - at < REPEAT_MS;
  }

  /** Answers those that were there. */
  remove(isGone: (listed: Listed) => boolean): Listed[] {
    const gone = this.#listed.filter(isGone);
    if (gone.length === 0) return gone;
    this.#listed = this.#listed.filter((listed) => !gone.includes(listed));
    for (const { suggestion } of gone) this.settle(suggestionKey(suggestion));
    this.#needs.onChange();
    return gone;
  }

  /** What was said until now is no reason to suggest it. */
  settle(key: string): void {
    this.#leftAt.set(key, this.#needs.clock.now());
  }

  /** When it was last on the bar, or settled without; in ms since 1970. */
  leftAt(key: string): number {
    return this.#leftAt.get(key) ?? 0;
  }
}
