import type { Suggestion } from '../../shared/listening/suggestions.ts';

export interface ListeningState {
  /** The newest first. */
  suggestions: Suggestion[];
}
