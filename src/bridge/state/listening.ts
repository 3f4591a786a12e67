import type { AiStatus } from '../../shared/listening/status.ts';
import type { Suggestion } from '../../shared/listening/suggestions.ts';

export interface ListeningState {
  ai: AiStatus;
  /** The newest first. */
  suggestions: Suggestion[];
}
