/*
 * Keeps the message templates in their table and lists them by position. The statements are
 * prepared once for each repo, and every method runs one of them.
 */
import type { Database } from 'better-sqlite3';
import type { MessageTemplate } from '../../shared/library/messageTemplates.ts';

/**
 * A new row gets the highest position plus one, or 0 in an empty table. On a known id the update
 * leaves `position` out, which keeps the place, and `updated_at` takes the value that a new row
 * would have had.
 */
const statements = (db: Database) => ({
  list: db.prepare<[], MessageTemplate>('SELECT id, name, template, style, targets FROM message_templates ORDER BY position, name'),
  get: db.prepare<[id: string], MessageTemplate>('SELECT id, name, template, style, targets FROM message_templates WHERE id = ?'),
  put: db.prepare<[MessageTemplate]>(`
    INSERT INTO message_templates (id, name, template, style, targets, position)
    VALUES (@id, @name, @template, @style, @targets, (SELECT coalesce(max(position) + 1, 0) FROM message_templates))
    ON CONFLICT (id) DO UPDATE SET
      name = excluded.name, template = excluded.template, style = excluded.style, targets = excluded.targets, updated_at = excluded.updated_at
  `),
  remove: db.prepare<[id: string]>('DELETE FROM message_templates WHERE id = ?'),
});

export class MessageTemplatesRepo {
  readonly #sql: ReturnType<typeof statements>;

  constructor(db: Database) {
    this.#sql = statements(db);
  }

  list(): MessageTemplate[] {
    return this.#sql.list.all();
  }

  get(id: string): MessageTemplate | null {
    return this.#sql.get.get(id) ?? null;
  }

  /** One that is stored already keeps its place; any other goes last. */
  put(template: MessageTemplate): void {
    this.#sql.put.run(template);
  }

  /**
   * An id that is not stored deletes no row and raises no error.
   */
  remove(id: string): void {
    this.#sql.remove.run(id);
  }
}
