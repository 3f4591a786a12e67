import type { PassageRef } from '../scripture/passages.ts';

/** What became of a verse that was heard; `held` and `review` wait for the operator, `superseded` was heard better since. */
export type DetectionOutcome = 'suggested' | 'live' | 'held' | 'preview' | 'taken' | 'dismissed' | 'review' | 'superseded';

/** Something that the preacher said, as it was understood. Times are in ms since 1970. */
export interface Detection {
  id: string;
  /** The passage in words. */
  reference: string;
  /** Null for what is no passage. */
  ref: PassageRef | null;
  /** The abbreviation of the one in which it was looked up. */
  translation: string | null;
  outcome: DetectionOutcome;
  /** When it was said; null when that is not known. */
  heardAt: number | null;
  /** When it was found. */
  at: number;
}
