/*
 * Runs the caption helpers as plain functions: the first test feeds messages through
 * `mergeCaption` for a Spanish reader, the second tries language choice and letter size at their
 * edges.
 */
import { expect, test } from 'vitest';
import type { CaptionMessage, ReadingLanguage } from '../../shared/remote/remoteMessages.ts';
import { captionChoices, mergeCaption, pickCaptionLanguage, type ShownCaption, stepCaptionSize } from './captions.ts';

const heard = (id: string, text: string, final = false, language: ReadingLanguage = 'en'): CaptionMessage => ({
  type: 'caption',
  caption: { id, text, final, heardAt: 0, translations: {} },
  language,
  text,
});

test('a line grows while it is heard, gives its place to its translation, and nothing late spoils it', () => {
  // Takes two arguments only, so the index that `reduce` also passes cannot land in `chosen`.
  const read = (lines: readonly ShownCaption[], message: CaptionMessage) => mergeCaption(lines, message, 'es');
  const spoken = [heard('a', 'In the'), heard('b', 'and'), heard('a', ' In the beginning ', true), heard('a', 'In the begin')].reduce(
    read,
    [],
  );
  expect(spoken.map(({ text }) => text)).toEqual(['In the beginning', 'and']);

  const translated = read(spoken, heard('a', 'En el principio', true, 'es'));
  expect(translated.map(({ text, language }) => `${language} ${text}`)).toEqual(['es En el principio', 'en and']);
  // A language not chosen, an unchanged text, a blank unfinished one and an empty final for an
  // unknown id: each must return the same array, hence `toBe`.
  for (const nothing of [heard('a', 'Au commencement', true, 'fr'), heard('b', 'and'), heard('b', ' '), heard('c', '', true)]) {
    expect(read(translated, nothing)).toBe(translated);
  }
  expect(read(translated, heard('b', '', true))).toHaveLength(1);
  // One line more than the limit of 40, so id 0 falls out.
  expect(Array.from({ length: 41 }, (_, n) => heard(`${n}`, 'Amen')).reduce(read, [])[0]?.id).toBe('1');
});

test('a reader gets English where his language is not offered, and his letters have limits', () => {
  expect(captionChoices(['yo', 'es'])).toEqual(['en', 'es', 'yo']);
  expect(pickCaptionLanguage('fr', ['yo', 'es'])).toBe('en');
  // 50 is no listed size, so the step starts from 36 and gives 44.
  expect([stepCaptionSize(66, 1), stepCaptionSize(24, -1), stepCaptionSize(50, 1)]).toEqual([66, 24, 44]);
});
