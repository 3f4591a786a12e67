/*
 * Tests how unknown data becomes schedules, and which items of a service a target plays. Most
 * cases start from the smallest valid schedule, change a few fields and compare the result with
 * the full set of defaults. Others check what is dropped: schedules without a usable id, target or
 * time, repeated ids, and drafts or Bible text that are incomplete.
 */
import { expect, test } from 'vitest';
import { cleanSchedule, cleanSchedules, cleanTarget, type ScheduleTarget, targetItemIds } from './schedules.ts';

const when = { date: '2026-03-01', time: '09:00', timeZone: 'Europe/London' };
const service = { kind: 'service', serviceId: 'sunday' };
/**
 * What the smallest input comes to, with its defaults filled in; the name is taken from the id.
 */
const plain = {
  id: 'early',
  name: 'early',
  enabled: true,
  target: service,
  when: { ...when, repeat: 'once', days: [], until: null },
  destination: 'live',
  slideSeconds: 10,
  media: 'end',
  mediaSeconds: 30,
  after: 'stop',
  interrupt: 'wait',
  priority: 0,
  overlaySeconds: 15,
};
const clean = (changes: object) => cleanSchedule({ id: 'early', target: service, when, ...changes });

// The first object is laid over the input, the second over the expected defaults. Only a real
// false switches a schedule off, so 0 leaves it on; numbers out of range move to the nearest
// bound, and a word gives the default.
test.each([
  [{}, {}],
  [
    { name: ' Early ', enabled: 0, priority: -0.2, overlaySeconds: null },
    { name: 'Early', overlaySeconds: null },
  ],
  [
    { enabled: false, slideSeconds: 0, mediaSeconds: 1e9, overlaySeconds: 0 },
    { enabled: false, slideSeconds: 1, mediaSeconds: 86_400, overlaySeconds: 1 },
  ],
  [{ priority: 7.6, overlaySeconds: 'long', scripture: [{}] }, { priority: 8 }],
  [{ when: { ...when, repeat: 'days', days: [5, 1, 5, 9, '2'] } }, { when: { ...when, repeat: 'days', days: [1, 5], until: null } }],
  [{ when: { ...when, until: '2026-02-28' } }, {}],
  [{ when: { ...when, until: '2026-03-01' } }, { when: { ...plain.when, until: '2026-03-01' } }],
  [{ when: { ...when, date: '2026-02-30' } }, { when: { ...plain.when, date: '2026-02-30' } }],
])('a schedule with %j plays by its rules', (changes, kept) => {
  expect(clean(changes)).toEqual({ ...plain, ...kept });
});

// The day 9 is no weekday, so the last row is left with no day to play on.
test.each([
  { id: 'a b' },
  { target: { kind: 'service' } },
  { target: { kind: 'songs', serviceId: 'sunday', itemIds: ['a'] } },
  { when: { ...when, date: '2026-13-01' } },
  { when: { ...when, time: '24:00' } },
  { when: { ...when, timeZone: 'Mars/Olympus' } },
  { when: { ...when, timeZone: '' } },
  { when: { ...when, repeat: 'days', days: [9] } },
])('a schedule with %j could never play and is dropped', (changes) => {
  expect(clean(changes)).toBeNull();
});

test('the first of two schedules with one id stays', () => {
  const schedules = [
    { ...plain, name: 'first' },
    null,
    { ...plain, name: 'second' },
    ...Array.from({ length: 300 }, (_, n) => ({ ...plain, id: `${n}` })),
  ];
  // The limit of 200 counts entries before they are cleaned: the null and the second `early` use
  // up two places, which leaves 198.
  const cleaned = cleanSchedules(schedules);
  expect([cleaned.length, cleaned[0]?.name]).toEqual([198, 'first']);
  expect(cleanSchedules('none')).toEqual([]);
});

test('what is scheduled from the library is kept as far as it can be shown', () => {
  const song = { type: 'song', refId: 'grace', id: 'i' };
  const drafts = [{ type: 'song' }, { type: 'header', title: 'Welcome' }, song, { type: 'web', url: 'file:///etc/passwd' }];
  // Only the song with a `refId` is left; a header shows nothing, and an address of a local file
  // is not taken.
  expect(cleanTarget({ kind: 'drafts', drafts })).toMatchObject({ drafts: [{ type: 'song', refId: 'grace' }] });
  expect(cleanTarget({ kind: 'drafts', drafts: drafts.slice(0, 2) })).toBeNull();
  // The empty id goes before the list is cut, so 500 good ones remain, from `i:0`.
  expect(cleanTarget({ kind: 'items', serviceId: 's', itemIds: ['', ...Array.from({ length: 600 }, (_, n) => `i:${n}`)] })).toMatchObject({
    itemIds: { length: 500, 0: 'i:0' },
  });
});

test('Bible text travels with a schedule', () => {
  const verse = { book: 'JHN', chapter: 3, verse: 16 };
  const snapshot = {
    translation: 'WEB',
    passage: { start: verse, end: verse },
    label: 'WEB',
    reference: 'John 3:16',
    verses: [{ ref: verse, text: 'For God so loved', reference: 'John 3:16' }],
  };
  // The first lacks the end of its passage; the second loses its only verse, as 1.5 is no whole
  // number.
  const broken = [
    { ...snapshot, passage: { start: verse } },
    { ...snapshot, verses: [{ ref: { ...verse, verse: 1.5 }, text: 'For' }] },
  ];
  // An empty label is filled with the translation, which makes the third equal to the snapshot.
  expect(clean({ scripture: [...broken, { ...snapshot, label: '' }] })?.scripture).toEqual([snapshot]);
});

const items = [
  { id: 'a', type: 'song' },
  { id: 'h1', type: 'header' },
  { id: 'b', type: 'media' },
  { id: 'c', type: 'song' },
  { id: 'h2', type: 'header' },
  { id: 'd', type: 'song' },
] as const;

// Ids come in the order of the service, not of the target. A section runs from its header to the
// next one or to the end, and ids that are not found are passed over.
test.each<[ScheduleTarget, string[]]>([
  [{ kind: 'items', serviceId: 's', itemIds: ['c', 'h1', 'a', 'gone'] }, ['a', 'c']],
  [{ kind: 'section', serviceId: 's', headerId: 'h1' }, ['b', 'c']],
  [{ kind: 'section', serviceId: 's', headerId: 'h2' }, ['d']],
  [{ kind: 'section', serviceId: 's', headerId: 'gone' }, []],
  [{ kind: 'service', serviceId: 's' }, ['a', 'b', 'c', 'd']],
  [{ kind: 'drafts', drafts: [] }, []],
])('%j plays %j', (target, ids) => {
  expect(targetItemIds(target, items)).toEqual(ids);
});
