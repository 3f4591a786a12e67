import type { Finding, SpokenBefore } from '../../shared/listening/findings.ts';
import type { VersePoint } from '../../shared/scripture/passages.ts';

export interface SpeechText extends SpokenBefore {
  /** It will not change any more: its words may be compared with those of every verse. */
  final: boolean;
}

/** A verse whose words are like those that were looked for. */
export interface MatcherHit {
  ref: VersePoint;
  /** That of the words' meaning and a share of the words themselves. */
  score: number;
  /** The one whose words are nearest. */
  translation: string;
  /** From 0 to 1, as is `lexical`. */
  similarity: number;
  lexical: number;
}

/** Finds verses in what the preacher says. */
export interface VerseFinder {
  /** Why verses that are only quoted are not found, for the operator. */
  readonly error: string | null;
  /** By their names in any text, by their words in a final one. */
  detect(text: string, heard: SpeechText): Promise<Finding[]>;
  /** The verses nearest to some words, the best first. */
  search(text: string, count: number): Promise<MatcherHit[]>;
}
