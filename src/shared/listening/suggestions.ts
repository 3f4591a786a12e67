import type { PassageRef } from '../scripture/passages.ts';

/** What found it; `embeddings` compare the meaning of the words with that of every verse. */
export type FoundBy = 'rules' | 'embeddings' | 'claude';

/** Said by book, chapter and verse, or known by its words. */
export type VerseSource = 'reference' | 'quote' | 'paraphrase';

/** Times are in ms since 1970. */
interface Heard {
  id: string;
  /** From 0 to 1. */
  confidence: number;
  /** The words in which it was found. */
  heard: string;
  /** When those words ended. */
  heardAt: number;
  /** When it was suggested. */
  at: number;
  by: FoundBy;
}

export interface VerseSuggestion extends Heard {
  kind: 'verse';
  source: VerseSource;
  ref: PassageRef;
  /** The passage in words, and its text. */
  reference: string;
  text: string;
  /** The translation as it is shown to people. */
  translation: string;
  translationId: string;
  /** The version that the preacher named and this computer lacks. */
  wanted?: string;
  /** The words fit another passage too. */
  ambiguous?: true;
}

export interface SongSuggestion extends Heard {
  kind: 'song';
  songId: string;
  title: string;
  /** The slide that is sung, from 0. */
  index: number;
  /** The first of the lines that were recognised. */
  line: string;
}

export interface QuoteSuggestion extends Heard {
  kind: 'quote';
  quoteId: string;
  text: string;
  /** May be empty. */
  attribution: string;
  heading: string | null;
}

export interface KeyPointSuggestion extends Heard {
  kind: 'keypoint';
  /** For the lower third. */
  title: string;
}

/** What was heard and could be shown. */
export type Suggestion = VerseSuggestion | SongSuggestion | QuoteSuggestion | KeyPointSuggestion;
