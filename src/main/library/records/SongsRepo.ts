/*
 * Stores songs in SQLite and reads them back as whole songs, search results or short outlines. A
 * write runs in one transaction that clears the song's old slides and index entry before it writes
 * the new ones, so a failure leaves the earlier state. Listing takes one of two routes, full-text
 * search or order by title, and both end in the same summary rows. Outlines are kept in memory
 * until the song is written or removed through this class.
 */
import type { Database } from 'better-sqlite3';
import { cleanChoice, partOf } from '../../../shared/library/cleaning.ts';
import { songKeyOf } from '../../../shared/library/musicKeys.ts';
import { playOrder, SECTION_TYPES, type Song, type SongDraft, type SongSection, type SongSummary } from '../../../shared/library/songs.ts';
import { splitPages } from '../../../shared/show/songPages.ts';
import { firstByTitle } from './byTitle.ts';
import { SongIndex } from './SongIndex.ts';
import { songQuery } from './songQuery.ts';

interface SongRow {
  id: string;
  title: string;
  author: string | null;
  copyright: string | null;
  ccli_number: string | null;
  /**
   * JSON text, written by put() and parsed by get().
   */
  arrangement: string;
  theme_id: string | null;
}

interface SongOutline extends Pick<Song, 'title' | 'author'> {
  /** As its chords are written. */
  key: string | null;
  /**
   * Counted in pages along the play order, not in stored sections.
   */
  slideCount: number;
}

interface SummaryRow extends Pick<SongRow, 'id' | 'title' | 'author' | 'ccli_number'> {
  /** Of the first section. */
  text: string | null;
}

interface SectionRow {
  section_type: string | null;
  section_label: string | null;
  /**
   * JSON of what a section has besides its label and type, which have columns of their own.
   */
  content: string;
}

/**
 * A subquery rather than a join, so a song without sections still gives a row; its text is then
 * null.
 */
const SUMMARY = `songs.id, songs.title, author, ccli_number, (
  SELECT json_extract(content, '$.text') FROM slides WHERE owner_type = 'song' AND owner_id = songs.id ORDER BY position LIMIT 1
) AS text`;

/**
 * `summaries` takes its row ids as one JSON array. The key of json_each is the index in that
 * array, so ordering by it returns the songs in the order asked for, and CROSS JOIN makes SQLite
 * walk the array first. In `search`, bm25 gives better hits lower numbers, hence the ascending
 * order. `put` looks the theme up while inserting, so the id of a theme that does not exist is
 * stored as null.
 */
const statements = (db: Database) => ({
  // Both are in the index of titles, so that the songs themselves are not read.
  titles: db.prepare<[], { rowid: number; title: string }>('SELECT rowid, title FROM songs ORDER BY title COLLATE NOCASE'),
  summaries: db.prepare<[rowids: string], SummaryRow>(
    `SELECT ${SUMMARY} FROM json_each(?) AS wanted CROSS JOIN songs ON songs.rowid = wanted.value ORDER BY wanted.key`,
  ),
  // A hit in the title weighs eight times one in the words. Only the best hits are read from the tables.
  search: db.prepare<[query: string, limit: number], SummaryRow>(`
    SELECT ${SUMMARY} FROM (
      SELECT rowid AS hit, bm25(songs_fts, 0, 8, 1) AS score FROM songs_fts WHERE songs_fts MATCH ? ORDER BY score LIMIT ?
    )
    JOIN songs_fts ON songs_fts.rowid = hit JOIN songs ON songs.id = song_id
    ORDER BY score, songs.title COLLATE NOCASE
  `),
  get: db.prepare<[id: string], SongRow & { updated_at: string }>('SELECT * FROM songs WHERE id = ?'),
  sections: db.prepare<[id: string], SectionRow>(
    "SELECT section_type, section_label, content FROM slides WHERE owner_type = 'song' AND owner_id = ? ORDER BY position",
  ),
  put: db.prepare<[SongRow]>(`
    INSERT INTO songs (id, title, author, copyright, ccli_number, arrangement, theme_id)
    VALUES (@id, @title, @author, @copyright, @ccli_number, @arrangement, (SELECT id FROM themes WHERE id = @theme_id))
    ON CONFLICT (id) DO UPDATE SET
      title = excluded.title, author = excluded.author, copyright = excluded.copyright, ccli_number = excluded.ccli_number,
      arrangement = excluded.arrangement, theme_id = excluded.theme_id, updated_at = excluded.updated_at
  `),
  putSection: db.prepare<[SectionRow & { id: string; owner_id: string; position: number }]>(`
    INSERT INTO slides (id, owner_type, owner_id, section_type, section_label, position, content)
    VALUES (@id, 'song', @owner_id, @section_type, @section_label, @position, @content)
  `),
  remove: db.prepare<[id: string]>('DELETE FROM songs WHERE id = ?'),
  removeSections: db.prepare<[id: string]>("DELETE FROM slides WHERE owner_type = 'song' AND owner_id = ?"),
  usingTheme: db.prepare<[themeId: string], string>('SELECT id FROM songs WHERE theme_id = ?').pluck(),
});

