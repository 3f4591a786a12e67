/*
 * Stands in for a source of licensed Bibles whose answers the test controls. Each request for a
 * passage leaves a callback in `asked`, and `arrive` settles all that wait.
 */
import type { LicensedBibles } from '../src/main/scripture/BibleService.ts';
import { cleanItem } from '../src/shared/library/cleanItem.ts';
import type { Passage } from '../src/shared/scripture/bibles.ts';

/** Verses from John 3:16 on that come over the network when the test lets them; without words, the network is gone. */
export function slowPassage() {
  const verse = (index: number) => ({ book: 'JHN', chapter: 3, verse: 16 + index });
  const asked: ((texts: string[]) => void)[] = [];
  const source: LicensedBibles = {
    translations: () => new Map(),
    list: async () => {},
    passage: (translation) =>
      new Promise<Passage>((found, failed) => {
        asked.push((texts) => {
          // Verses are numbered by position: the second text becomes John 3:17.
          const verses = texts.map((text, index) => ({ ref: verse(index), text }));
          if (verses.length > 0) found({ translation, reference: 'John 3:16', verses });
          else failed(new Error('No connection'));
        });
      }),
    shown: async () => {},
    reported: async () => {},
  };
  const arrive = async (...texts: string[]) => {
    // The list is emptied before the answers go out, so a later request waits for the next
    // `arrive`.
    for (const answer of asked.splice(0)) answer(texts);
    // Lets the promise callbacks run before the test goes on.
    await new Promise(setImmediate);
  };
  const passage = { start: verse(0), end: verse(1) };
  return { item: cleanItem({ type: 'scripture', translation: 'api:niv', passage }), source, arrive };
}
