/*
 * Writes twice to one film and checks that the changed columns decide what is told; the set is
 * emptied in between to keep the two apart.
 */
import { expect, test } from 'vitest';
import { editableLibrary } from '../../../test/editableLibrary.ts';

test('a film that has come from the church’s library is news for the service, one that was measured only for its list', () => {
  const { media, written } = editableLibrary();
  media.setSha256('a', 'f00d');
  expect([...written]).toEqual(['media']);
  written.clear();
  media.saveProbe('a', { width: 640, height: 360, durationMs: 2000, thumbnail: null });
  expect([...written]).toEqual(['measures']);
});
