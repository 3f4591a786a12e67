import { type BibleBook, bookOf, defaultVerseCount, findBook, findOwnBook, type OwnNames } from './books.ts';
import type { PassageRef, VerseCounter, VersePoint } from './passages.ts';

/** "1 john 3:16": the name in any script, then the numbers. */
const WITH_BOOK = /^(.*?)(\d[\d\s:.-]*)$/s;
/** "3", "3:16", "3 16", "3:16-18", "3:16-4:2", "3-4"; what the operator has only begun to type after it is left out. */
const NUMBERS = /^(\d+)(?:(?:\s*[:.]\s*|\s+)(\d+))?(?:\s*-\s*(\d+)(?:\s*[:.]\s*(\d+))?)?[\s:.-]*$/;
const NOTHING_TYPED = /^[\s:.-]*$/;

type Place = readonly [chapter: number, verse: number];

/**
 * Reads "John 3:16-18, 21; 4:2". Null when any part of the text is no reference: it is then looked for as words. What English does
 * not read is tried again with `ownNames`, those of the translation in which it is looked up: "Juan 3:16; Rom 8:28".
 */
export function parseReference(text: string, counter: VerseCounter = defaultVerseCount, ownNames: OwnNames = {}): PassageRef[] | null {
  return readPassages(text, counter, findBook) ?? readPassages(text, counter, (name) => findOwnBook(name, ownNames) ?? findBook(name));
}

function readPassages(text: string, counter: VerseCounter, bookNamed: (name: string) => BibleBook | null): PassageRef[] | null {
  const pieces = text
    .toLowerCase()
    .replace(/[\u2010-\u2015]/g, '-')
    .split(/([,;])/);
  const passages: PassageRef[] = [];
  let book: BibleBook | null = null;
  /** The chapter in which the verses before a comma stand. */
  let verseChapter: number | null = null;

  // Every other piece is the separator before the next one.
  for (let i = 0; i < pieces.length; i += 2) {
    const piece = (pieces[i] ?? '').trim();
    if (NOTHING_TYPED.test(piece)) {
      if (i > 0 && i === pieces.length - 1) break;
      return null;
    }
    const [, name, numbers = piece] = WITH_BOOK.exec(piece) ?? [];
    if (name) book = bookNamed(name);
    if (!book) return null;
    const read = toPassage(book, numbers, name || pieces[i - 1] === ';' ? null : verseChapter, counter);
    if (!read) return null;
    passages.push(read.passage);
    verseChapter = read.namesVerses ? read.passage.end.chapter : null;
  }
  return passages;
}

/** The numbers of one piece. With a `verseChapter`, numbers that stand alone are verses of that chapter. */
function toPassage(
  book: BibleBook,
  numbers: string,
  verseChapter: number | null,
  counter: VerseCounter,
): { passage: PassageRef; namesVerses: boolean } | null {
  const [, first, verse, last, lastVerse] = NUMBERS.exec(numbers) ?? [];
  if (!first || (lastVerse && !verse)) return null;
  const [from, to] = [Number(first), Number(last ?? first)];
  const onlyChapter = verseChapter ?? (book.chapters === 1 ? 1 : null);

  let passage: PassageRef | null;
  if (verse) passage = range(book, [from, Number(verse)], lastVerse ? [to, Number(lastVerse)] : [from, Number(last ?? verse)], counter);
  else if (onlyChapter) passage = range(book, [onlyChapter, from], [onlyChapter, to], counter);
  else passage = range(book, [from, 1], [to, Number.POSITIVE_INFINITY], counter);
  return passage && { passage, namesVerses: Boolean(verse || onlyChapter) };
}

/** Null when it does not begin in the book or ends before it begins. A last verse beyond its chapter means the chapter's last. */
export function range(book: BibleBook, [chapter, verse]: Place, [endChapter, endVerse]: Place, counter: VerseCounter): PassageRef | null {
  const count = counter(book.code, chapter);
  const endCount = counter(book.code, endChapter);
  if (!count || !endCount || verse < 1 || verse > count || endVerse < 1) return null;
  if (endChapter < chapter || (endChapter === chapter && endVerse < verse)) return null;
  return {
    start: { book: book.code, chapter, verse },
    end: { book: book.code, chapter: endChapter, verse: Math.min(endVerse, endCount) },
  };
}

/** As slides, lists and footers show it: "John 3:16–18", "Psalms 23–24", "Jude 3". `names` are a translation's own, by book code. */
export function formatReference({ start, end }: PassageRef, counter: VerseCounter = defaultVerseCount, names: OwnNames = {}): string {
  const [book, endBook] = [bookOf(start.book), bookOf(end.book)];
  const name = names[book.code] ?? book.name;
  const singular = ({ code, name }: BibleBook) => names[code] ?? (code === 'PSA' ? 'Psalm' : name);
  if (book !== endBook) return `${singular(book)} ${point(book, start)}–${singular(endBook)} ${point(endBook, end)}`;

  const whole = start.verse === 1 && end.verse >= (counter(end.book, end.chapter) ?? Number.POSITIVE_INFINITY);
  if (start.chapter !== end.chapter) {
    if (whole) return `${name} ${start.chapter}–${end.chapter}`;
    return `${name} ${start.chapter}:${start.verse}–${end.chapter}:${end.verse}`;
  }
  if (whole) return book.chapters === 1 ? singular(book) : `${singular(book)} ${start.chapter}`;
  const verses = start.verse === end.verse ? '' : `–${end.verse}`;
  return `${singular(book)} ${point(book, start)}${verses}`;
}

/** The same with the verses of whole chapters, too: "John 3:1–36". */
export function formatVerses({ start, end }: PassageRef): string {
  const first = formatReference({ start, end: start });
  if (end.chapter !== start.chapter) return `${first}–${end.chapter}:${end.verse}`;
  return end.verse === start.verse ? first : `${first}–${end.verse}`;
}

const point = ({ chapters }: BibleBook, { chapter, verse }: VersePoint) => (chapters === 1 ? `${verse}` : `${chapter}:${verse}`);