/** A song stands in three places: its row, a slide for each section, and the search index. */
export class SongsRepo {
  readonly #db: Database;
  readonly #sql: ReturnType<typeof statements>;
  readonly #index: SongIndex;
  /**
   * By song id. Songs that were not found are not remembered, so one that is added later shows up
   * at once.
   */
  readonly #outlines = new Map<string, SongOutline>();

  constructor(db: Database) {
    this.#db = db;
    this.#sql = statements(db);
    this.#index = new SongIndex(db);
  }

  /** The best hits first; all songs by title when there is nothing to search for. */
  list(typed = '', limit = 500): SongSummary[] {
    const query = songQuery(typed);
    const rows = query === null ? this.#firstByTitle(limit) : this.#sql.search.all(query, limit);
    // The first line runs from the first character that is not blank to the end of its line, so
    // '\n \n Oh \nLord' gives 'Oh'.
    return rows.map(({ id, title, author, ccli_number, text }) => ({
      id,
      title,
      author,
      ccliNumber: ccli_number,
      firstLine: /\S.*/.exec(text ?? '')?.[0].trimEnd() ?? '',
    }));
  }

  get(id: string): Song | null {
    const row = this.#sql.get.get(id);
    if (!row) return null;
    return {
      id,
      title: row.title,
      author: row.author,
      copyright: row.copyright,
      ccliNumber: row.ccli_number,
      themeId: row.theme_id,
      sections: this.#sql.sections.all(id).map(toSection),
      arrangement: JSON.parse(row.arrangement),
      updatedAt: row.updated_at,
    };
  }

  /** What the service list and the stage say of it. Remembered, because the list is made anew whenever anything happens. */
  outline(id: string): SongOutline | null {
    const known = this.#outlines.get(id);
    if (known) return known;
    const song = this.get(id);
    if (!song) return null;
    // A section counts each time it is played: one of two pages played before and after one of a
    // single page gives 2 + 1 + 2 = 5.
    const slideCount = playOrder(song).reduce((count, { text }) => count + splitPages(text).length, 0);
    const outline = { title: song.title, author: song.author, key: songKeyOf(song.sections), slideCount };
    // What is written in a transaction may be taken back.
    if (!this.#db.inTransaction) this.#outlines.set(id, outline);
    return outline;
  }

  put({ id, title, author, copyright, ccliNumber, themeId, sections, arrangement }: SongDraft & { id: string }): void {
    // Dropped before the write, so a write that fails costs no more than reading the song again.
    this.#outlines.delete(id);
    this.#db.transaction(() => {
      // The old slides must go first, because the new ones take the same ids. A new song skips
      // this, which spares the index a search through its entries for one that is not there.
      if (this.#sql.get.get(id)) this.#removeParts(id);
      this.#sql.put.run({
        id,
        title,
        author,
        copyright,
        ccli_number: ccliNumber,
        arrangement: JSON.stringify(arrangement),
        theme_id: themeId,
      });
      // Slide ids come from the position, 'a:0', 'a:1' and so on, so they belong to a place and
      // not to a section that moves. The rest pattern stores whatever other fields a section has,
      // but toSection() returns only those it names: a new field has to be added there as well.
      for (const [position, { label, type, ...content }] of sections.entries()) {
        this.#sql.putSection.run({
          id: `${id}:${position}`,
          owner_id: id,
          position,
          section_type: type,
          section_label: label,
          content: JSON.stringify(content),
        });
      }
      // The line break keeps the last word of one section apart from the first of the next. Chords
      // and translations are not put in the index.
      this.#index.add(id, title, sections.map(({ text }) => text).join('\n'));
    })();
  }

  remove(id: string): void {
    this.#outlines.delete(id);
    this.#db.transaction(() => {
      // An id that is not stored passes through without an error, since each delete then simply
      // matches nothing.
      this.#removeParts(id);
      this.#sql.remove.run(id);
    })();
  }

  /** The ids of the songs that are drawn anew when the theme changes. */
  usingTheme(themeId: string): string[] {
    return this.#sql.usingTheme.all(themeId);
  }

  /**
   * Works in two steps: the order is settled on titles and row ids alone, and then the full
   * summaries are read just for the songs that were picked.
   */
  #firstByTitle(limit: number): SummaryRow[] {
    const first = firstByTitle(this.#sql.titles.all(), limit);
    return this.#sql.summaries.all(JSON.stringify(first.map(({ rowid }) => rowid)));
  }

  /**
   * Call it inside a transaction and before the new parts are added: it deletes by song id, so it
   * would take new ones along with the old.
   */
  #removeParts(id: string): void {
    this.#sql.removeSections.run(id);
    this.#index.remove(id);
  }
}

/**
 * The position is the index that map() passes in, so a section without a label, or with an empty
 * one, is numbered from 1 by its place. Empty chords and translations add no property at all,
 * because spreading false or an empty string adds nothing.
 */
function toSection({ section_type, section_label, content }: SectionRow, position: number): SongSection {
  // Stored content may lack fields or hold other types, so each one is checked before it is used.
  const { text, chords, translation } = partOf(JSON.parse(content));
  return {
    label: section_label || `Section ${position + 1}`,
    type: cleanChoice(section_type, SECTION_TYPES, 'other'),
    text: typeof text === 'string' ? text : '',
    ...(typeof chords === 'string' && chords && { chords }),
    ...(typeof translation === 'string' && translation && { translation }),
  };
}
