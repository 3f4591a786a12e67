/*
 * Stores presentations and their slides in two tables and joins them again on reading. A slide's
 * id, notes and position have columns of their own, while the rest of it is one JSON text. Saving
 * replaces the whole set of slides inside a transaction, so a reader finds either the old set or
 * the new one. Lists use summaries, which count slides without loading them.
 */
import { randomUUID } from 'node:crypto';
import type { Database } from 'better-sqlite3';
import { partOf } from '../../../shared/library/cleaning.ts';
import type { Presentation, PresentationSummary } from '../../../shared/library/presentations.ts';
import type { SlideDoc } from '../../../shared/library/slideDocs.ts';
import { firstByTitle } from './byTitle.ts';
import { isNamed, nameFilter } from './nameFilter.ts';

interface PresentationRow {
  id: string;
  title: string;
  source: Presentation['source'];
  theme_id: string | null;
}

/**
 * The content is JSON without the id and the notes, which toSlide puts back.
 */
interface SlideRow {
  id: string;
  content: string;
  notes: string | null;
}

const SUMMARIES = `
  SELECT id, title, source, (SELECT count(*) FROM slides WHERE owner_type = 'presentation' AND owner_id = presentations.id) AS slideCount
  FROM presentations`;

/**
 * In the upsert, excluded is the row that would have been inserted, with column defaults filled
 * in. That is how updated_at gets a value there although none is bound.
 */
const statements = (db: Database) => ({
  named: db.prepare<[{ filter: string }], Pick<PresentationRow, 'id' | 'title'>>(
    `SELECT id, title FROM presentations WHERE ${isNamed('title', '@filter')} ORDER BY title COLLATE NOCASE`,
  ),
  summary: db.prepare<[id: string], PresentationSummary>(`${SUMMARIES} WHERE id = ?`),
  get: db.prepare<[id: string], PresentationRow & { updated_at: string }>('SELECT * FROM presentations WHERE id = ?'),
  slides: db.prepare<[id: string], SlideRow>(
    "SELECT id, content, notes FROM slides WHERE owner_type = 'presentation' AND owner_id = ? ORDER BY position",
  ),
  put: db.prepare<[PresentationRow]>(`
    INSERT INTO presentations (id, title, source, theme_id)
    VALUES (@id, @title, @source, (SELECT id FROM themes WHERE id = @theme_id))
    ON CONFLICT (id) DO UPDATE SET
      title = excluded.title, source = excluded.source, theme_id = excluded.theme_id, updated_at = excluded.updated_at
  `),
  // A copy of a presentation may still have the slides' ids of the original.
  putSlide: db.prepare<[SlideRow & { fresh_id: string; owner_id: string; position: number }]>(`
    INSERT INTO slides (id, owner_type, owner_id, position, content, notes)
    VALUES (iif(EXISTS (SELECT 1 FROM slides WHERE id = @id), @fresh_id, @id), 'presentation', @owner_id, @position, @content, @notes)
  `),
  remove: db.prepare<[id: string]>('DELETE FROM presentations WHERE id = ?'),
  removeSlides: db.prepare<[id: string]>("DELETE FROM slides WHERE owner_type = 'presentation' AND owner_id = ?"),
  mediaIds: db
    .prepare<[], string>(`
      SELECT DISTINCT atom FROM slides, json_tree(content)
      WHERE owner_type = 'presentation' AND content LIKE '%mediaId":"%' AND key IN ('mediaId', 'videoMediaId') AND atom IS NOT NULL
    `)
    .pluck(),
});

export class PresentationsRepo {
  readonly #db: Database;
  readonly #sql: ReturnType<typeof statements>;

  constructor(db: Database) {
    this.#db = db;
    this.#sql = statements(db);
  }

  /** Those with the query in their title, by title. */
  list(query = '', limit = 500): PresentationSummary[] {
    const named = this.#sql.named.all({ filter: nameFilter(query) });
    // All matching titles are read, but slides are counted only for those within the limit. A null
    // summary becomes an empty list, which flatMap drops.
    return firstByTitle(named, limit).flatMap(({ id }) => this.summary(id) ?? []);
  }

  /** What the service list says of it, without reading its slides. */
  summary(id: string): PresentationSummary | null {
    return this.#sql.summary.get(id) ?? null;
  }

  /**
   * Gives null for an unknown id. Otherwise the slides come in order of position, and a
   * presentation without slides has an empty list.
   */
  get(id: string): Presentation | null {
    const row = this.#sql.get.get(id);
    if (!row) return null;
    const { title, source, theme_id, updated_at } = row;
    return { id, title, source, themeId: theme_id, slides: this.#sql.slides.all(id).map(toSlide), updatedAt: updated_at };
  }

  put({ id, title, source, themeId, slides }: Omit<Presentation, 'updatedAt'>): void {
    // transaction() returns a function, hence the call at the end. If a slide fails to be written,
    // the deletion and the title change are rolled back too.
    this.#db.transaction(() => {
      this.#sql.put.run({ id, title, source, theme_id: themeId });
      // This has to come before the inserts. While the old rows are there, putSlide would find
      // their ids taken and give the slides new ids at each save.
      this.#sql.removeSlides.run(id);
      for (const [position, { id: slideId, notes, ...content }] of slides.entries()) {
        // fresh_id is used only if the slide's id is taken, by another presentation or by an
        // earlier slide of this one. The caller is not told, so it must read the presentation
        // again to learn the new id.
        this.#sql.putSlide.run({
          id: slideId,
          fresh_id: randomUUID(),
          owner_id: id,
          position,
          content: JSON.stringify(content),
          notes: notes || null,
        });
      }
    })();
  }

  /**
   * Deletes the slides by their owner as well, since they would otherwise stay behind in their
   * table.
   */
  remove(id: string): void {
    this.#db.transaction(() => {
      this.#sql.removeSlides.run(id);
      this.#sql.remove.run(id);
    })();
  }

  /** The files that any slide shows. */
  mediaIds(): Set<string> {
    // The LIKE filter passes over slides without a file. It relies on JSON.stringify writing no
    // space after the colon, and on LIKE ignoring ASCII case, so that "videoMediaId" matches too.
    // json_tree then finds the keys at any depth.
    return new Set(this.#sql.mediaIds.all());
  }
}

/**
 * Fills in fields that the stored JSON lacks, so content without a videoMediaId reads as null.
 * Empty notes are stored as null and come back as an empty string. Content that is not valid JSON
 * throws.
 */
function toSlide({ id, content, notes }: SlideRow): SlideDoc {
  const { elements = [], background = null, videoMediaId = null }: Partial<SlideDoc> = partOf(JSON.parse(content));
  return { id, elements, background, notes: notes ?? '', videoMediaId };
}
