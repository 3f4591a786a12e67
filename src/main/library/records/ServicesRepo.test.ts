/*
 * Checks services and their items against a real database: storing whole plans, reporting which
 * items changed, moving single items by key, and refusing what the schema does not allow. An
 * item's place is given by a text key that sorts among those of its neighbours. Many checks look
 * at the returned ids, since these are what other computers are told.
 */
import type { Database } from 'better-sqlite3';
import { beforeEach, expect, test } from 'vitest';
import { cleanItem } from '../../../shared/library/cleanItem.ts';
import type { ServiceItem } from '../../../shared/library/serviceItems.ts';
import { openDatabase } from '../openDatabase.ts';
import { ServicesRepo } from './ServicesRepo.ts';

let db: Database;
let services: ServicesRepo;
// Two services without a date are there from the start, so that items can also move from one to
// the other. The theme is needed by the item that names 'dark'.
beforeEach(() => {
  db = openDatabase(':memory:').db;
  db.exec("INSERT INTO themes (id, name) VALUES ('dark', 'Dark')");
  services = new ServicesRepo(db);
  for (const id of ['sunday', 'easter']) services.put({ id, title: id, scheduledFor: null });
});

/**
 * The id is set after cleaning, so the tests can name their items. Without a second argument it is
 * a plain header.
 */
const item = (id: string, given: object = { type: 'header' }): ServiceItem => ({ ...cleanItem(given), id });
const headers = (...ids: string[]) => ids.map((id) => item(id));
const order = (serviceId = 'sunday') => services.items(serviceId).map(({ id }) => id);

test('a service keeps every kind of item as it was planned, in its order', () => {
  const verse = { book: 'JHN', chapter: 3, verse: 16 };
  const plan = {
    durationSec: 240,
    notes: 'Softly\n',
    attachments: [{ url: 'https://example.org/chart.pdf', name: 'Chart' }],
    musicKey: 'G',
    audioRef: { url: 'https://example.org/a.mp3' },
    masterItemId: 'm1',
    overridden: true,
  };
  // Nine items, with their type as their id. The song alone carries the planning fields, which
  // services.plan() is asked for below.
  const items = [
    { type: 'header', title: 'Welcome' },
    { type: 'countdown', countdown: { mode: 'for', seconds: 90, music: ['m'] } },
    { type: 'song', refId: 's', label: 'Opening', themeId: 'dark', advanceEverySec: 8, ...plan },
    { type: 'scripture', passage: { start: verse, end: verse }, secondTranslation: 'RVR' },
    { type: 'presentation', refId: 'p' },
    { type: 'media', refId: 'm', overrides: { volume: 0.5, outMs: null } },
    { type: 'web', url: 'example.org', title: 'Giving' },
    { type: 'announcement', text: 'Lunch\n\nCar 12' },
    { type: 'lowerThird', lowerThird: { id: 'a', line1: 'Anna' } },
  ].map((given) => item(given.type, given));
  // Nothing but the order of the array says where an item stands.
  services.setItems('sunday', items);
  expect(services.items('sunday')).toEqual(items);

  const moved = [...items.slice(-1), ...items.slice(0, -1)];
  // The last of nine goes to the front, and it alone is reported: the other eight keep their order
  // among themselves and need no new place.
  expect(services.setItems('sunday', moved)).toEqual(['lowerThird']);
  expect(services.items('sunday')).toEqual(moved);
  expect(services.item('song')).toMatchObject({ serviceId: 'sunday', item: { label: 'Opening' } });
  expect(services.plan('song')).toEqual(cleanPlanOf(items[2]));
});

/**
 * Takes the seven planning fields from the cleaned item, so that cleaned values are compared. The
 * fallback is for the type checker, to which items[2] may be undefined.
 */
const cleanPlanOf = (planned: ServiceItem | undefined) => {
  const { durationSec, notes, attachments, musicKey, audioRef, masterItemId, overridden } = planned ?? item('none');
  return { durationSec, notes, attachments, musicKey, audioRef, masterItemId, overridden };
};

test('only what changed is told to the other computers', () => {
  expect(services.setItems('sunday', headers('a', 'b', 'c', 'd'))).toEqual(['a', 'b', 'c', 'd']);
  // The same list again reports nothing, so saving without a change causes no traffic.
  expect(services.setItems('sunday', headers('a', 'b', 'c', 'd'))).toEqual([]);
  const changed = item('c', { type: 'header', title: 'Sermon', themeId: 'gone' });
  // 'c' has a new title and place, 'e' is new and 'b' was left out. 'a' and 'd' stay unreported
  // although they now stand at other indexes. The removed id comes after the written ones.
  expect(services.setItems('sunday', [changed, ...headers('a', 'd', 'e')])).toEqual(['c', 'e', 'b']);
  expect(order()).toEqual(['c', 'a', 'd', 'e']);
});

