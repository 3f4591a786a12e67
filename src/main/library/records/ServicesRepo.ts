import { isDeepStrictEqual } from 'node:util';
import type { Database } from 'better-sqlite3';
import { type ItemPlan, itemPlan, type ServiceItem } from '../../../shared/library/serviceItems.ts';
import type { Service, ServiceSummary } from '../../../shared/library/services.ts';
import { rekey } from '../../../shared/library/sortKeys.ts';
import { type ItemRow, toItem, toRow } from './serviceItemRows.ts';

interface ServiceRow {
  id: string;
  title: string;
  scheduled_for: string | null;
  starts_at: string | null;
  notes: string | null;
  attachments: string;
  campus_id: string | null;
  master_id: string | null;
  master_rev: number | null;
}

type KeyedRow = ItemRow & { sort_key: string };

/** What a service has that was not given. */
const EMPTY = { startsAt: null, notes: '', attachments: [], campusId: null, masterId: null, masterRev: null };

const COLUMNS = `id, item_type, ref_id, settings, theme_id, sort_key, duration_sec, notes, attachments, music_key, audio_ref, master_item_id,
  overridden`;
/** Behind every item, until the service is numbered anew. */
const LAST = 1_000_000;

const statements = (db: Database) => ({
  list: db.prepare<[], ServiceSummary>(`
    SELECT id, title, scheduled_for AS scheduledFor, campus_id AS campusId, master_id AS masterId,
      (SELECT count(*) FROM service_items WHERE service_id = services.id) AS itemCount
    FROM services ORDER BY coalesce(scheduled_for, created_at) DESC, title
  `),
  get: db.prepare<[id: string], ServiceRow>('SELECT * FROM services WHERE id = ?'),
  put: db.prepare<[ServiceRow & { made_at: string | null }]>(`
    INSERT INTO services (id, title, scheduled_for, starts_at, notes, attachments, campus_id, master_id, master_rev, created_at)
    VALUES (@id, @title, @scheduled_for, @starts_at, @notes, @attachments, @campus_id, @master_id, @master_rev,
      coalesce(@made_at, strftime('%Y-%m-%dT%H:%M:%fZ', 'now')))
    ON CONFLICT (id) DO UPDATE SET
      title = excluded.title, scheduled_for = excluded.scheduled_for, starts_at = excluded.starts_at, notes = excluded.notes,
      attachments = excluded.attachments, campus_id = excluded.campus_id, master_id = excluded.master_id,
      master_rev = excluded.master_rev, updated_at = excluded.updated_at
  `),
  remove: db.prepare<[id: string], string>('DELETE FROM services WHERE id = ? RETURNING created_at').pluck(),

  items: db.prepare<[serviceId: string], ItemRow>(`SELECT ${COLUMNS} FROM service_items WHERE service_id = ? ORDER BY position`),
  item: db.prepare<[id: string], ItemRow & { service_id: string }>(`SELECT service_id, ${COLUMNS} FROM service_items WHERE id = ?`),
  itemIds: db.prepare<[serviceId: string], string>('SELECT id FROM service_items WHERE service_id = ?').pluck(),
  usingMedia: db.prepare<[ids: string], { title: string; items: number }>(`
    WITH wanted (id) AS (SELECT value FROM json_each(?))
    SELECT title, count(*) AS items FROM services JOIN service_items ON service_id = services.id
    WHERE (item_type = 'media' AND ref_id IN wanted)
      OR (item_type = 'countdown' AND EXISTS (SELECT 1 FROM json_tree(settings) WHERE atom IN wanted))
    GROUP BY services.id ORDER BY coalesce(scheduled_for, services.created_at) DESC, title
  `),
  theme: db.prepare<[id: string | null], string>('SELECT id FROM themes WHERE id = ?').pluck(),
  insertItem: db.prepare<[ItemRow & { service_id: string; position: number }]>(`
    INSERT INTO service_items (service_id, position, ${COLUMNS}) VALUES (@service_id, @position, ${COLUMNS.replace(/\w+/g, '@$&')})
  `),
  setKey: db.prepare<[key: string, id: string]>('UPDATE service_items SET sort_key = ? WHERE id = ?'),
  removeItem: db.prepare<[id: string], string>('DELETE FROM service_items WHERE id = ? RETURNING service_id').pluck(),
  removeItems: db.prepare<[serviceId: string]>('DELETE FROM service_items WHERE service_id = ?'),
  // No two items of a service may have one position, not even while they change places.
  clearPositions: db.prepare<[serviceId: string]>('UPDATE service_items SET position = -1 - position WHERE service_id = ?'),
  setPositions: db.prepare<[serviceId: string]>(`
    UPDATE service_items SET position = place
    FROM (SELECT id AS item, row_number() OVER (ORDER BY sort_key, id) - 1 AS place FROM service_items WHERE service_id = ?)
    WHERE id = item
  `),
});

/** Services and their items. The order of items lives in their keys, which the church's computers share; `position` follows it here. */
export class ServicesRepo {
  readonly #db: Database;
  readonly #sql: ReturnType<typeof statements>;
  /** Of those that were removed: when that is undone, they stand where they stood. */
  readonly #madeAt = new Map<string, string>();

  constructor(db: Database) {
    this.#db = db;
    this.#sql = statements(db);
  }

