/*
 * Exercises SongsRepo on a real in-memory database, together with the full-text index behind it.
 * Songs go in through put() and are looked at through get(), list() and raw row counts, so that
 * the song row, its slides and its index entry are checked against each other. A few tests write
 * SQL directly to set up states that put() itself would not produce.
 */
import type { Database } from 'better-sqlite3';
import { beforeEach, expect, test } from 'vitest';
import { DEFAULT_THEME_DEF } from '../../../shared/library/themes.ts';
import { openDatabase } from '../openDatabase.ts';
import { SongsRepo } from './SongsRepo.ts';
import { ThemesRepo } from './ThemesRepo.ts';

let db: Database;
let songs: SongsRepo;
beforeEach(() => {
  ({ db } = openDatabase(':memory:'));
  songs = new SongsRepo(db);
});

const song = (id: string, title: string, ...texts: string[]) => ({
  id,
  title,
  author: null,
  copyright: null,
  ccliNumber: null,
  themeId: null,
  sections: texts.map((text, n) => ({ label: `Verse ${n + 1}`, type: 'verse' as const, text })),
  arrangement: [],
});
const found = (typed: string, limit?: number) => songs.list(typed, limit).map(({ id }) => id);
/**
 * Counts songs, slides and index entries in that order; three zeros mean that removal left nothing
 * behind.
 */
const rows = () => ['songs', 'slides', 'songs_fts'].map((table) => db.prepare(`SELECT count(*) FROM ${table}`).pluck().get());

test('a song comes back as it was stored, and a shorter one leaves nothing of the longer', () => {
  const long = {
    ...song('a', 'Grace', '\n  \n Amazing grace \nHow sweet', 'Through'),
    author: 'John Newton',
    copyright: '1779',
    ccliNumber: '22025',
    arrangement: ['Verse 2', 'Verse 1'],
  };
  const [first] = long.sections;
  // Stores three sections first, so that the next put() with two has a slide 'a:2' and the word
  // 'Oh' to clear away.
  songs.put({ ...long, sections: [{ ...first, label: 'Intro', type: 'other', text: '\nOh' }, ...long.sections] });
  songs.put(long);
  expect(songs.get('a')).toEqual({ ...long, updatedAt: expect.stringMatching(/^\d{4}-\d\d-\d\dT\d\d:\d\d:\d\d\.\d{3}Z$/) });
  expect(songs.list()).toEqual([{ id: 'a', title: 'Grace', author: 'John Newton', ccliNumber: '22025', firstLine: 'Amazing grace' }]);
  expect([found('oh'), found('through')]).toEqual([[], ['a']]);

  songs.remove('a');
  expect(songs.get('a')).toBeNull();
  expect(rows()).toEqual([0, 0, 0]);
});

test('songs are found while their words are typed, by title first', () => {
  songs.put(song('a', 'be still', 'Grâce à Dieu'));
  songs.put(song('b', 'Grace Alone', 'Nothing'));
  songs.put(song('c', 'Éternel', 'grace upon', 'GRACE'));
  songs.put(song('d', '???', ''));

  // 'b' has the word in its title, 'c' twice in its words and 'a' once, written with an accent.
  expect([found('grace'), found('grace', 1)]).toEqual([['b', 'c', 'a'], ['b']]);
  // An unfinished word matches at the end of what is typed, but not before another word.
  expect([found('Grâce alo'), found('alo grace'), found('al grace')]).toEqual([['b'], [], []]);
  // Signs and words of the full-text query language have no effect as such: 'title:grace' would
  // otherwise find 'b', and a lone 'AND' would be a syntax error.
  expect([found(' +grace* -"upon" ('), found('don\0t'), found('AND'), found('title:grace')]).toEqual([['c'], [], [], []]);
  // With no word left to search for, all songs come by title, and 'Éternel' stands among the E's.
  expect([found('('), found('* - +'), found('')]).toEqual(Array(3).fill(['d', 'a', 'c', 'b']));
});

test('a song that begins with an accent keeps its place when only the first are listed', () => {
  // SQLite's NOCASE folds ASCII letters only and puts 'É' after 'Z', so a limit applied in SQL
  // would cut this song off.
  for (const title of ['Zion', 'Éternel', 'Amazing Grace', 'faith']) songs.put(song(title, title));
  expect(found('', 3)).toEqual(['Amazing Grace', 'Éternel', 'faith']);
});

test('sections of an older version are completed', () => {
  songs.put(song('a', 'Grace', 'Amazing'));
  // The empty chords are left out of the result, the missing text becomes an empty string, and the
  // label is made from the position.
  db.exec(`UPDATE slides SET section_type = NULL, section_label = NULL, content = '{"chords":"","translation":"Sublime"}'`);
  expect(songs.get('a')?.sections).toEqual([{ label: 'Section 1', type: 'other', text: '', translation: 'Sublime' }]);
});

test('a song whose theme is gone is shown in the default one', () => {
  new ThemesRepo(db).put({ id: 'dark', name: 'Dark', isDefault: false, def: DEFAULT_THEME_DEF });
  songs.put({ ...song('a', 'Grace', 'Amazing'), themeId: 'dark' });
  songs.put({ ...song('b', 'Anchor', 'Held'), themeId: 'deleted' });
  expect(songs.usingTheme('dark')).toEqual(['a']);
  expect(songs.get('b')?.themeId).toBeNull();
});

test('a write that fails leaves the song as it was, in every place', () => {
  songs.put(song('a', 'Grace', 'Amazing'));
  songs.put(song('b', 'Anchor', 'Held'));
  // The second section would take the place of a slide that is there already.
  db.exec("INSERT INTO slides (id, owner_type, owner_id, position) VALUES ('a:1', 'presentation', 'deck', 0)");
  // The failure comes after the old slides and index entry were deleted and the title was changed,
  // so the rollback has to bring back all of them.
  expect(() => songs.put(song('a', 'Mercy', 'New', 'Newer'))).toThrow('UNIQUE');
  expect([songs.get('a')?.title, found('amazing'), found('mercy')]).toEqual(['Grace', ['a'], []]);

  songs.put(song('c', 'Hope', 'Living'));
  songs.put(song('a', 'Mercy', 'New'));
  // The rollback restored the entry of 'a', but the index had already forgotten its row, so this
  // replacement relies on the delete by song id.
  expect([found('amazing'), found('new'), found('living')]).toEqual([[], ['a'], ['c']]);
  songs.remove('a');
  expect([found('new'), found('living'), found('held')]).toEqual([[], ['c'], ['b']]);
});