test('an item in a theme that is gone is stored without it, once', () => {
  const song = item('a', { type: 'song', refId: 's', themeId: 'gone' });
  services.setItems('sunday', [song]);
  expect(services.items('sunday')).toEqual([{ ...song, themeId: null }]);
  // The item still asks for the missing theme but is stored with null. It has to count as
  // unchanged, or each further save would report it again.
  expect(services.setItems('sunday', [song])).toEqual([]);
});

test('a quotation cannot be stored, and the service stays as it was', () => {
  services.setItems('sunday', headers('a', 'b'));
  const quotation = item('q', { type: 'quotation', quotation: { text: 'Be still' } });
  // The text is from SQLite's own message for a failed CHECK constraint. The new list leaves out
  // 'a' and 'b', so their removal has to be undone as well.
  expect(() => services.setItems('sunday', [quotation])).toThrow('CHECK');
  expect(() => services.putItem('sunday', quotation, 'z')).toThrow('CHECK');
  expect(order()).toEqual(['a', 'b']);
});

test("items come and go at their places in the church's library", () => {
  services.setItems('sunday', headers('a', 'b', 'c'));
  services.setItems('easter', headers('x', 'y'));
  const [first, second] = services.keyedItems('sunday');
  // A key sorts before any longer key that begins with it, so adding "5" to the key of 'a' gives a
  // place right after 'a' and before 'b'. The item 'x' belongs to the other service until now and
  // moves over.
  services.putItem('sunday', item('x'), `${first?.key}5`);
  // '0i' sorts before the key of 'a', so 'c' goes from the end to the front.
  services.putItem('sunday', item('c'), '0i');
  expect(order()).toEqual(['c', 'a', 'x', 'b']);
  expect(order('easter')).toEqual(['y']);
  services.removeItem('a');
  // An unknown id is passed over without an error.
  services.removeItem('unknown');
  expect(order()).toEqual(['c', 'x', 'b']);
  // 'b' has the key it had at the start: changes around an item do not touch its key.
  expect(services.item('b')?.key).toBe(second?.key);
  // Positions are kept beside the keys and run from 0 without gaps, also after the removal.
  expect(db.prepare("SELECT position FROM service_items WHERE service_id = 'sunday' ORDER BY position").pluck().all()).toEqual([0, 1, 2]);
});

test('a service from before items had keys keeps its order', () => {
  services.setItems('sunday', headers('c', 'b', 'a'));
  // Leaves the items with their positions alone, as rows without keys have them.
  const forget = () => db.exec('UPDATE service_items SET sort_key = NULL');
  forget();
  // Asking for an item is enough to give it a key that fits its position; the middle one of three
  // gets 'i'.
  expect(services.item('b')?.key).toBe('i');
  // Cleared once more, so that this time putItem meets the rows without keys and has to keep their
  // order itself.
  forget();
  services.putItem('sunday', item('z'), 'z');
  expect(order()).toEqual(['c', 'b', 'a', 'z']);
});

test('services are listed with the newest first, and keep what a change leaves out', () => {
  services.put({ id: 'old', title: 'Old', scheduledFor: '2001-01-01', startsAt: '9:30', notes: 'Bring cake', campusId: 'north' });
  // Leaves out the start, the notes and the campus, which must stay as they were, while title and
  // date change.
  services.put({ id: 'old', title: 'Older', scheduledFor: '2000-01-01' });
  services.setItems('old', headers('a'));
  // Attachments and masterRev were never given, so they read as an empty list and null.
  expect(services.get('old')).toMatchObject({ title: 'Older', startsAt: '9:30', notes: 'Bring cake', attachments: [], masterRev: null });
  services.put({ id: 'next', title: 'Next', scheduledFor: '2999-01-01' });
  // The two services without a date come after 2999 and before 2000, and the count is of each
  // service's own items.
  expect(services.list().map(({ id, itemCount }) => [id, itemCount])).toEqual([
    ['next', 0],
    ['easter', 0],
    ['sunday', 0],
    ['old', 1],
  ]);
  services.remove('old');
  // The items of a service go with it, so a lookup by the item's id finds nothing.
  expect(services.item('a')).toBeNull();
});
