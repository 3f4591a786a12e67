import type { Database } from 'better-sqlite3';

const statements = (db: Database) => ({
  all: db.prepare<[], { rowid: number; song_id: string }>('SELECT rowid, song_id FROM songs_fts'),
  insert: db.prepare<[id: string, title: string, lyrics: string]>('INSERT INTO songs_fts (song_id, title, lyrics) VALUES (?, ?, ?)'),
  removeAt: db.prepare<[rowid: number | bigint, id: string]>('DELETE FROM songs_fts WHERE rowid = ? AND song_id = ?'),
  remove: db.prepare<[id: string]>('DELETE FROM songs_fts WHERE song_id = ?'),
});

/**
 * The search index. It reads all of its entries to find the one of a song, which would make a change of a thousand songs take
 * seconds; so this remembers where they stand.
 */
export class SongIndex {
  readonly #sql: ReturnType<typeof statements>;
  /** Row by song id; read when the first entry is removed. */
  #rows: Map<string, number | bigint> | null = null;

  constructor(db: Database) {
    this.#sql = statements(db);
  }

  add(id: string, title: string, lyrics: string): void {
    const { lastInsertRowid } = this.#sql.insert.run(id, title, lyrics);
    this.#rows?.set(id, lastInsertRowid);
  }

  remove(id: string): void {
    this.#rows ??= new Map(this.#sql.all.all().map(({ rowid, song_id }) => [song_id, rowid]));
    const row = this.#rows.get(id);
    this.#rows.delete(id);
    if (row !== undefined && this.#sql.removeAt.run(row, id).changes > 0) return;
    // A transaction that was rolled back has moved it, or another connection has written it.
    this.#sql.remove.run(id);
  }
}
