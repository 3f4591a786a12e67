/*
 * Only the last ending counts, in either case, and an unknown one is served as plain bytes.
 */
import { expect, test } from 'vitest';
import { contentType } from './contentType.ts';

test.each([
  ['Intro.v2.MOV', 'video/quicktime'],
  ['photo.jpg', 'image/jpeg'],
  ['photo.jpeg', 'image/jpeg'],
  ['hymn.m4a', 'audio/mp4'],
  ['notes.txt', 'application/octet-stream'],
])('%s is served as %s', (name, type) => {
  expect(contentType(name)).toBe(type);
});
