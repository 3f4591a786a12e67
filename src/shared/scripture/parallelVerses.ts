import type { Verse } from './bibles.ts';
import { type VersePoint, verseOrder } from './passages.ts';

export interface ParallelVerse {
  ref: VersePoint;
  /** In each translation; null in one that does not have the verse. */
  texts: (string | null)[];
}

/** In the order of the Bible, also where each translation has verses that the other one leaves out. */
export function parallelVerses(translations: readonly (readonly Verse[])[]): ParallelVerse[] {
  const found = new Map<number, ParallelVerse>();
  for (const [side, verses] of translations.entries()) {
    for (const { ref, text } of verses) {
      const place = verseOrder(ref);
      const verse = found.get(place) ?? { ref, texts: translations.map(() => null) };
      verse.texts[side] = text;
      found.set(place, verse);
    }
  }
  return [...found].sort(([a], [b]) => a - b).map(([, verse]) => verse);
}
