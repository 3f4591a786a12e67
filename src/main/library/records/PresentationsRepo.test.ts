/*
 * Checks that presentations and their slides are stored, replaced and deleted together, that slide
 * ids stay unique across presentations, and that titles can be searched. Some checks read the
 * slides table directly, where leftovers would show.
 */
import type { Database } from 'better-sqlite3';
import { beforeEach, expect, test } from 'vitest';
import { cleanPresentation } from '../../../shared/library/presentations.ts';
import { openDatabase } from '../openDatabase.ts';
import { PresentationsRepo } from './PresentationsRepo.ts';

let db: Database;
let presentations: PresentationsRepo;
beforeEach(() => {
  db = openDatabase(':memory:').db;
  presentations = new PresentationsRepo(db);
});

/**
 * Builds a cleaned presentation with predictable slide ids such as p-0 and p-1. Its theme does not
 * exist, so what is read back has themeId null.
 */
const presentation = (id: string, title: string, slides: unknown[] = [{}]) => {
  let made = 0;
  const clean = cleanPresentation({ title, slides, themeId: 'gone' }, () => `${id}-${made++}`);
  return { ...clean, id, source: 'editor' as const };
};

test('a presentation is kept with its slides, and no slide stays behind', () => {
  const elements = [{ id: 'e', type: 'image', mediaId: 'm' }];
  const full = presentation('p', 'Sunday', [{ id: 'a', notes: 'Wait' }, { id: 'b', elements, videoMediaId: 'v' }, { id: 'c' }]);
  presentations.put(full);
  expect(presentations.get('p')).toEqual({ ...full, themeId: null, updatedAt: expect.stringMatching(/^\d{4}-.*Z$/) });
  // One file comes from an element inside a slide and one from the slide's own video, two
  // different depths of the stored JSON.
  expect(presentations.mediaIds()).toEqual(new Set(['m', 'v']));

  // Leaves just slide 'c', which must keep its id although its old row is deleted and written
  // anew.
  presentations.put({ ...full, slides: full.slides.slice(2) });
  expect(presentations.get('p')?.slides.map(({ id, notes }) => [id, notes])).toEqual([['c', '']]);
  presentations.remove('p');
  expect(presentations.get('p')).toBeNull();
  // Counted in the table itself, because get() returns null for a missing presentation even if its
  // slides were left behind.
  expect(db.prepare('SELECT count(*) FROM slides').pluck().get()).toBe(0);
});

// The ids clash in two ways: 'b' occurs twice within the list, and the whole list is stored again
// under 'q'.
test('a copy that still has the ids of the original gets slides of its own', () => {
  const slides = [
    { id: 'a', notes: '1' },
    { id: 'b', notes: '2' },
    { id: 'b', notes: '3' },
  ];
  presentations.put(presentation('p', 'Original', slides));
  presentations.put(presentation('q', 'Copy', slides));
  const read = (id: string) => presentations.get(id)?.slides ?? [];
  expect(read('q').map(({ notes }) => notes)).toEqual(['1', '2', '3']);
  expect(
    read('p')
      .map(({ id }) => id)
      .slice(0, 2),
  ).toEqual(['a', 'b']);
  // Two presentations with three slides each must give six different ids.
  expect(new Set([...read('p'), ...read('q')].map(({ id }) => id)).size).toBe(6);
});

test('presentations are found by any part of their title', () => {
  for (const [id, title] of Object.entries({ a: 'youth 50% off', b: 'Advent', c: 'Youth night' }))
    presentations.put(presentation(id, title));
  expect(presentations.list().map(({ title }) => title)).toEqual(['Advent', 'youth 50% off', 'Youth night']);
  // Both youth titles match, whatever the case and the spaces around the query. The limit of 1
  // keeps the first by title, and "youth 50% off" sorts before "Youth night".
  expect(presentations.list(' YOUTH ', 1)).toEqual([{ id: 'a', title: 'youth 50% off', source: 'editor', slideCount: 1 }]);
  expect(presentations.list('50%_')).toHaveLength(1);

  presentations.put(presentation('d', 'Été 2027'));
  // Accents and case do not matter: "ETE 20" finds "Été 2027".
  expect(['été', 'ETE 20'].map((typed) => presentations.list(typed).length)).toEqual([1, 1]);
  // NOCASE in SQLite folds ASCII letters only and would put "Été" behind "Youth night". The limit
  // therefore has to be applied after the titles are in their final order.
  expect(presentations.list('', 2).map(({ title }) => title)).toEqual(['Advent', 'Été 2027']);
});
