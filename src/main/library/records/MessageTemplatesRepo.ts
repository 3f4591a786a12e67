/*
 * Keeps message templates in one table, ordered by a position that callers neither see nor set.
 * Saving is an upsert that leaves the position of a stored row alone. Removal hands the freed
 * position to a map in memory, from which a later save of the same id takes it back, so undo has
 * to go through the same repository object.
 */
import type { Database } from 'better-sqlite3';
import type { MessageTemplate } from '../../../shared/library/messageTemplates.ts';

const statements = (db: Database) => ({
  list: db.prepare<[], MessageTemplate>('SELECT id, name, template, style, targets FROM message_templates ORDER BY position, name'),
  get: db.prepare<[id: string], MessageTemplate>('SELECT id, name, template, style, targets FROM message_templates WHERE id = ?'),
  put: db.prepare<[MessageTemplate & { place: number | null }]>(`
    INSERT INTO message_templates (id, name, template, style, targets, position)
    VALUES (@id, @name, @template, @style, @targets, coalesce(@place, (SELECT max(position) + 1 FROM message_templates), 0))
    ON CONFLICT (id) DO UPDATE SET
      name = excluded.name, template = excluded.template, style = excluded.style, targets = excluded.targets, updated_at = excluded.updated_at
  `),
  remove: db.prepare<[id: string], number>('DELETE FROM message_templates WHERE id = ? RETURNING position').pluck(),
});

export class MessageTemplatesRepo {
  readonly #sql: ReturnType<typeof statements>;
  /** Where those stood that were removed: when that is undone, they go there. */
  readonly #places = new Map<string, number>();

  constructor(db: Database) {
    this.#sql = statements(db);
  }

  list(): MessageTemplate[] {
    return this.#sql.list.all();
  }

  get(id: string): MessageTemplate | null {
    return this.#sql.get.get(id) ?? null;
  }

  /** One that is stored already keeps its place, and one that was removed gets it back; any other goes last. */
  put(template: MessageTemplate): void {
    // With null the SQL takes the highest position plus one, or 0 in an empty table, where max()
    // is null.
    this.#sql.put.run({ ...template, place: this.#places.get(template.id) ?? null });
  }

  remove(id: string): void {
    // No row comes back for an unknown id, so a second removal does not overwrite the place
    // remembered from the first.
    const place = this.#sql.remove.get(id);
    if (place !== undefined) this.#places.set(id, place);
  }
}
