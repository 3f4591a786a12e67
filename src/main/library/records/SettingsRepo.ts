import type { Database } from 'better-sqlite3';
import { DEFAULT_SETTINGS, isSettingKey, type SettingKey, type Settings } from '../../../shared/library/settings.ts';

export interface SettingsRepoNeeds {
  db: Database;
  /** What the secret store holds under that name. */
  secret(name: string): string | null;
  /** Null forgets it. Fails where this computer cannot protect it. */
  keepSecret(name: string, value: string | null): void;
}

/** `quietly` is true for what came from the church's library. */
export type SettingListener = (key: SettingKey, quietly: boolean) => void;

/** It opens another computer, so neither the library's file nor the studio gets to see it. */
const SECRET = 'follow.token';

/** What the automation writes for itself is too much for the studio at each change of a setting; it has its own state. */
const NOT_SHOWN: ReadonlySet<string> = new Set<SettingKey>([SECRET, 'automation.checkedAt', 'automation.log']);

const statements = (db: Database) => ({
  all: db.prepare<[], { key: string; value: string }>('SELECT key, value FROM settings'),
  get: db.prepare<[key: string], string>('SELECT value FROM settings WHERE key = ?').pluck(),
  put: db.prepare<[key: string, value: string]>(`
    INSERT INTO settings (key, value) VALUES (?, ?)
    ON CONFLICT (key) DO UPDATE SET value = excluded.value, updated_at = excluded.updated_at
  `),
  remove: db.prepare<[key: string]>('DELETE FROM settings WHERE key = ?'),
});

/** Stores what it is given: a value from outside goes through its validator first. */
export class SettingsRepo {
  readonly #needs: SettingsRepoNeeds;
  readonly #sql: ReturnType<typeof statements>;
  readonly #listeners: SettingListener[] = [];

  constructor(needs: SettingsRepoNeeds) {
    this.#needs = needs;
    this.#sql = statements(needs.db);
  }

  /** For the studio. It reads passages itself: their words, which schedules take along for players, are too much for it as well. */
  all(): Settings {
    const stored = this.#sql.all.all().filter(({ key }) => isSettingKey(key) && !NOT_SHOWN.has(key));
    const all: Settings = {
      ...structuredClone(DEFAULT_SETTINGS),
      ...Object.fromEntries(stored.map(({ key, value }) => [key, JSON.parse(value)])),
    };
    return { ...all, 'automation.schedules': all['automation.schedules'].map(({ scripture: _, ...schedule }) => schedule) };
  }

  get<K extends SettingKey>(key: K): Settings[K] {
    const stored = key === SECRET ? JSON.stringify(this.#secret()) : this.#sql.get.get(key);
    return stored === undefined ? structuredClone(DEFAULT_SETTINGS[key]) : JSON.parse(stored);
  }

  set<K extends SettingKey>(key: K, value: Settings[K]): void {
    this.#write(key, value, { quietly: false });
  }

  /** Only for what came from the church's library: it is not sent back there. */
  setQuietly<K extends SettingKey>(key: K, value: Settings[K]): void {
    this.#write(key, value, { quietly: true });
  }

  /** Called after each write, for as long as the program runs. */
  watch(listener: SettingListener): void {
    this.#listeners.push(listener);
  }

  /** An older library holds it in the clear. */
  #secret(): string | null {
    const clear = this.#sql.get.get(SECRET);
    if (clear !== undefined) this.#keepSecret(JSON.parse(clear));
    return this.#needs.secret(SECRET);
  }

  #keepSecret(value: unknown): void {
    this.#needs.keepSecret(SECRET, typeof value === 'string' ? value : null);
    this.#sql.remove.run(SECRET);
  }

  #write(key: SettingKey, value: unknown, { quietly }: { quietly: boolean }): void {
    if (key === SECRET) this.#keepSecret(value);
    else this.#sql.put.run(key, JSON.stringify(value));
    for (const listener of this.#listeners) listener(key, quietly);
  }
}