  /** The newest first. */
  list(): ServiceSummary[] {
    return this.#sql.list.all();
  }

  get(id: string): Service | null {
    const row = this.#sql.get.get(id);
    if (!row) return null;
    return {
      id,
      title: row.title,
      scheduledFor: row.scheduled_for,
      startsAt: row.starts_at,
      notes: row.notes ?? '',
      attachments: JSON.parse(row.attachments),
      campusId: row.campus_id,
      masterId: row.master_id,
      masterRev: row.master_rev,
    };
  }

  /** What is not given stays as it is stored. */
  put(given: Pick<Service, 'id' | 'title' | 'scheduledFor'> & Partial<Service>): void {
    const service: Service = { ...EMPTY, ...this.get(given.id), ...given };
    this.#sql.put.run({
      id: service.id,
      title: service.title,
      scheduled_for: service.scheduledFor,
      starts_at: service.startsAt,
      notes: service.notes || null,
      attachments: JSON.stringify(service.attachments),
      campus_id: service.campusId,
      master_id: service.masterId,
      master_rev: service.masterRev,
      made_at: this.#madeAt.get(service.id) ?? null,
    });
  }

  /** With its items. */
  remove(id: string): void {
    const madeAt = this.#sql.remove.get(id);
    if (madeAt !== undefined) this.#madeAt.set(id, madeAt);
  }

  items(serviceId: string): ServiceItem[] {
    return this.#sql.items.all(serviceId).map(toItem);
  }

  keyedItems(serviceId: string): { item: ServiceItem; key: string }[] {
    return this.rows(serviceId).map((row) => ({ item: toItem(row), key: row.sort_key }));
  }

  /** In whatever service it is. */
  item(id: string): { serviceId: string; item: ServiceItem; key: string } | null {
    const row = this.#sql.item.get(id);
    if (!row) return null;
    const { service_id: serviceId, sort_key: key } = row;
    if (key !== null) return { serviceId, item: toItem(row), key };
    this.rows(serviceId);
    return this.item(id);
  }

  plan(itemId: string): ItemPlan | null {
    const row = this.#sql.item.get(itemId);
    return row ? itemPlan(toItem(row)) : null;
  }

  itemIds(serviceId: string): string[] {
    return this.#sql.itemIds.all(serviceId);
  }

  /** The services that show any of these files, in the order of the list, with the number of their items that do. */
  usingMedia(ids: readonly string[]): { title: string; items: number }[] {
    return this.#sql.usingMedia.all(JSON.stringify(ids));
  }

  /**
   * Makes this the whole list of the service, in this order. Answers the ids of the items that were added or changed, then of those
   * that were removed. An item that only stands at another number because of others has not changed.
   */
  setItems(serviceId: string, items: readonly ServiceItem[]): string[] {
    return this.#db.transaction(() => {
      const before = new Map(this.rows(serviceId).map((row) => [row.id, row]));
      const keys = rekey(items.map(({ id }) => before.get(id)?.sort_key ?? null));
      const rows = items.map((item, position) => this.#toRow(item, keys[position] ?? ''));
      this.#sql.removeItems.run(serviceId);
      for (const [position, row] of rows.entries()) this.#sql.insertItem.run({ ...row, service_id: serviceId, position });

      const changed = rows.filter((row) => !isDeepStrictEqual(row, before.get(row.id))).map(({ id }) => id);
      for (const { id } of rows) before.delete(id);
      return [...changed, ...before.keys()];
    })();
  }

  /** One item as the church's library has it, at its place there; it may come from another service. */
  putItem(serviceId: string, item: ServiceItem, key: string): void {
    this.#db.transaction(() => {
      const from = this.#sql.removeItem.get(item.id);
      this.#sql.insertItem.run({ ...this.#toRow(item, key), service_id: serviceId, position: LAST });
      this.renumber(serviceId);
      if (from !== undefined && from !== serviceId) this.renumber(from);
    })();
  }

  removeItem(id: string): void {
    this.#db.transaction(() => {
      const serviceId = this.#sql.removeItem.get(id);
      if (serviceId !== undefined) this.renumber(serviceId);
    })();
  }

  /** In order, each with a key: items from before there were keys get theirs now. */
  rows(serviceId: string): KeyedRow[] {
    const rows = this.#sql.items.all(serviceId);
    if (rows.every(hasKey)) return rows;
    const keys = rekey(rows.map((row) => row.sort_key));
    const keyed = rows.map((row, position) => ({ ...row, sort_key: keys[position] ?? '' }));
    this.#db.transaction(() => {
      for (const row of keyed) this.#sql.setKey.run(row.sort_key, row.id);
    })();
    return keyed;
  }

  /** Makes the positions follow the keys. */
  renumber(serviceId: string): void {
    this.#db.transaction(() => {
      this.rows(serviceId);
      this.#sql.clearPositions.run(serviceId);
      this.#sql.setPositions.run(serviceId);
    })();
  }

  /** A theme that another computer deleted meanwhile counts as none. */
  #toRow(item: ServiceItem, key: string): ItemRow {
    return toRow({ ...item, themeId: this.#sql.theme.get(item.themeId) ?? null }, key);
  }
}

const hasKey = (row: ItemRow): row is KeyedRow => row.sort_key !== null;
