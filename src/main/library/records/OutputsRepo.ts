/*
 * Stores outputs in one table and translates between the nested objects the program uses and the
 * flat rows SQLite holds. Writes pass through toRow and reads through toOutput, so the two must
 * stay exact inverses. The column list is written once, and the SQL for reading, inserting and
 * updating is built from it.
 */
import { randomUUID } from 'node:crypto';
import type { Database } from 'better-sqlite3';
import type { Output } from '../../../shared/library/outputs.ts';

/**
 * The keys are both the column names and the names of the bound parameters, so a new column has to
 * be added here, in COLUMNS and in both converters. Flags are numbers because better-sqlite3 does
 * not bind booleans.
 */
interface OutputRow {
  id: string;
  name: string;
  kind: Output['kind'];
  display_id: number | null;
  display_label: string | null;
  mode: Output['mode'];
  enabled: number;
  position: number;
  layer_mask: number;
  theme_id: string | null;
  ndi_enabled: number;
  ndi_name: string | null;
  ndi_alpha: number;
  stage_layout_id: string | null;
  captions: number;
  background_source: 'ndi' | 'cast' | 'device' | null;
  background_id: string | null;
  background_name: string | null;
  channel_id: string | null;
}

const COLUMNS = `id, name, kind, display_id, display_label, mode, enabled, position, layer_mask, theme_id, ndi_enabled, ndi_name, ndi_alpha,
  stage_layout_id, captions, background_source, background_id, background_name, channel_id`;

/** A theme that another computer deleted meanwhile counts as none. */
const VALUES = COLUMNS.replace(/\w+/g, '@$&').replace('@theme_id', '(SELECT id FROM themes WHERE id = @theme_id)');

/**
 * Outputs with equal positions are listed in the order they were made. The update assigns one row
 * of values to one row of columns, so both lists must run in the same order; since both come from
 * COLUMNS, they do.
 */
const statements = (db: Database) => ({
  list: db.prepare<[], OutputRow>(`SELECT ${COLUMNS} FROM outputs ORDER BY position, created_at, rowid`),
  get: db.prepare<[id: string], OutputRow>(`SELECT ${COLUMNS} FROM outputs WHERE id = ?`),
  nextPosition: db.prepare<[], number>('SELECT coalesce(max(position) + 1, 0) FROM outputs').pluck(),
  insert: db.prepare<[OutputRow]>(`INSERT INTO outputs (${COLUMNS}) VALUES (${VALUES})`),
  update: db.prepare<[OutputRow]>(
    `UPDATE outputs SET (${COLUMNS}, updated_at) = (${VALUES}, strftime('%Y-%m-%dT%H:%M:%fZ', 'now')) WHERE id = @id`,
  ),
  remove: db.prepare<[id: string]>('DELETE FROM outputs WHERE id = ?'),
});

export class OutputsRepo {
  readonly #sql: ReturnType<typeof statements>;

  constructor(db: Database) {
    this.#sql = statements(db);
  }

  list(): Output[] {
    return this.#sql.list.all().map(toOutput);
  }

  get(id: string): Output | null {
    const row = this.#sql.get.get(id);
    return row ? toOutput(row) : null;
  }

  /**
   * One past the highest position, so 6 after 0 and 5, and 0 in an empty table. Gaps are not
   * reused. The query gives a row even then; the fallback here satisfies the type.
   */
  nextPosition(): number {
    return this.#sql.nextPosition.get() ?? 0;
  }

  /**
   * Nothing is reserved in the database: the id counts once an output is inserted with it.
   */
  newId(): string {
    return randomUUID();
  }

  insert(output: Output): void {
    this.#sql.insert.run(toRow(output));
  }

  /** One that is gone stays gone. */
  update(output: Output): void {
    this.#sql.update.run(toRow(output));
  }

  /**
   * An unknown id deletes nothing and is no error.
   */
  remove(id: string): void {
    this.#sql.remove.run(id);
  }
}

/**
 * A background needs both a source and an id; if either is null or empty, it is read as none. A
 * missing name alone becomes an empty string.
 */
const toOutput = (row: OutputRow): Output => ({
  id: row.id,
  name: row.name,
  kind: row.kind,
  displayId: row.display_id,
  displayLabel: row.display_label,
  mode: row.mode,
  enabled: row.enabled === 1,
  position: row.position,
  layerMask: row.layer_mask,
  themeId: row.theme_id,
  ndi: { enabled: row.ndi_enabled === 1, name: row.ndi_name, alpha: row.ndi_alpha === 1 },
  stageLayoutId: row.stage_layout_id,
  captions: row.captions === 1,
  background:
    row.background_source && row.background_id
      ? { source: row.background_source, id: row.background_id, name: row.background_name ?? '' }
      : null,
  channel: row.channel_id,
});

/**
 * An output without a background writes null to all three background columns, which also clears an
 * earlier one on update.
 */
const toRow = (output: Output): OutputRow => ({
  id: output.id,
  name: output.name,
  kind: output.kind,
  display_id: output.displayId,
  display_label: output.displayLabel,
  mode: output.mode,
  enabled: Number(output.enabled),
  position: output.position,
  layer_mask: output.layerMask,
  theme_id: output.themeId,
  ndi_enabled: Number(output.ndi.enabled),
  ndi_name: output.ndi.name,
  ndi_alpha: Number(output.ndi.alpha),
  stage_layout_id: output.stageLayoutId,
  captions: Number(output.captions),
  background_source: output.background?.source ?? null,
  background_id: output.background?.id ?? null,
  background_name: output.background?.name ?? null,
  channel_id: output.channel,
});
