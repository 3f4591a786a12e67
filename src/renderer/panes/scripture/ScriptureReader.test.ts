/*
 * Runs the reader against a small Bible held in memory, without React or a server. Each test opens
 * a fresh reader, which begins at John 3 in KJV, then chooses rows by their index in the list and
 * checks the label or the reading. The cases cover stepping over chapter borders, passages across
 * books, a change of translation and answers that come too late.
 */
import { expect, test, vi } from 'vitest';
import type { Verse } from '../../../shared/scripture/bibles.ts';
import { chosenVerses } from './chosenVerses.ts';
import { rowsOf } from './reading.ts';
import { ScriptureReader } from './ScriptureReader.ts';

/** Verses of each chapter; KJV has one verse more than WEB, and both leave out the second chapter of John. */
const TEXTS: Record<string, Record<string, number>> = {
  KJV: { 'LUK 24': 3, 'JHN 1': 2, 'JHN 3': 3, 'JHN 4': 2, 'ACT 1': 2 },
  WEB: { 'LUK 24': 3, 'JHN 1': 2, 'JHN 3': 2, 'JHN 4': 2, 'ACT 1': 2 },
};
/**
 * The counts include chapters without text above, such as John 2 and Luke 1 to 23. The reader has
 * to pass over those.
 */
const BOOKS = [
  { code: 'LUK', name: 'Luke', testament: 'NT', chapters: 24 },
  { code: 'JHN', name: 'John', testament: 'NT', chapters: 4 },
  { code: 'ACT', name: 'Acts', testament: 'NT', chapters: 1 },
] as const;

async function open() {
  const reader = new ScriptureReader({
    books: async () => [...BOOKS],
    chapter: async (translation, book, chapter) => {
      const count = TEXTS[translation]?.[`${book} ${chapter}`] ?? 0;
      return Array.from(
        { length: count },
        (_, index): Verse => ({ ref: { book, chapter, verse: index + 1 }, text: `${translation} text` }),
      );
    },
  });
  await reader.readIn('KJV');
  const now = reader.useReading.getState;
  return {
    reader,
    now,
    label: () => chosenVerses(now(), 'KJV', null)?.label,
    // Counts rows through all chapters loaded so far, so an index means another verse once a
    // chapter has been put in front. A row that is not there leaves the choice as it was.
    choose(first: number, last = first) {
      const [anchor, end] = [rowsOf(now())[first], rowsOf(now())[last]];
      if (anchor && end) reader.choose({ anchor, end });
    },
  };
}

test('Next and Previous go on into the chapters beside, and stop where the Bible ends', async () => {
  const { reader, label, choose } = await open();
  const seen = async (by: 1 | -1, steps: number) => {
    for (let step = 0; step < steps; step++) await reader.step(by);
    return label();
  };
  choose(0);
  // From John 3:1 by way of 3:2 and 3:3.
  expect(await seen(1, 3)).toBe('John 4:1');
  // Three steps reach the last verse; the other six find nothing and change nothing.
  expect(await seen(1, 9)).toBe('Acts 1:2');
  // Acts 1:1, John 4:2, 4:1, 3:3, 3:2 and 3:1 take six steps. The seventh passes over the empty
  // John 2.
  expect(await seen(-1, 7)).toBe('John 1:2');
  expect(await seen(-1, 99)).toBe('Luke 24:1');
});

test('verses that run into the next book are no passage', async () => {
  const { reader, now, label, choose } = await open();
  await reader.open({ book: 'JHN', chapter: 4 });
  reader.readOn();
  // Reading on returns no promise, so the test waits for the rows: two of John 4 and two of Acts
  // 1.
  await vi.waitUntil(() => rowsOf(now()).length === 4);
  choose(0, 1);
  expect(label()).toBe('John 4:1–2');
  // John 4:2 to Acts 1:1.
  choose(1, 2);
  expect(label()).toBeUndefined();
});

test('chosen verses stay chosen in another translation, also far from where reading began', async () => {
  const { reader, now, label, choose } = await open();
  choose(2);
  await reader.step(1);
  // Rows 0 to 2 are John 3, so these are John 4:1 and 4:2, in a chapter that was added by reading
  // on.
  choose(3, 4);
  await reader.readIn('WEB');
  expect(label()).toBe('John 4:1–2');
  // The run has to point at the rows of the new text, not at those of the old one.
  expect(now()).toMatchObject({ place: { chapter: 4 }, run: { anchor: { text: 'WEB text' } } });

  await reader.readIn('KJV');
  await reader.open({ book: 'JHN', chapter: 3 });
  choose(2);
  await reader.readIn('WEB');
  // WEB has only two verses in John 3, so the third cannot stay chosen and is reported as lost.
  expect(now()).toMatchObject({ run: null, lost: { chapter: 3, verse: 3 } });
});

test('a verse that was heard is not chosen after the operator has gone elsewhere', async () => {
  const { reader, now, label } = await open();
  const acts = { book: 'ACT', chapter: 1, verse: 1 };
  await reader.openPassage({ start: { book: 'JHN', chapter: 4, verse: 2 }, end: acts });
  // The end lies in Acts, outside the chapter that was read, so the choice stops at the last verse
  // of John 4.
  expect(label()).toBe('John 4:2');

  // Deliberately not awaited: opening John 1 begins a new read while this one is under way, and
  // the text of Acts must then be dropped.
  const late = reader.openPassage({ start: acts, end: acts });
  await reader.open({ book: 'JHN', chapter: 1 });
  await late;
  expect(now()).toMatchObject({ run: null, chapters: [{ book: 'JHN', chapter: 1 }] });
});
