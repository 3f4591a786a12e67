/*
 * Runs SettingsRepo against a new in-memory database and a map that stands in for the secret
 * store, both replaced before each test. Values follow two paths: ordinary keys become JSON rows
 * in the settings table, while the follow token goes to the secret store and any row of it is
 * deleted. The tests also pin down what callers receive: copies of the defaults, and a call to
 * each listener after a write.
 */
import { beforeEach, expect, test } from 'vitest';
import { DEFAULT_SETTINGS } from '../../../shared/library/settings.ts';
import { openDatabase } from '../openDatabase.ts';
import { SettingsRepo } from './SettingsRepo.ts';

let { db } = openDatabase(':memory:');
let secrets = new Map<string, string | null>();
let settings: SettingsRepo;
beforeEach(() => {
  db = openDatabase(':memory:').db;
  secrets = new Map();
  settings = new SettingsRepo({
    db,
    secret: (name) => secrets.get(name) ?? null,
    keepSecret: (name, value) => secrets.set(name, value),
  });
});

test('a setting keeps its default until it is written', () => {
  db.exec(`INSERT INTO settings (key, value) VALUES ('gone.long.ago', '1')`);
  expect(settings.all()).toEqual(DEFAULT_SETTINGS);
  settings.set('workspace.sizes', { classic: [0.5] });
  settings.set('show.serviceId', 'sunday');
  // Null does not delete the row but is stored as JSON null; all() still matches the defaults
  // below because null is this key's default.
  settings.set('show.serviceId', null);
  expect(settings.get('workspace.sizes')).toEqual({ classic: [0.5] });
  expect(settings.all()).toEqual({ ...DEFAULT_SETTINGS, 'workspace.sizes': { classic: [0.5] } });
});

test('whoever changes what he was given changes no default', () => {
  settings.get('quotes.saved').push({ id: 'a', text: 'Be still', attribution: '', heading: null });
  settings.get('workspace.scriptures').width = 700;
  settings.all()['audio.master'].muted = true;
  expect(settings.get('quotes.saved')).toEqual([]);
  expect(settings.get('workspace.scriptures').width).toBe(380);
  expect(settings.get('audio.program').muted).toBe(false);
});

test('listeners hear of each write once it is stored, and whether it came from the church', () => {
  const heard: unknown[] = [];
  // The listener reads the setting back while it is being called, so a repo that notified before
  // storing would record the old value here.
  settings.watch((key, quietly) => heard.push([key, settings.get(key), quietly]));
  settings.set('clock.format', '24h');
  settings.setQuietly('clock.format', '12h');
  expect(heard).toEqual([
    ['clock.format', '24h', false],
    ['clock.format', '12h', true],
  ]);
});

const OLD_TOKEN = `INSERT INTO settings (key, value) VALUES ('follow.token', '"from an older version"')`;

test('the token of an older version is not lost where it cannot be protected, and gives way to another', () => {
  db.exec(OLD_TOKEN);
  const keepSecret = () => {
    throw new Error('No key ring');
  };
  const locked = new SettingsRepo({ db, secret: () => null, keepSecret });
  // keepSecret throws before the row is deleted, so the clear token stays in the table and the
  // next repo can still move it.
  expect(() => locked.get('follow.token')).toThrow('No key ring');
  expect(settings.get('follow.token')).toBe('from an older version');

  db.exec(OLD_TOKEN);
  // Writing the token must delete the old row too, or the next get() would copy the old token over
  // 'opens'.
  settings.set('follow.token', 'opens');
  expect(settings.get('follow.token')).toBe('opens');
});

test('the token of another computer is in no library file and never goes to the studio', () => {
  db.exec(OLD_TOKEN);
  expect(settings.all()['follow.token']).toBeNull();
  expect(settings.get('follow.token')).toBe('from an older version');
  settings.set('follow.token', 'opens');
  expect(settings.get('follow.token')).toBe('opens');
  expect(settings.all()['follow.token']).toBeNull();
  // get() has moved the old row out, and set() writes the token to the secret store alone, so the
  // table is empty.
  expect(db.prepare('SELECT * FROM settings').all()).toEqual([]);
  settings.set('follow.token', null);
  expect([settings.get('follow.token'), secrets.get('follow.token')]).toEqual([null, null]);
});
