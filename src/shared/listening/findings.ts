import type { PassageRef, VersePoint } from '../scripture/passages.ts';
import type { FoundBy, VerseSource } from './suggestions.ts';

/** A verse that was found in what the preacher said. */
export interface Finding {
  source: VerseSource;
  ref: PassageRef;
  /** From 0 to 1. */
  confidence: number;
  /** The words that gave it, and where they end in the text. */
  heard: string;
  end: number;
  /** Counted from an earlier one: "the next verse". */
  relative?: true;
  /** The passage that the preacher takes back with it. */
  corrects?: PassageRef;
  /** The preacher has begun to correct himself, and nothing has followed yet. */
  unsettled?: true;
  /** The words fit another passage nearly as well. */
  ambiguous?: true;
  /** It is not suggested before it is settled which verse was meant. */
  doubtful?: true;
  by?: FoundBy;
}

/** What was said before the text. */
export interface SpokenBefore {
  /** The verse that was named last. */
  last: VersePoint | null;
  /** The sentence before ended with a reference that was being taken back. */
  correcting: boolean;
  /** References that end up to here belong to the sentence before. */
  from?: number;
}
