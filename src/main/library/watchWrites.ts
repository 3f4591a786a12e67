import type { Database } from 'better-sqlite3';

const every = (table: string) => [`INSERT ON ${table}`, `UPDATE ON ${table}`, `DELETE ON ${table}`];

/** Sections are written with their song, and slides with their presentation. */
const WRITES = {
  songs: every('songs'),
  presentations: every('presentations'),
  media: ['INSERT ON media', 'UPDATE OF kind, path, file_name, size_bytes, sha256, settings ON media', 'DELETE ON media'],
  // What pages find out about a file: no screen shows it, and no item is called by it.
  measures: ['UPDATE OF width, height, duration_ms, thumbnail_path ON media'],
  themes: every('themes'),
  services: every('services'),
  serviceItems: every('service_items'),
  templates: every('message_templates'),
  stageLayouts: every('stage_layouts'),
  outputs: every('outputs'),
};

/** Records of the library. */
export type Written = keyof typeof WRITES;

/** Hears of each record that is written, whoever writes it: an edit, its undo, the end of a theme that songs were shown in. */
export function watchWrites(db: Database, onWrite: (records: Written) => void): void {
  db.function('written', (records: Written) => {
    // The database takes no answer.
    onWrite(records);
  });
  for (const [records, events] of Object.entries(WRITES)) {
    for (const [place, event] of events.entries()) {
      // Temporary: it belongs to this connection and is never stored.
      db.exec(`CREATE TEMP TRIGGER ${records}_${place} AFTER ${event} BEGIN SELECT written('${records}'); END`);
    }
  }
}
