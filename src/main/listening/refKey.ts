/*
 * Makes string keys by which suggestions count as the same, whatever their ids, times or
 * confidence. The prefixes keep a song and a quotation with equal ids apart.
 */
import type { Suggestion } from '../../shared/listening/suggestions.ts';
import type { PassageRef } from '../../shared/scripture/passages.ts';

/** The same for the same passage: "JHN.3.16-3.17". */
export const refKey = ({ start, end }: PassageRef): string => `${start.book}.${start.chapter}.${start.verse}-${end.chapter}.${end.verse}`;

export const songKey = (id: string): string => `song:${id}`;
export const quoteKey = (id: string): string => `quote:${id}`;

/** The same for whatever would show the same. */
export function suggestionKey(suggestion: Suggestion): string {
  switch (suggestion.kind) {
    case 'verse':
      return refKey(suggestion.ref);
    case 'song':
      return songKey(suggestion.songId);
    case 'quote':
      return quoteKey(suggestion.quoteId);
    case 'keypoint':
      // Capitals do not count: "Hope in Trouble" and "Hope in trouble" both give "point:hope in
      // trouble".
      return `point:${suggestion.title.toLowerCase()}`;
  }
}
