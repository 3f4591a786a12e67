import type { PassageRef } from '../scripture/passages.ts';
import type { Suggestion, VerseSource } from './suggestions.ts';

/** What became of something that was heard; `held` and `review` wait for the operator, `superseded` was heard better since. */
export type DetectionOutcome = 'suggested' | 'live' | 'held' | 'preview' | 'taken' | 'dismissed' | 'review' | 'superseded';

/** Why Auto mode left it to the operator. */
export type BlockedReason = 'unsure' | 'quote' | 'unsettled' | 'stale' | 'superseded' | 'held';

/** Something that was heard, as it was understood. */
export interface Detection {
  /** In ms since 1970. */
  at: number;
  /** The passage in words, or the title of what was heard. */
  reference: string;
  source: VerseSource | 'sung' | 'saved' | 'point';
  /** From 0 to 1. */
  confidence: number;
  outcome: DetectionOutcome;
  blocked?: BlockedReason;
}

/** A verse that the preacher named, quoted or paraphrased. Times are in ms since 1970. */
export interface VerseDetection extends Detection {
  /** That of its suggestion. */
  id: string;
  ref: PassageRef;
  /** The translation in which it was looked up, as it is shown to people. */
  translation: string;
  translationId: string;
  /** When it was said. */
  heardAt: number;
  detectedAt: number;
  /** When it first went live by itself. */
  projectedAt?: number;
}

/** What it is called, and how it was known. */
export function detectionOf(suggestion: Suggestion): Pick<Detection, 'reference' | 'source'> {
  switch (suggestion.kind) {
    case 'verse':
      return { reference: suggestion.reference, source: suggestion.source };
    case 'song':
      return { reference: suggestion.title, source: 'sung' };
    case 'quote':
      return { reference: suggestion.attribution || suggestion.text.slice(0, 40), source: 'saved' };
    case 'keypoint':
      return { reference: suggestion.title, source: 'point' };
  }
}
