import { expect, test } from 'vitest';
import { defaultVerseCount } from './books.ts';
import { cleanPassage, eachVerse, type PassageRef, type VersePoint } from './passages.ts';
import { formatReference, parseReference } from './references.ts';

/** "JHN 3:16-4:2" is exact where a reference for people leaves things out. */
const exact = ({ start, end }: PassageRef) => `${start.book} ${start.chapter}:${start.verse}-${end.chapter}:${end.verse}`;
const passage = (start: VersePoint, end = start): PassageRef => ({ start, end });

test.each([
  ['John 3:16', 'JHN 3:16-3:16'],
  ['john 3.16', 'JHN 3:16-3:16'],
  ['JOHN 3 16', 'JHN 3:16-3:16'],
  [' Jn. 3 : 16 , ', 'JHN 3:16-3:16'],
  ['John 3:16-', 'JHN 3:16-3:16'],
  ['John 3:', 'JHN 3:1-3:36'],
  ['John 3:16–18', 'JHN 3:16-3:18'],
  ['John 3:16-100', 'JHN 3:16-3:36'],
  ['John 3:16-4:2, 5', 'JHN 3:16-4:2', 'JHN 4:5-4:5'],
  ['Rom 8:28, 31', 'ROM 8:28-8:28', 'ROM 8:31-8:31'],
  ['Rom 8, 12', 'ROM 8:1-8:39', 'ROM 12:1-12:21'],
  ['Ps 23-24; 117', 'PSA 23:1-24:10', 'PSA 117:1-117:2'],
  ['John 3:16, 1 John 4:8', 'JHN 3:16-3:16', '1JN 4:8-4:8'],
  ['Jude 3-5; 1:7', 'JUD 1:3-1:5', 'JUD 1:7-1:7'],
])('typed "%s"', (typed, ...passages) => {
  expect(parseReference(typed)?.map(exact)).toEqual(passages);
});

test.each([
  '',
  'John',
  '3:16',
  ', John 3',
  'John 3,, 4',
  'Rom 8:28; 31',
  'John 3:0',
  'John 3:16-4:0',
  'John 22:1',
  'John 3:37',
  'John 3:18-16',
  'John 4-3',
  'John 3-4:2',
  'Jude 2:1',
  'for God so loved',
])('"%s" is looked for as words', (typed) => {
  expect(parseReference(typed)).toBeNull();
});

const SPANISH = { GEN: 'Génesis', EXO: 'Éxodo', JHN: 'Juan', ROM: 'Romanos', '1JN': '1 Juan', PHP: 'Filipenses', PHM: 'Filemón' };
const OTHERS = { JHN: 'Jọn', JON: 'Jona', '1CO': '1-е Коринфянам', GEN: '1. Mose', PSA: '诗篇' };

test.each([
  ['Juan 3:16', SPANISH, 'JHN 3:16-3:16'],
  ['genesis 1:1; ÉXODO 20', SPANISH, 'GEN 1:1-1:1', 'EXO 20:1-20:26'],
  ['1 juan 4:8, 10', SPANISH, '1JN 4:8-4:8', '1JN 4:10-4:10'],
  ['Juan 3:16; Mt 5:3', SPANISH, 'JHN 3:16-3:16', 'MAT 5:3-5:3'],
  ['Filip 4:13', SPANISH, 'PHP 4:13-4:13'],
  ['Fil 1:3', SPANISH],
  ['Juan 22', SPANISH],
  ['Jon 3:5', OTHERS, 'JON 3:5-3:5'],
  ['Jọn 3:5', OTHERS, 'JHN 3:5-3:5'],
  ['1. Mose 2:7', OTHERS, 'GEN 2:7-2:7'],
  ['1-е коринфянам 13', OTHERS, '1CO 13:1-13:13'],
  ['诗篇 23:1', OTHERS, 'PSA 23:1-23:1'],
])('typed "%s" where the translation has names of its own', (typed, names, ...passages) => {
  expect(parseReference(typed, undefined, names)?.map(exact) ?? []).toEqual(passages);
});

test('a chapter that the translation lacks is looked for as words', () => {
  const newTestament = (book: string, chapter: number) => (book === 'JHN' ? defaultVerseCount(book, chapter) : null);
  expect(parseReference('John 3; Ps 23', newTestament)).toBeNull();
});

test.each([
  ['John 3:16', 'John 3:16'],
  ['John 3:16-18', 'John 3:16–18'],
  ['John 3:16-4:2', 'John 3:16–4:2'],
  ['John 3:1-4:54', 'John 3–4'],
  ['ps 23', 'Psalm 23'],
  ['ps 23:1-4', 'Psalm 23:1–4'],
  ['ps 23-24', 'Psalms 23–24'],
  ['jude 1-25', 'Jude'],
  ['jude 3', 'Jude 3'],
  ['jude 3-5', 'Jude 3–5'],
])('"%s" stands on the slide as "%s"', (typed, shown) => {
  expect(parseReference(typed)?.map((found) => formatReference(found))).toEqual([shown]);
});

test('a passage may run into the next book', () => {
  const over = passage({ book: 'GEN', chapter: 50, verse: 26 }, { book: 'EXO', chapter: 1, verse: 1 });
  expect(formatReference(over)).toBe('Genesis 50:26–Exodus 1:1');
  expect([...eachVerse(over)]).toEqual([over.start, over.end]);
  expect([...eachVerse({ ...over, end: { book: 'LEV', chapter: 1, verse: 99 } })]).toHaveLength(1 + 1213 + 17);
});

test('a translation names its books itself', () => {
  const names = { PSA: 'Orin Dafidi' };
  expect(formatReference(passage({ book: 'PSA', chapter: 23, verse: 1 }), undefined, names)).toBe('Orin Dafidi 23:1');
});

test('a passage from outside names a book and keeps to real numbers', () => {
  const given = { start: { book: ' jhn', chapter: 3, verse: -1 }, end: { book: 'JHN', chapter: 1e9 } };
  expect(exact(cleanPassage(given))).toBe('JHN 3:1-150:1');
  for (const bad of [null, { start: {}, end: {} }, { ...given, end: { book: "J'N" } }])
    expect(() => cleanPassage(bad)).toThrow('Unknown Bible book');
});
