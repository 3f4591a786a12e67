/*
 * Describes one item of each kind, and items whose record or file is gone, and compares the title,
 * subtitle and slide count with a table. A second part checks the start times and holders that
 * `describeService` adds. The songs, presentations and files are written once, before the tests,
 * into a database in memory and a temporary folder. The tests only read them, so their order does
 * not matter.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { TestClock } from '../../../../test/TestClock.ts';
import { cleanItem } from '../../../shared/library/cleanItem.ts';
import { cleanPresentation } from '../../../shared/library/presentations.ts';
import { formatReference } from '../../../shared/scripture/references.ts';
import { MediaRepo } from '../media/MediaRepo.ts';
import { openDatabase } from '../openDatabase.ts';
import { type DescribeSources, describeItem } from './describeItem.ts';
import { describeService } from './describeService.ts';
import { PresentationsRepo } from './PresentationsRepo.ts';
import { SongsRepo } from './SongsRepo.ts';

let folder: string;
let sources: DescribeSources;
beforeAll(async () => {
  folder = mkdtempSync(join(tmpdir(), 'orvella-describe-'));
  const { db } = openDatabase(':memory:');
  const songs = new SongsRepo(db);
  const presentations = new PresentationsRepo(db);
  const media = new MediaRepo({ db, folder, clock: new TestClock(), onFilesMoved() {} });
  // The blank line splits the verse into two pages, and the chorus has one. Arranged as verse,
  // chorus, verse that makes 2 + 1 + 2 = 5 slides; with an empty arrangement each section counts
  // once, which makes 3.
  const sections = [
    { label: 'Verse', type: 'verse', text: 'a\n\nb' },
    { label: 'Chorus', type: 'chorus', text: 'c' },
  ] as const;
  const song = { title: 'Grace', copyright: null, ccliNumber: null, themeId: null, sections: [...sections] };
  songs.put({ ...song, id: 'sung', author: 'Ada', arrangement: ['Verse', 'Chorus', 'Verse'] });
  songs.put({ ...song, id: 'plain', author: null, arrangement: [] });
  presentations.put({ ...cleanPresentation({ title: 'Notes', slides: [{}, {}] }, () => 's'), id: 'deck', source: 'pptx' });
  // Each file is written to the folder first, as its row comes from that. Then two of them are
  // deleted: their records stay, but the files are missing.
  for (const id of ['here', 'lost', 'coming']) {
    const row = await media.writeIn(`${id}.mov`, new Uint8Array(1));
    media.insert({ ...row, id });
    if (id !== 'here') rmSync(row.path);
  }
  // This alone tells `coming` from `lost`: both files are missing, but one is on its way.
  media.downloading.add('coming');
  sources = { songs, presentations, media, bibles: { label: (id) => id.toUpperCase(), reference: (passage) => formatReference(passage) } };
});
afterAll(() => rmSync(folder, { recursive: true }));

/**
 * Takes chapter and verse as pairs, so `[3, 36], [4, 2]` runs from John 3:36 to 4:2.
 */
const passage = (start: [number, number], end: [number, number]) => {
  const [from, to] = [start, end].map(([chapter, verse]) => ({ book: 'JHN', chapter, verse }));
  return { type: 'scripture', translation: 'kjv', passage: { start: from, end: to } };
};

test.each([
  [{ type: 'song', refId: 'sung' }, 'Grace', 'Ada', 5],
  [{ type: 'song', refId: 'plain', label: 'Opening' }, 'Opening', 'Song', 3],
  [{ type: 'song', refId: 'gone' }, 'Song no longer in the library', 'Missing', 0],
  [{ type: 'presentation', refId: 'deck' }, 'Notes', 'PowerPoint', 2],
  [{ type: 'presentation', refId: 'gone' }, 'Presentation no longer in the library', 'Missing', 0],
  [{ type: 'media', refId: 'here' }, 'here.mov', 'Video', 1],
  [{ type: 'media', refId: 'lost' }, 'lost.mov', 'File missing from the media folder', 0],
  [{ type: 'media', refId: 'coming' }, 'coming.mov', 'Downloading…', 0],
  [{ type: 'media', refId: 'gone' }, 'File no longer in the library', 'Missing', 0],
  [{ ...passage([3, 16], [3, 18]), secondTranslation: 'rvr' }, 'John 3:16–18', 'KJV · RVR', 3],
  [passage([3, 36], [4, 2]), 'John 3:36–4:2', 'KJV', 1],
  [{ type: 'quotation', quotation: { text: 'Be still' } }, 'Be still', 'Quotation', 1],
  [{ type: 'announcement', text: '\n Lunch \n\nat one\n\nCar 12' }, 'Lunch', 'Announcement', 3],
  [{ type: 'web', url: 'example.org' }, 'https://example.org/', 'Web page', 1],
  [{ type: 'countdown', countdown: { time: '10:30' } }, 'Countdown', 'Until 10:30', 1],
  [{ type: 'countdown', countdown: { mode: 'for', seconds: 3725, label: 'Soon' } }, 'Soon', '1:02:05', 1],
  [{ type: 'header', title: 'Sermon', label: 'x' }, 'Sermon', 'Section', 0],
  [{ type: 'lowerThird', lowerThird: { id: 'a', line1: 'Anna', line2: 'Pastor' } }, 'Anna', 'Lower third · Pastor', 1],
])('%j reads "%s", "%s", with %i slides', (given, title, subtitle, slideCount) => {
  const described = describeItem(cleanItem(given), sources);
  expect([described.title, described.subtitle, described.slideCount]).toEqual([title, subtitle, slideCount]);
  // The expected flag is read from the expected subtitle, so a new row for something that cannot
  // be shown needs one of these words in it. A file that is still downloading counts as missing
  // too.
  expect(described.missing).toBe(/Missing|missing|Downloading/.test(subtitle));
  expect(described.downloading).toBe(subtitle === 'Downloading…');
});

test('the open service says when each item starts, and who holds it', () => {
  const service = {
    id: 'sunday',
    title: 'Sunday',
    scheduledFor: null,
    startsAt: '9:05',
    notes: '',
    attachments: [],
    campusId: null,
    masterId: null,
    masterRev: null,
  };
  // Each takes 600 seconds, so from 9:05 the second one starts ten minutes later, at 09:15.
  const items = ['a', 'b'].map((id) => ({ ...cleanItem({ type: 'header', title: id, durationSec: 600 }), id }));
  // Looks at the id alone. Nobody holds `a` itself, so it falls to Ada, who holds the service; `b`
  // has a holder of its own, who goes before her.
  const lockedBy = (_kind: string, id: string) => ({ sunday: { name: 'Ada' }, b: { name: 'Ben' } })[id] ?? null;
  const described = describeService(service, items, { ...sources, lockedBy });
  expect(described.items.map(({ title, startsAt, lockedBy: holder }) => [title, startsAt, holder?.name])).toEqual([
    ['a', '09:05', 'Ada'],
    ['b', '09:15', 'Ben'],
  ]);
});
