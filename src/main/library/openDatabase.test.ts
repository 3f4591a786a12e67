/*
 * Checks the library's schema by opening real databases. It covers a new file, a file that stopped
 * at earlier versions and is then brought up to date, a script that fails halfway, what a deletion
 * does to related rows, and values that the tables refuse. Files live in a temporary folder made
 * for each test; where nothing has to outlast the connection, the database is in memory.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import SQLite from 'better-sqlite3';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { MIGRATIONS, migrate } from './migrations.ts';
import { openDatabase } from './openDatabase.ts';

let folder: string;
beforeEach(() => {
  folder = mkdtempSync(join(tmpdir(), 'orvella-library-'));
});
afterEach(() => rmSync(folder, { recursive: true }));

/**
 * Written out rather than taken from MIGRATIONS, so that a script which is renamed, lost or out of
 * order shows up. A new script needs its line here, in order, because the test of old libraries
 * also uses the places in this list.
 */
const ALL = [
  '0001_initial',
  '0002_core_presenter',
  '0003_api_bible_cache',
  '0004_outputs_and_control',
  '0005_ai',
  '0006_broadcast',
  '0007_cloud',
  '0008_service_plan',
  '0009_api_client_kind',
  '0010_output_background',
  '0011_output_channel',
  '0012_lower_third_items',
  '0013_cloud_settings',
  '0014_service_reports',
];

test('a library is made in a folder that is not there yet, and opened again as it is', () => {
  const file = join(folder, 'Orvella Desktop', 'library', 'orvella.db');
  const first = openDatabase(file);
  expect(first.migrations).toEqual({ applied: ALL, alreadyApplied: [] });
  first.db.close();

  const { db, migrations } = openDatabase(file);
  // The versions recorded at the first opening are read back, so no script runs twice.
  expect(migrations).toEqual({ applied: [], alreadyApplied: ALL });
  // 2 is FULL: a confirmed record is on the disk.
  expect(['journal_mode', 'foreign_keys', 'busy_timeout', 'synchronous'].map((name) => db.pragma(name, { simple: true }))).toEqual([
    'wal',
    1,
    5000,
    2,
  ]);
  db.close();
});

