/*
 * Builds archives in memory, runs parseEwsx over them and compares drafts, warnings and refusals.
 * `schedule` gives a whole archive, while `scheduleDatabase` gives only the database, so that a
 * test can change its bytes or its path before `zip` packs it. Messages are compared as English
 * text, so a change of wording there fails here too.
 */
import SQLite from 'better-sqlite3';
import { expect, test } from 'vitest';
import { type ScheduleEntry, schedule, scheduleDatabase } from '../../../test/foreignSongs.ts';
import { zip } from '../../../test/zip.ts';
import { parseEwsx } from './parseEwsx.ts';

const HOLY: ScheduleEntry = { title: 'Santo', slides: [['Verse 1', 'Señor\nomnipotente']] };

// "b" joins "a" because both titles come to one label. The second "c" repeats the words before it,
// so it is sung again rather than added as a page. "e" follows a slide without a title and so
// begins a block of its own, which ends as Bridge 2.
test('the songs of a schedule come in, in its order and without its passages', async () => {
  const grace: ScheduleEntry = {
    title: ' Grace ',
    author: 'John Newton',
    copyright: '',
    administrator: 'Hymns Ltd',
    reference_number: '22025',
    slides: [
      ['Verse 1', 'a'],
      ['verse 1', 'b'],
      ['Chorus', 'c'],
      ['Chorus', 'c'],
      [null, 'Bridge\nd'],
      ['Bridge', 'e'],
      [null, null],
    ],
  };
  const { items, warnings } = await parseEwsx(schedule({ title: 'John 3', slides: [['', null]] }, grace, HOLY), 'a.ewsx');
  expect(items).toMatchObject([
    {
      title: 'Grace',
      author: 'John Newton',
      copyright: 'Hymns Ltd',
      ccliNumber: '22025',
      sections: [
        { label: 'Verse 1', text: 'a\n\nb' },
        { label: 'Chorus', text: 'c' },
        { label: 'Bridge', text: 'd' },
        { label: 'Bridge 2', text: 'e' },
      ],
      arrangement: ['Verse 1', 'Chorus', 'Chorus', 'Bridge', 'Bridge 2'],
    },
    { title: 'Santo', author: null, sections: [{ text: 'Señor\nomnipotente' }] },
  ]);
  expect(warnings).toEqual([]);
});

test('a song without words is named and left out', async () => {
  const { items, warnings } = await parseEwsx(schedule({ slides: [['Verse 1', ' ']] }), 'a.ewsx');
  expect(items).toEqual([]);
  expect(warnings).toEqual(['"Song 1" in the schedule has no words; it was skipped.', '"a.ewsx" has no songs in it.']);
});

test('a database that kept a log beside it is read, and the one nearest to the top counts', async () => {
  const logged = scheduleDatabase([HOLY]);
  // The end of `fill` is exclusive, so this sets bytes 18 and 19, the two that openImage puts back
  // to 1.
  logged.fill(2, 18, 20);
  // The shorter path wins although it comes second, and its capitals don't matter.
  const { items } = await parseEwsx(zip({ 'old/main.db': 'x', 'MAIN.DB': logged }), 'a.ewsx');
  expect(items).toHaveLength(1);
});

// The rows fail one step later each time: unpacking, finding the file, opening the database,
// looking for its tables.
test.each([
  ['no archive', Buffer.from('PK\x03\x04'), 'it is not a valid EasyWorship schedule (not a zip archive)'],
  ['another archive', zip({ 'xmain.db': '' }), 'is a zip archive but has no main.db'],
  ['a broken database', zip({ 'main.db': 'broken' }), 'has a damaged schedule database'],
  [
    'another database',
    zip({ 'main.db': new SQLite(':memory:').exec('CREATE TABLE Presentation (a)').serialize() }),
    'has no "slide" table',
  ],
])('%s is told', async (_what, file, told) => {
  await expect(parseEwsx(file, 'a.ewsx')).rejects.toThrow(told);
});
