import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { systemClock } from '../src/main/base/clock.ts';
import { History } from '../src/main/library/edits/History.ts';
import { itemEdits } from '../src/main/library/edits/itemEdits.ts';
import { MediaRepo } from '../src/main/library/media/MediaRepo.ts';
import { openDatabase } from '../src/main/library/openDatabase.ts';
import { describeItem } from '../src/main/library/records/describeItem.ts';
import { PresentationsRepo } from '../src/main/library/records/PresentationsRepo.ts';
import { ServicesRepo } from '../src/main/library/records/ServicesRepo.ts';
import { SongsRepo } from '../src/main/library/records/SongsRepo.ts';
import { cleanItem } from '../src/shared/library/cleanItem.ts';
import type { ServiceItem } from '../src/shared/library/serviceItems.ts';
import { compare } from './compare.ts';

const folder = mkdtempSync(join(tmpdir(), 'orvella-bench-'));
const { db } = openDatabase(join(folder, 'orvella.db'));
const services = new ServicesRepo(db);
const songs = new SongsRepo(db);
services.put({ id: 'sunday', title: 'Sunday', scheduledFor: null });

const words =
  'Amazing grace, how sweet the sound\nthat saved a wretch like me\n\nI once was lost, but now am found\nwas blind, but now I see';
const sections = Array.from({ length: 6 }, (_, verse) => ({ label: `Verse ${verse}`, type: 'verse' as const, text: words }));
const items = Array.from({ length: 300 }, (_, place): ServiceItem => {
  const id = `song-${place}`;
  songs.put({ id, title: id, author: null, copyright: null, ccliNumber: null, themeId: null, sections, arrangement: [] });
  return { ...cleanItem({ type: 'song', refId: id, notes: 'Softly', durationSec: 240 }), id };
});
services.setItems('sunday', items);

let order = items;
const rows = db.prepare('SELECT * FROM service_items').all();
const remove = db.prepare('DELETE FROM service_items');
const insert = db.prepare(`INSERT INTO service_items VALUES (${Object.keys(Object(rows[0])).map((column) => `@${column}`)})`);

// 300 items are to take less than 30 ms: more than 33 a second.
compare(
  'move one of 300 items',
  () => {
    order = [...order.slice(-1), ...order.slice(0, -1)];
    return services.setItems('sunday', order);
  },
  db.transaction(() => {
    remove.run();
    for (const row of rows) insert.run(row);
    return rows;
  }),
);

const sources = {
  songs,
  presentations: new PresentationsRepo(db),
  media: new MediaRepo({ db, folder, clock: systemClock, onFilesMoved() {} }),
  bibles: { label: (id: string) => id, reference: () => '' },
};
const describe = () => services.items('sunday').map((item) => describeItem(item, sources));
const titles = db.prepare('SELECT title, author FROM songs');
compare('describe 300 items', describe, () => titles.all());

// What the operator waits for: less than 50 ms, so more than 20 a second.
const history = new History({ db, onChange: describe });
itemEdits({ history, services }).moveItem('sunday', order[0]?.id ?? '', 150, 'Song');
compare(
  'undo or redo, then describe them',
  () => history.undo() || history.redo(),
  db.transaction(() => {
    remove.run();
    for (const row of rows) insert.run(row);
    return titles.all();
  }),
);
db.close();
rmSync(folder, { recursive: true });