test('a library of the first version keeps every row, and its songs are found', () => {
  const file = join(folder, 'orvella.db');
  // Opened directly, since openDatabase would apply all the scripts at once and leave no old
  // version to fill.
  const old = new SQLite(file);
  // Applies the scripts up to and including the given one. For 0008_service_plan, at place 7, that
  // is the first eight, of which migrate skips those already recorded.
  const upTo = (version: string) => migrate(old, MIGRATIONS.slice(0, ALL.indexOf(version) + 1));

  upTo('0001_initial');
  // Only columns that the first version has may be named here. The second slide goes in before the
  // first, so that the order of the lyrics checked below cannot come from the order of insertion.
  old.exec(`
    INSERT INTO themes (id, name) VALUES ('t', 'Dark');
    INSERT INTO songs (id, title, theme_id) VALUES ('s', 'Élan', 't');
    INSERT INTO slides (id, owner_type, owner_id, position, content) VALUES
      ('s:1', 'song', 's', 1, '{"text":"second"}'), ('s:0', 'song', 's', 0, '{"text":"first"}');
    INSERT INTO services (id, title) VALUES ('sunday', 'Sunday');
    INSERT INTO service_items (id, service_id, position, item_type, ref_id, settings, theme_id, created_at)
      VALUES ('i', 'sunday', 4, 'song', 's', '{"a":1}', 't', '2020');
    INSERT INTO outputs (id, name, kind, display_id, display_label, mode, enabled, layer_mask, theme_id, position, created_at, updated_at)
      VALUES ('o', 'Hall', 'stage', 7, 'HDMI', 'window', 0, 5, 't', 3, '2020', '2021');
  `);
  upTo('0008_service_plan');
  // Rows without a column list need a value for each column in the order of the table, as it
  // stands after 0008. The clients get no kind, because the script that brings it has not run yet.
  old.exec(`
    INSERT INTO service_items VALUES
      ('h', 'sunday', 5, 'header', NULL, '{}', 't', 'a5', 60, 'Welcome', '[1]', 'G', '{"url":"x"}', 'm', 1, '2022');
    INSERT INTO api_clients (id, name, token_hash) VALUES
      ('1', 'Stream Deck', 'a'), ('2', 'Bitfocus Companion (booth)', 'b'), ('3', 'Ada''s phone', 'c');
    INSERT INTO cloud_state (church, name, active) VALUES ('grace', 'Grace', 1);
    INSERT INTO cloud_records VALUES ('grace', 'song', 's', 3, 9, 1, '{}', '[]', '{"key":"k"}', 2, 'late', '2022');
  `);
  // Kept for a comparison of whole rows after the update. A later script that adds a column to one
  // of these tables makes that comparison fail, even if no value is lost.
  const before = old.prepare("SELECT * FROM service_items WHERE id = 'h'").get();
  const record = old.prepare('SELECT * FROM cloud_records').get();
  old.close();

  const { db, migrations } = openDatabase(file);
  // Places 8 to 13 of the list, so the six scripts from 0009 on.
  expect(migrations.applied).toEqual(ALL.slice(8));
  const row = (sql: string) => db.prepare(sql).get();
  // This row was written with the columns of the first version; those that came later must hold
  // their defaults, such as empty notes and an overridden of 0.
  expect(row("SELECT * FROM service_items WHERE id = 'i'")).toEqual({
    id: 'i',
    service_id: 'sunday',
    position: 4,
    item_type: 'song',
    ref_id: 's',
    settings: '{"a":1}',
    theme_id: 't',
    sort_key: null,
    duration_sec: null,
    notes: '',
    attachments: '[]',
    music_key: null,
    audio_ref: null,
    master_item_id: null,
    overridden: 0,
    created_at: '2020',
  });
  expect(row("SELECT * FROM service_items WHERE id = 'h'")).toEqual(before);
  expect(row('SELECT * FROM cloud_records')).toEqual(record);
  expect(row('SELECT * FROM outputs')).toEqual({
    id: 'o',
    name: 'Hall',
    kind: 'stage',
    display_id: 7,
    display_label: 'HDMI',
    mode: 'window',
    enabled: 0,
    layer_mask: 5,
    theme_id: 't',
    position: 3,
    ndi_enabled: 0,
    ndi_name: null,
    ndi_alpha: 1,
    stage_layout_id: null,
    created_at: '2020',
    updated_at: '2021',
    captions: 0,
    background_source: null,
    background_id: null,
    background_name: null,
    channel_id: null,
  });
  // Clients from before the column get their kind from the update: the first two become devices,
  // the phone a remote.
  expect(db.prepare('SELECT kind FROM api_clients ORDER BY id').pluck().all()).toEqual(['device', 'device', 'remote']);
  // The song is older than this update, yet it must be in the index. The search is in small
  // letters without the accent and still finds the title, and the lyrics follow the position of
  // the slides.
  expect(row("SELECT * FROM songs_fts WHERE songs_fts MATCH 'elan'")).toEqual({ song_id: 's', title: 'Élan', lyrics: 'first\nsecond' });
  // SQLite keeps no SQL text for the indexes that it makes itself for primary keys and unique
  // columns, so the condition leaves only those that a script created.
  expect(db.prepare("SELECT name FROM sqlite_master WHERE type = 'index' AND sql IS NOT NULL ORDER BY name").pluck().all()).toEqual([
    'cloud_notifications_at',
    'cloud_records_dirty',
    'cloud_state_one_active',
    'media_file_name',
    'presentations_title',
    'service_items_ref',
    'service_log_session_at',
    'songs_title',
    'themes_one_default',
  ]);
  db.close();
});

