/*
 * Stores stage layouts as JSON and runs each definition through cleanStageLayout() both when
 * writing and when reading, so a row that was stored uncleaned still comes out cleaned. Removal
 * notes the creation time in memory, and a later put() of the same id on this instance uses it
 * again, which keeps the layout's place in the list.
 */
import type { Database } from 'better-sqlite3';
import { cleanStageLayout, type StageLayout } from '../../../shared/library/stageLayouts.ts';

interface LayoutRow {
  id: string;
  name: string;
  layout: string;
}

/**
 * In `put`, created_at is the remembered time if there is one and otherwise the current UTC time.
 * An update of an existing row leaves it alone.
 */
const statements = (db: Database) => ({
  list: db.prepare<[], LayoutRow>('SELECT id, name, layout FROM stage_layouts ORDER BY created_at, name'),
  get: db.prepare<[id: string], LayoutRow>('SELECT id, name, layout FROM stage_layouts WHERE id = ?'),
  put: db.prepare<[LayoutRow & { made_at: string | null }]>(`
    INSERT INTO stage_layouts (id, name, layout, created_at)
    VALUES (@id, @name, @layout, coalesce(@made_at, strftime('%Y-%m-%dT%H:%M:%fZ', 'now')))
    ON CONFLICT (id) DO UPDATE SET name = excluded.name, layout = excluded.layout, updated_at = excluded.updated_at
  `),
  clearOutputs: db.prepare<[id: string]>('UPDATE outputs SET stage_layout_id = NULL WHERE stage_layout_id = ?'),
  remove: db.prepare<[id: string], string>('DELETE FROM stage_layouts WHERE id = ? RETURNING created_at').pluck(),
});

export class StageLayoutsRepo {
  readonly #db: Database;
  readonly #sql: ReturnType<typeof statements>;
  /** Of those that were removed: when that is undone, they stand where they stood. */
  readonly #madeAt = new Map<string, string>();

  constructor(db: Database) {
    this.#db = db;
    this.#sql = statements(db);
  }

  /** The oldest first. */
  list(): StageLayout[] {
    return this.#sql.list.all().map(toLayout);
  }

  get(id: string): StageLayout | null {
    const row = this.#sql.get.get(id);
    return row ? toLayout(row) : null;
  }

  put({ id, name, def }: StageLayout): void {
    this.#sql.put.run({ id, name, layout: JSON.stringify(cleanStageLayout(def)), made_at: this.#madeAt.get(id) ?? null });
  }

  /** Its outputs show the built-in layout from then on. */
  remove(id: string): void {
    this.#db.transaction(() => {
      // Outputs let go of the layout before its row is deleted, and the transaction makes both
      // happen or neither.
      this.#sql.clearOutputs.run(id);
      // Undefined means that no such layout was stored, so there is no time to remember.
      const madeAt = this.#sql.remove.get(id);
      if (madeAt !== undefined) this.#madeAt.set(id, madeAt);
    })();
  }
}

const toLayout = ({ id, name, layout }: LayoutRow): StageLayout => ({ id, name, def: cleanStageLayout(JSON.parse(layout)) });
