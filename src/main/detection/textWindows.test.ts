/*
 * Checks how a text is cut into the stretches that are compared with verses: whole when it is
 * short, otherwise runs of neighbouring clauses within a word limit.
 */
import { expect, test } from 'vitest';
import { textWindows } from './textWindows.ts';

const words = (count: number, word = 'so') => Array(count).fill(word).join(' ');
const texts = (text: string) => textWindows(text).map((window) => window.text);

test('a sentence is compared as a whole, a long one by clauses that follow each other', () => {
  expect(textWindows(`  ${words(30)} `)).toEqual([{ text: words(30), start: 2, end: 91 }]);
  expect(texts(`... ${words(20, 'a')}, ${words(4, 'b')}; ${words(9, 'c')}.`)).toEqual([
    `${words(20, 'a')},`,
    `${words(20, 'a')}, ${words(4, 'b')};`,
    `${words(4, 'b')}; ${words(9, 'c')}.`,
    `${words(9, 'c')}.`,
  ]);
});

test('of very long texts the latest clauses count, and a clause that never ends is one', () => {
  // No mark splits these 33 words, and a first clause is kept even beyond the limit of 32.
  expect(texts(words(33))).toEqual([words(33)]);
  const long = Array.from({ length: 60 }, (_, clause) => `${clause} ${words(9)}.`).join(' ');
  expect(texts(long)).toHaveLength(40);
  expect(texts(long).at(-1)).toBe(`59 ${words(9)}.`);
  expect(texts('  ')).toEqual([]);
});
