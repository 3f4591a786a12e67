import { type BibleBook, defaultVerseCount } from '../../shared/scripture/books.ts';
import { opensNumberedBook } from './spokenBooks.ts';
import { isMark, isTight, isWord, type Tokens } from './tokens.ts';

export const RANGE_WORDS = ['to', 'through', 'thru', 'till', 'until'];

/** How the numbers were said: "3:16", "3 verse 16", "3 16", "3-16", "316", "3, 16", or a chapter alone. */
export type NumberForm = 'colon' | 'verse-word' | 'spaced' | 'hyphen' | 'split' | 'comma' | 'chapter';

export interface NumberReading {
  chapter: number;
  /** Null for a whole chapter. */
  verse: number | null;
  /** Null when no range was said. */
  endChapter: number | null;
  endVerse: number | null;
  form: NumberForm;
  /** The word "chapter" was said. */
  chapterWord: boolean;
  /** Digits that ran together can be cut in more than one place. */
  ambiguous: boolean;
  /** The token after it. */
  next: number;
}

interface SaidNumber {
  value: number;
  /** Null when it was said in words. */
  digits: string | null;
  /** The token after it. */
  next: number;
}

/** Chapter, verse and range as they are said after the name of a book, from token `i` on. */
export function readNumbers(tokens: Tokens, i: number, book: BibleBook): NumberReading | null {
  let first = isMark(tokens[i], ',') ? i + 1 : i;
  const chapterWord = isWord(tokens[first], 'chapter', 'chapters');
  if (chapterWord) first++;

  const withVerse = (chapter: number, verse: SaidNumber, form: NumberForm): NumberReading => {
    const range = readRange(tokens, verse.next, verse.value);
    const endChapter = range ? (range.chapter ?? chapter) : null;
    const next = range?.next ?? verse.next;
    return { chapter, verse: verse.value, endChapter, endVerse: range?.verse ?? null, form, chapterWord, ambiguous: false, next };
  };

  const onlyVerses = book.chapters === 1 && !chapterWord;
  const named = onlyVerses ? namedVerse(tokens, first) : null;
  if (named) return withVerse(1, named, 'verse-word');

  const chapter = chapterAt(tokens, first, book) ?? (first === i ? misheardFour(tokens, i) : null);
  if (!chapter) return null;
  if (onlyVerses && !verseAfterMark(tokens, chapter.next) && !isWord(tokens[chapter.next], 'verse', 'verses')) {
    // "Jude 1 24" names the chapter all the same.
    const second = chapter.value === 1 ? numberAt(tokens, chapter.next) : null;
    return withVerse(1, second ?? chapter, 'spaced');
  }

  const verse = verseAfter(tokens, chapter.next, chapterWord);
  if (verse) return withVerse(chapter.value, verse, verse.form);

  if (chapter.digits && chapter.digits.length >= 3 && !defaultVerseCount(book.code, chapter.value)) {
    const splits = splitDigits(book, chapter.digits);
    const split = splits.find((cut) => cut.verse >= 10) ?? splits[0];
    return split ? { ...withVerse(split.chapter, { ...chapter, value: split.verse }, 'split'), ambiguous: splits.length > 1 } : null;
  }

  const last =
    isMark(tokens[chapter.next], '-') || isWord(tokens[chapter.next], ...RANGE_WORDS) ? numberAt(tokens, chapter.next + 1) : null;
  const end = last && last.value > chapter.value && !verseAfterMark(tokens, last.next) ? last : null;
  const whole = { chapter: chapter.value, verse: null, endChapter: end?.value ?? null, endVerse: null };
  return { ...whole, form: 'chapter', chapterWord, ambiguous: false, next: (end ?? chapter).next };
}

