/*
 * Asks one `Recogniser` for songs while the library behind it changes and a test clock is moved by
 * hand, to see which songs are candidates and how long an old songbook is served.
 */
import { join } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { openChurch } from '../../../test/church.ts';
import { emptyFolder } from '../../../test/startProgram.ts';
import { TestClock } from '../../../test/TestClock.ts';
import { readLibrary } from '../library/readLibrary.ts';
import { Recogniser } from './Recogniser.ts';

const GRACE = 'amazing grace how sweet the sound that saved wretch like me'.split(' ');
const CASTLE = 'castelo forte é nosso deus espada bom escudo'.split(' ');

test('songs are looked for where the operator wants it, as they stood in the library half a minute ago at most', async () => {
  const clock = new TestClock();
  const folder = emptyFolder();
  const { songs, close } = await openChurch(folder, clock);
  onTestFinished(close);
  const recogniser = new Recogniser({ clock, open: readLibrary });
  const library = join(folder, 'library/orvella.db');
  const find = (heard: string[], songsFrom: 'service' | 'library' | 'off') =>
    recogniser.matchSong(heard, { library, songsFrom, serviceId: 'sunday' })?.title;

  expect([find(CASTLE, 'service'), find(CASTLE, 'library'), find(GRACE, 'off')]).toEqual([undefined, 'Castelo forte', undefined]);
  // The question before had another source and only one songbook is kept, so this one reads the
  // songs anew and starts the 30 s.
  expect(find(GRACE, 'service')).toBe('Amazing Grace');
  const grace = songs.get('grace');
  if (grace) songs.put({ ...grace, title: 'New Britain' });
  clock.pass(10_000);
  expect(find(GRACE, 'service')).toBe('Amazing Grace');
  // 10 s and 20 s make exactly 30 s, which is no longer below `KEPT_MS`: the version is compared
  // and the new title is read.
  clock.pass(20_000);
  expect(find(GRACE, 'service')).toBe('New Britain');
  songs.remove('grace');
  clock.pass(30_000);
  expect(find(GRACE, 'service')).toBeUndefined();
});
