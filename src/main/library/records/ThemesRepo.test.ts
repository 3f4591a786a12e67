/*
 * Checks `ThemesRepo` on a database in memory that the tests share and do not empty: the second
 * one starts with what the first has left.
 */
import { expect, test } from 'vitest';
import { DEFAULT_THEME_DEF, type ThemeDef } from '../../../shared/library/themes.ts';
import { openDatabase } from '../openDatabase.ts';
import { ThemesRepo } from './ThemesRepo.ts';

const { db } = openDatabase(':memory:');
const themes = new ThemesRepo(db);
const put = (id: string, isDefault = false, changes: Partial<ThemeDef> = {}) =>
  themes.put({ id, name: id, isDefault, def: { ...DEFAULT_THEME_DEF, ...changes } });
const names = () => themes.list().map(({ name }) => name);

test('one theme is the default, and there is one as long as there are themes', () => {
  expect(themes.default()).toBeNull();
  put('dark', true);
  // This takes the mark from `dark`, which the list then has in its place by name, after `amber`.
  put('Bright', true, { background: { kind: 'video', mediaId: 'waves', loop: true }, graphic: { mediaId: 'frame' } });
  put('amber', false, { background: { kind: 'image', mediaId: 'candles', fit: 'cover' } });
  expect([names(), themes.get('dark')?.isDefault]).toEqual([['Bright', 'amber', 'dark'], false]);
  expect(themes.mediaIds()).toEqual(new Set(['waves', 'frame', 'candles']));

  themes.remove('Bright');
  // No theme has the mark now, so the first by name stands in: `amber` comes before `dark`.
  expect(themes.default()?.name).toBe('amber');
  expect(themes.get('Bright')).toBeNull();
});

test('a theme of an older version is read as a complete one', () => {
  // Written past `put`, which would store a whole definition. Only the font size is there, so
  // reading has to fill in the rest, also within `text`.
  db.exec(`INSERT INTO themes (id, name, definition) VALUES ('old', 'Old', '{"text":{"fontSize":60}}')`);
  expect(themes.get('old')?.def).toEqual({ ...DEFAULT_THEME_DEF, text: { ...DEFAULT_THEME_DEF.text, fontSize: 60 } });
});
