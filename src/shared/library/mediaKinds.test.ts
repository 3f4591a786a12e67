/*
 * Checks that the text after the last dot, in either case, decides the kind.
 */
import { expect, test } from 'vitest';
import { mediaKind } from './mediaKinds.ts';

// Without a dot the whole name counts as the ending, so `png` is an image.
test.each([
  ['Baptism.2024.MOV', 'video'],
  ['png', 'image'],
  ['hymn.flac', 'audio'],
  ['notes.txt', null],
  ['video', null],
])('the file %s is media of the kind %s', (name, kind) => {
  expect(mediaKind(name)).toBe(kind);
});
