import type { Database } from 'better-sqlite3';
import { normaliseThemeDef } from '../../../shared/library/cleanTheme.ts';
import type { Theme } from '../../../shared/library/themes.ts';

interface ThemeRow {
  id: string;
  name: string;
  definition: string;
  is_default: number;
}

const LIST = 'SELECT id, name, definition, is_default FROM themes ORDER BY is_default DESC, name COLLATE NOCASE';

const statements = (db: Database) => ({
  list: db.prepare<[], ThemeRow>(LIST),
  first: db.prepare<[], ThemeRow>(`${LIST} LIMIT 1`),
  get: db.prepare<[id: string], ThemeRow>('SELECT id, name, definition, is_default FROM themes WHERE id = ?'),
  clearDefault: db.prepare<[except: string]>('UPDATE themes SET is_default = 0 WHERE is_default = 1 AND id <> ?'),
  put: db.prepare<[ThemeRow]>(`
    INSERT INTO themes (id, name, definition, is_default) VALUES (@id, @name, @definition, @is_default)
    ON CONFLICT (id) DO UPDATE SET
      name = excluded.name, definition = excluded.definition, is_default = excluded.is_default, updated_at = excluded.updated_at
  `),
  remove: db.prepare<[id: string]>('DELETE FROM themes WHERE id = ?'),
});

export class ThemesRepo {
  readonly #db: Database;
  readonly #sql: ReturnType<typeof statements>;

  constructor(db: Database) {
    this.#db = db;
    this.#sql = statements(db);
  }

  /** The default theme first. */
  list(): Theme[] {
    return this.#sql.list.all().map(toTheme);
  }

  get(id: string): Theme | null {
    const row = this.#sql.get.get(id);
    return row ? toTheme(row) : null;
  }

  /** Of a library without one it is the first. Every item that is drawn may ask, so the others are not read. */
  default(): Theme | null {
    const row = this.#sql.first.get();
    return row ? toTheme(row) : null;
  }

  /** A default theme takes the mark from the one that had it. */
  put({ id, name, isDefault, def }: Theme): void {
    this.#db.transaction(() => {
      if (isDefault) this.#sql.clearDefault.run(id);
      this.#sql.put.run({ id, name, definition: JSON.stringify(def), is_default: isDefault ? 1 : 0 });
    })();
  }

  /** What was shown in it is shown in the default theme from then on. */
  remove(id: string): void {
    this.#sql.remove.run(id);
  }

  /** The files that any theme shows. */
  mediaIds(): Set<string> {
    const shown = this.list().flatMap(({ def: { background, graphic } }) => [
      background.kind === 'color' ? null : background.mediaId,
      graphic?.mediaId ?? null,
    ]);
    return new Set(shown.filter((id) => id !== null));
  }
}

const toTheme = ({ id, name, definition, is_default }: ThemeRow): Theme => ({
  id,
  name,
  isDefault: is_default === 1,
  def: normaliseThemeDef(JSON.parse(definition)),
});
