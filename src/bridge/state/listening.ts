import type { Detection } from '../../shared/listening/detections.ts';
import type { Suggestion } from '../../shared/listening/suggestions.ts';

export interface ListeningState {
  ai: {
    /** The verses that were heard lately, the newest first. */
    detections: Detection[];
  };
  /** The newest first. */
  suggestions: Suggestion[];
}
