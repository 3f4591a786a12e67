/*
 * Runs pieces of transcribed speech through `findSpokenReferences` and compares what comes out, in
 * order, with short strings. The tables go from text that stands alone, to references taken back
 * within it, to text that leans on a verse from earlier speech. The last tests cover state handed
 * over between calls: a correction still open, and an offset up to which the text was read before.
 */
import { expect, test } from 'vitest';
import { formatReference, parseReference } from '../../shared/scripture/references.ts';
import { findSpokenReferences, type SpokenContext } from './findSpokenReferences.ts';

/**
 * One string for a reference: passage, confidence, then the flags that are set, since
 * `filter(Boolean)` drops the rest. Without a context, nothing was said before.
 */
const heard = (text: string, context: Partial<SpokenContext> = {}) =>
  findSpokenReferences(text, { last: null, correcting: false, ...context }).map((found) =>
    [
      formatReference(found.ref),
      found.confidence,
      found.relative && 'relative',
      found.corrects && `for ${formatReference(found.corrects)}`,
      found.unsettled && 'unsettled',
    ]
      .filter(Boolean)
      .join(', '),
  );
/**
 * Earlier speech that came to this verse. Only the start of the first passage counts.
 */
const at = (reference: string): Partial<SpokenContext> => ({ last: parseReference(reference)?.[0]?.start ?? null });

// The text, then what is expected of it; a row with the text alone expects nothing. "Zechaniah" is
// one letter from both Zechariah and Zephaniah, and such a tie gives no book. In "I John 3:16" the
// "I" is passed over, so the book is John and not 1 John.
test.each([
  // As people say numbers.
  ['Acts two thirty-eight', 'Acts 2:38, 0.95'],
  ['Acts chapter two verse thirty-eight.', 'Acts 2:38, 0.97'],
  ['John 3.16', 'John 3:16, 0.98'],
  ['John 3-16', 'John 3:16, 0.88'],
  ['John 3, 16', 'John 3:16, 0.85'],
  ['John 316', 'John 3:16, 0.88'],
  ['John 112', 'John 1:12, 0.75'],
  ['John for sixteen', 'John 4:16, 0.95'],
  ['John, for sixteen'],
  ['Psalm one hundred and nineteen', 'Psalm 119, 0.8'],
  ['Psalm one nineteen', 'Psalm 119, 0.8'],
  ['Psalm 1 19'],
  ['Jude 24', 'Jude 24, 0.95'],
  ['Jude 24. Now unto him', 'Jude 24, 0.95'],
  ['Jude 1 24', 'Jude 24, 0.95'],
  ['Jude verse 24', 'Jude 24, 0.97'],
  ['Jude 1:24', 'Jude 24, 0.98'],
  // Ranges.
  ['John 3:16 to 18', 'John 3:16–18, 0.98'],
  ['John 3:16 and 17', 'John 3:16–17, 0.98'],
  ['John 3:16 and 18', 'John 3:16, 0.98'],
  ['John 3:16 to 4:2', 'John 3:16–4:2, 0.98'],
  ['John 3:16 and 4:2', 'John 3:16, 0.98'],
  ['John 3 to 5'],
  ['Read John 3 to 5.', 'John 3–5, 0.8'],
  ['Psalm 23 to 25', 'Psalms 23–25, 0.8'],
  // Names, and what is heard for them.
  ['First Corinthians 13', '1 Corinthians 13, 0.8'],
  ['1st Corinthians 13', '1 Corinthians 13, 0.8'],
  ['I Corinthians 13', '1 Corinthians 13, 0.8'],
  ['one Corinthians 13', '1 Corinthians 13, 0.8'],
  ['I John 3:16', 'John 3:16, 0.98'],
  ['Corinthians 13'],
  ['Corinthians 13:4', '1 Corinthians 13:4, 0.7'],
  ['Corinthians 13:14', '2 Corinthians 13:14, 0.7'],
  ['Phillipians 4:13', 'Philippians 4:13, 0.98'],
  ['Galatiens 5 22', 'Galatians 5:22, 0.95'],
  ['Zechaniah 3'],
  ['Song of Solomon 2:4', 'Song of Solomon 2:4, 0.98'],
  ['song 2:4'],
  // Several books, one after the other.
  ['Romans 8, 1 John 4:8', 'Romans 8, 0.8', '1 John 4:8, 0.98'],
  ['John 1:1 and 2 Peter 1:3', 'John 1:1, 0.98', '2 Peter 1:3, 0.98'],
  ['In Acts 2 Peter stood up', 'Acts 2, 0.8'],
  // What only sounds like a reference.
  ['John 3 times'],
  ['John 3:16 times', 'John 3:16, 0.98'],
  ['John 3 was'],
  ['read John 3', 'John 3, 0.8'],
  ['John chapter 3', 'John 3, 0.85'],
  ['the acts 2 38'],
  ['the Acts 2 38', 'Acts 2:38, 0.95'],
  ['the acts 2:38', 'Acts 2:38, 0.98'],
  ['Amen. acts 2 38', 'Acts 2:38, 0.95'],
  ['we love romance 8 28'],
  ['romance 8 28', 'Romans 8:28, 0.95'],
  ['Numbers 5%'],
  // Read on from the reference before.
  ['Turn to John 3. Verse 16 says', 'John 3, 0.8', 'John 3:16, 0.9, relative'],
  ['Romans 8:28 and chapter 12 verse 1', 'Romans 8:28, 0.98', 'Romans 12:1, 0.85, relative'],
  ['Romans 8:28 and chapter 12', 'Romans 8:28, 0.98'],
])('"%s"', (text, ...references) => {
  expect(heard(text)).toEqual(references);
});

