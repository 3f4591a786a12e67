import type { Database } from 'better-sqlite3';
import { failure } from '../../i18n/said.ts';

export interface SecretsNeeds {
  db: Database;
  /** So that only this user account can read it; null where it cannot be protected. */
  protect(text: string): Uint8Array | null;
  /** Null when another account made it. */
  reveal(secret: Uint8Array): string | null;
}

const statements = (db: Database) => ({
  get: db.prepare<[name: string], Uint8Array>('SELECT value FROM secrets WHERE name = ?').pluck(),
  put: db.prepare<[name: string, value: Uint8Array]>(`
    INSERT INTO secrets (name, value) VALUES (?, ?)
    ON CONFLICT (name) DO UPDATE SET value = excluded.value, updated_at = strftime('%Y-%m-%dT%H:%M:%fZ', 'now')
  `),
  remove: db.prepare<[name: string]>('DELETE FROM secrets WHERE name = ?'),
});

/** Keys, tokens and passwords of outside services. They lie in the library, readable on this account alone. */
export class Secrets {
  readonly #needs: SecretsNeeds;
  readonly #sql: ReturnType<typeof statements>;

  constructor(needs: SecretsNeeds) {
    this.#needs = needs;
    this.#sql = statements(needs.db);
  }

  has(name: string): boolean {
    return this.#sql.get.get(name) !== undefined;
  }

  /** Null also for one that came with a library from another account. */
  get(name: string): string | null {
    const secret = this.#sql.get.get(name);
    return secret === undefined ? null : this.#needs.reveal(secret);
  }

  set(name: string, value: string): void {
    const secret = this.#needs.protect(value);
    if (!secret) throw failure('errors.keyNotProtected');
    this.#sql.put.run(name, secret);
  }

  remove(name: string): void {
    this.#sql.remove.run(name);
  }
}
