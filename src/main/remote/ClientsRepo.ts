import { randomUUID } from 'node:crypto';
import type { Database } from 'better-sqlite3';
import { cleanLine } from '../../shared/library/cleaning.ts';
import type { PairedClient } from '../../shared/remote/clients.ts';
import type { Clock } from '../base/clock.ts';
import { hash, isToken, newToken } from './pairing.ts';

/** How exactly it is known when a device was there last. */
const SEEN_EVERY_MS = 60_000;

const FIELDS = 'id, name, paired_at AS pairedAt, last_seen_at AS lastSeenAt, kind';

const statements = (db: Database) => ({
  list: db.prepare<[], PairedClient>(`SELECT ${FIELDS} FROM api_clients ORDER BY paired_at DESC, rowid DESC`),
  find: db.prepare<[hash: string], PairedClient>(`SELECT ${FIELDS} FROM api_clients WHERE token_hash = ?`),
  add: db.prepare<[Pick<PairedClient, 'id' | 'name' | 'kind' | 'pairedAt'> & { hash: string }]>(
    'INSERT INTO api_clients (id, name, token_hash, kind, paired_at) VALUES (@id, @name, @hash, @kind, @pairedAt)',
  ),
  see: db.prepare<[at: string, id: string]>('UPDATE api_clients SET last_seen_at = ? WHERE id = ?'),
  remove: db.prepare<[id: string]>('DELETE FROM api_clients WHERE id = ?'),
});

/** The paired devices. Their tokens cannot be read out of the library. */
export class ClientsRepo {
  readonly #clock: Clock;
  readonly #sql: ReturnType<typeof statements>;
  readonly #seen = new Map<string, number>();

  constructor({ db, clock }: { db: Database; clock: Clock }) {
    this.#clock = clock;
    this.#sql = statements(db);
  }

  /** The newest first. */
  list(): PairedClient[] {
    return this.#sql.list.all();
  }

  /** The token is handed out here and never again. */
  pair(name: unknown, kind: PairedClient['kind']): { client: PairedClient; token: string } {
    const token = newToken();
    const client = { id: randomUUID(), name: cleanLine(name, 60) || 'Device', kind, pairedAt: this.#now(), lastSeenAt: null };
    this.#sql.add.run({ ...client, hash: hash(token) });
    return { client, token };
  }

  /** Whose token it is; null when nobody has it, or not any more. */
  check(token: string | null): PairedClient | null {
    const client = isToken(token) ? this.#sql.find.get(hash(token)) : undefined;
    if (!client) return null;
    const now = this.#clock.now();
    if (now - (this.#seen.get(client.id) ?? -Infinity) >= SEEN_EVERY_MS) {
      this.#seen.set(client.id, now);
      this.#sql.see.run(this.#now(), client.id);
    }
    return client;
  }

  remove(id: string): void {
    this.#sql.remove.run(id);
  }

  #now(): string {
    return new Date(this.#clock.now()).toISOString();
  }
}