// A correction removes the reference it replaces, so one string is left. A corrected verse has its
// confidence raised if it is low, while a chapter gets at most 0.8. When the cue ends the text,
// the old reference stays as unsettled; in "sorry, 1 John" more words follow but give no passage,
// so it stays without that flag.
test.each([
  ['John 3:16, sorry, 17', 'John 3:17, 0.95, for John 3:16'],
  ['John 3:16, sorry', 'John 3:16, 0.98, unsettled'],
  ['John 3:16 oops', 'John 3:16, 0.98, unsettled'],
  ['John 3:16, oops, 17', 'John 3:17, 0.95, for John 3:16'],
  ['John 3:16. No, 17', 'John 3:17, 0.95, for John 3:16'],
  ['John 3:16. No, 17 people came', 'John 3:16, 0.98'],
  ['John 3:16, no, 17 18', 'John 17:18, 0.95, for John 3:16'],
  ['John 3:16, I mean, verse 17', 'John 3:17, 0.95, relative, for John 3:16'],
  ['John 3:16. Actually, I mean Romans 8:28', 'Romans 8:28, 0.98, for John 3:16'],
  ['Read John 3, sorry, 4', 'John 4, 0.8, for John 3'],
  ['John 3:16, sorry, 1 John 4:8', '1 John 4:8, 0.98, for John 3:16'],
  ['John 3:16, sorry, 1 John', 'John 3:16, 0.98'],
])('taken back: "%s"', (text, ...references) => {
  expect(heard(text)).toEqual(references);
});

// The text, the verse that came before, then what is expected. Steps cross chapters, from John
// 3:36 to 4:1, but nothing follows Revelation 22:21. A word about singing turns relative
// references off, and "verse 3" right after a book's name is not counted from the last verse.
test.each([
  ['next verse', 'John 3:16', 'John 3:17, 0.85, relative'],
  ['next verse', 'John 3:36', 'John 4:1, 0.85, relative'],
  ['next verse', 'Revelation 22:21'],
  ['back one verse', 'John 3:16', 'John 3:15, 0.85, relative'],
  ['back a verse', 'John 3:1', 'John 2:25, 0.85, relative'],
  ["let's sing the next verse", 'John 3:16'],
  ['John verse 3', 'Romans 8:28'],
  ['Sorry, seventeen', 'John 3:16', 'John 3:17, 0.95, relative, for John 3:16'],
  ['Sorry, 2 Timothy 3:16', 'John 3:16', '2 Timothy 3:16, 0.98, for John 3:16'],
  ['oops, sixteen', 'John 3:15'],
  ['seventeen', 'John 3:16'],
])('"%s" after %s', (text, last, ...references) => {
  expect(heard(text, at(last))).toEqual(references);
});

test('a reference taken back at the end of a sentence is corrected by the next one', () => {
  // The cue was in the speech before, so a number alone is now enough; the same "seventeen" finds
  // nothing when `correcting` is false.
  const context = { ...at('John 3:16'), correcting: true };
  expect(heard('seventeen', context)).toEqual(['John 3:17, 0.95, relative, for John 3:16']);
  expect(heard('seventeen people', context)).toEqual([]);
});

test('words that were read before are not read again', () => {
  const text = 'Romans 8:28 says John 3:16 verse 17';
  // Romans 8:28 ends before the offset and is skipped, while verse 17 is counted from John 3:16,
  // which was found in this pass.
  expect(heard(text, { from: 'Romans 8:28 says'.length })).toEqual(['John 3:16, 0.98', 'John 3:17, 0.9, relative']);
  // A skipped reference does not become the last one either, so verse 29 has nothing to be counted
  // from unless the caller passes `last`.
  expect(heard('Romans 8:28, verse 29', { from: 'Romans 8:28'.length })).toEqual([]);
});

test('a reference knows the words that it was said in', () => {
  const text = 'Now turn to first Corinthians thirteen verse four, and listen';
  const [found] = findSpokenReferences(text, { last: null, correcting: false });
  // The ordinal belongs to the heard words; the comma after them does not. If nothing were found,
  // `slice` would return the whole text and the check would fail.
  expect(text.slice(found?.start, found?.end)).toBe('first Corinthians thirteen verse four');
});