/** The end of a range that starts at the verse `from`: "to 18", "and 17", "through verse 18", "to 4:2". */
export function readRange(tokens: Tokens, j: number, from: number): { chapter: number | null; verse: number; next: number } | null {
  const joint = isMark(tokens[j], ',') ? j + 1 : j;
  const and = isWord(tokens[joint], 'and');
  if (!and && !isMark(tokens[joint], '-') && !isWord(tokens[joint], ...RANGE_WORDS)) return null;

  const last = numberAt(tokens, isWord(tokens[joint + 1], 'verse', 'verses') ? joint + 2 : joint + 1);
  if (!last) return null;
  const verse = verseAfterMark(tokens, last.next);
  if (verse) return and ? null : { chapter: last.value, verse: verse.value, next: verse.next };
  // "Verses 16 and 17" is a range, "16 and 20" are two places.
  const follows = and ? last.value === from + 1 : last.value > from;
  return follows ? { chapter: null, verse: last.value, next: last.next } : null;
}

/** Where digits that ran together can be cut: 316 is 3:16. */
function splitDigits(book: BibleBook, digits: string): { chapter: number; verse: number }[] {
  const splits: { chapter: number; verse: number }[] = [];
  for (let cut = 1; cut < digits.length; cut++) {
    const [chapter, verse] = [Number(digits.slice(0, cut)), Number(digits.slice(cut))];
    if (chapter > book.chapters) break;
    if (digits[cut] !== '0' && verse <= (defaultVerseCount(book.code, chapter) ?? 0)) splits.push({ chapter, verse });
  }
  return splits;
}

/** A number that can be a chapter or a verse. */
function numberAt(tokens: Tokens, i: number): SaidNumber | null {
  const token = tokens[i];
  return token?.kind === 'num' && !opensNumberedBook(tokens, i) ? { value: token.value, digits: token.digits, next: i + 1 } : null;
}

function chapterAt(tokens: Tokens, i: number, book: BibleBook): SaidNumber | null {
  const chapter = numberAt(tokens, i);
  const second = chapter && numberAt(tokens, i + 1);
  if (!second || chapter.digits || second.digits || chapter.value > 9 || second.value < 10 || second.value > 99) return chapter;
  // "Psalm one nineteen": Psalm 1 has no verse 19, but there is a Psalm 119.
  const hundreds = chapter.value * 100 + second.value;
  const isVerse = second.value <= (defaultVerseCount(book.code, chapter.value) ?? 0);
  return !isVerse && defaultVerseCount(book.code, hundreds) ? { ...second, value: hundreds } : chapter;
}

/** "John for sixteen" is John 4:16. */
const misheardFour = (tokens: Tokens, i: number): SaidNumber | null =>
  isWord(tokens[i], 'for') && numberAt(tokens, i + 1) ? { value: 4, digits: null, next: i + 1 } : null;

/** The verse that follows a chapter, and how it was joined to it. */
function verseAfter(tokens: Tokens, i: number, chapterWord: boolean): (SaidNumber & { form: NumberForm }) | null {
  const as = (form: NumberForm, verse: SaidNumber | null) => verse && { ...verse, form };
  const hyphen = !chapterWord && isMark(tokens[i], '-') && isInside(tokens, i);
  const comma = isMark(tokens[i], ',') ? i + 1 : i;
  return (
    as('colon', verseAfterMark(tokens, i)) ??
    as('hyphen', hyphen ? numberAt(tokens, i + 1) : null) ??
    as('verse-word', namedVerse(tokens, isWord(tokens[comma], 'and') ? comma + 1 : comma)) ??
    as('spaced', numberAt(tokens, i)) ??
    as('comma', chapterWord ? null : numberAt(tokens, comma))
  );
}

/** The 16 of "3:16" or "3.16"; the point that ends a sentence is no such mark. */
function verseAfterMark(tokens: Tokens, i: number): SaidNumber | null {
  const verse = tokens[i + 1];
  const marked = isMark(tokens[i], ':') || (isMark(tokens[i], '.') && isInside(tokens, i));
  return marked && verse?.kind === 'num' ? { value: verse.value, digits: verse.digits, next: i + 2 } : null;
}

const namedVerse = (tokens: Tokens, i: number): SaidNumber | null =>
  isWord(tokens[i], 'verse', 'verses') ? numberAt(tokens, i + 1) : null;

/** A mark that touches what stands before and after it. */
const isInside = (tokens: Tokens, i: number): boolean => isTight(tokens[i - 1], tokens[i]) && isTight(tokens[i], tokens[i + 1]);