test('a migration that fails leaves nothing behind, and is tried again', () => {
  const db = new SQLite(':memory:');
  const good = { version: '1', sql: 'CREATE TABLE a (x)' };
  // Table b is made before the insert fails, so the transaction has to take it back. The first
  // migration has a transaction of its own and stays.
  expect(() => migrate(db, [good, { version: '2', sql: 'CREATE TABLE b (x); INSERT INTO nowhere VALUES (1)' }])).toThrow('nowhere');
  // If table b had survived the failure, creating it again would throw here.
  expect(migrate(db, [good, { version: '2', sql: 'CREATE TABLE b (x)' }])).toEqual({ applied: ['2'], alreadyApplied: ['1'] });
});

test('what is removed takes its own rows along, and lets go of the others', () => {
  const { db } = openDatabase(':memory:');
  // Relies on foreign keys being enforced. The theme is used by rows that must outlive it, while
  // the service, the session and the church each own a row that must go with them.
  db.exec(`
    INSERT INTO themes (id, name) VALUES ('t', 'Dark');
    INSERT INTO songs (id, title, theme_id) VALUES ('s', 'Song', 't');
    INSERT INTO presentations (id, title, theme_id) VALUES ('p', 'Deck', 't');
    INSERT INTO outputs (id, name, position, theme_id) VALUES ('o', 'Hall', 0, 't');
    INSERT INTO services (id, title) VALUES ('sunday', 'Sunday'), ('easter', 'Easter');
    INSERT INTO service_items (id, service_id, position, item_type, theme_id) VALUES
      ('i', 'sunday', 0, 'lowerThird', 't'), ('j', 'easter', 0, 'countdown', 't');
    INSERT INTO service_sessions (id, title, started_at) VALUES ('run', 'Sunday', 1);
    INSERT INTO service_log (session_id, at, kind, data) VALUES ('run', 1, 'item', '{}');
    INSERT INTO cloud_state (church, name) VALUES ('grace', 'Grace');
    INSERT INTO cloud_records (church, kind, id) VALUES ('grace', 'setting', 'c.clock.format');

    DELETE FROM themes;
    DELETE FROM services WHERE id = 'sunday';
    DELETE FROM service_sessions;
    DELETE FROM cloud_state;
  `);
  const count = (from: string) => db.prepare(`SELECT count(*) FROM ${from}`).pluck().get();
  // One row in each table has lost its theme but is still there. For service_items that is j, as i
  // went with its service.
  expect(['songs', 'presentations', 'outputs', 'service_items'].map((table) => count(`${table} WHERE theme_id IS NULL`))).toEqual([
    1, 1, 1, 1,
  ]);
  // Only the item of the Easter service is left; the log and the cloud records are empty.
  expect(['service_items', 'service_log', 'cloud_records'].map(count)).toEqual([1, 0, 0]);
});

// The first two cases break a rule between rows, one default theme and one active church; the
// others hold a single value that its column does not accept.
test.each([
  "INSERT INTO themes (id, name, is_default) VALUES ('a', 'A', 1), ('b', 'B', 1)",
  "INSERT INTO cloud_state (church, name, active) VALUES ('', 'Own', 1), ('grace', 'Grace', 1)",
  "INSERT INTO outputs (id, name, position, layer_mask) VALUES ('a', 'A', 0, 128)",
  "INSERT INTO outputs (id, name, position, background_source) VALUES ('a', 'A', 0, 'tape')",
  "INSERT INTO settings (key, value) VALUES ('a', 'no JSON')",
  "INSERT INTO media (id, kind, path, file_name, size_bytes) VALUES ('a', 'image', '/a', 'a', -1)",
  "INSERT INTO slides (id, owner_type, owner_id, position, section_type) VALUES ('a', 'song', 's', 0, 'solo')",
])('the library refuses %s', (sql) => {
  const { db } = openDatabase(':memory:');
  // Matches the words that SQLite's messages for UNIQUE and CHECK have in common, so it does not
  // tell which rule refused the row.
  expect(() => db.exec(sql)).toThrow(/constraint failed/);
});
