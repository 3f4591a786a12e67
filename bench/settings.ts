/*
 * Times reads through SettingsRepo, of a key that was set and of one that was not, against a bare
 * prepared SELECT on the same in-memory database.
 */
import { openDatabase } from '../src/main/library/openDatabase.ts';
import { SettingsRepo } from '../src/main/library/records/SettingsRepo.ts';
import { compare } from './compare.ts';

const { db } = openDatabase(':memory:');
const settings = new SettingsRepo({ db, secret: () => null, keepSecret: () => {} });
settings.set('appearance.language', 'fr');
/**
 * With pluck, get returns the value itself, not a row.
 */
const stored = db.prepare<[string], string>('SELECT value FROM settings WHERE key = ?').pluck();

compare(
  'read a setting',
  () => settings.get('appearance.language'),
  () => stored.get('appearance.language'),
);
compare(
  'read a default',
  () => settings.get('workspace.scriptures'),
  () => stored.get('workspace.scriptures') ?? '{}',
);
