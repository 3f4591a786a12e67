/*
 * Checks the kind and content type that a name's ending leads to, and the endings offered to
 * dialogs.
 */
import { expect, test } from 'vitest';
import { contentType, MEDIA_EXTENSIONS, mediaKind } from './mediaTypes.ts';

// `constructor` finds nothing because the endings are the keys of a Map, which has no inherited
// entries.
test.each([
  ['Intro.v2.MOV', 'video', 'video/quicktime'],
  ['photo.jpeg', 'image', 'image/jpeg'],
  ['notes.txt', null, 'application/octet-stream'],
  ['constructor', null, 'application/octet-stream'],
])('%s is of the kind %s', (name, kind, type) => {
  expect([mediaKind(name), contentType(name)]).toEqual([kind, type]);
});

test('dialogs offer every file that the library takes', () => {
  expect(Object.values(MEDIA_EXTENSIONS).map(({ length }) => length)).toEqual([7, 5, 6]);
});
