import { randomUUID } from 'node:crypto';
import type { Database } from 'better-sqlite3';
import type { Clock } from '../base/clock.ts';
import { within } from '../base/within.ts';

const MAX_WAITING = 1000;
const SENT_WITHIN_MS = 10_000;
/** Says that two reports come from one computer, and nothing else about it. */
const DEVICE_SETTING = 'apiBible.fumsDeviceId';

const statements = (db: Database) => ({
  device: db.prepare<[key: string], string>('SELECT value FROM settings WHERE key = ?').pluck(),
  putDevice: db.prepare<[key: string, value: string]>('INSERT INTO settings (key, value) VALUES (?, ?)'),
});

export interface DisplayReportsNeeds {
  db: Database;
  clock: Clock;
  /** Where the reports go. */
  address: string;
}

/** Tells licensors what was shown of their texts, one display after the other. What cannot be sent waits for the next display. */
export class DisplayReports {
  readonly #needs: DisplayReportsNeeds;
  readonly #sql: ReturnType<typeof statements>;
  readonly #session = randomUUID();
  /** The tokens of each display. */
  readonly #waiting: string[][] = [];
  #sending: Promise<void> = Promise.resolve();

  constructor(needs: DisplayReportsNeeds) {
    this.#needs = needs;
    this.#sql = statements(needs.db);
  }

  add(tokens: readonly string[]): void {
    if (tokens.length === 0) return;
    this.#waiting.push([...tokens]);
    if (this.#waiting.length > MAX_WAITING) this.#waiting.shift();
    this.#sending = this.#sending.then(() => this.#sendAll());
  }

  /** Settles when none is on its way. */
  sent(): Promise<void> {
    return this.#sending;
  }

  async #sendAll(): Promise<void> {
    for (;;) {
      const [display] = this.#waiting;
      if (!display || !(await this.#send(display))) return;
      // It may have made room for a later one meanwhile.
      if (this.#waiting[0] === display) this.#waiting.shift();
    }
  }

  /** Whatever the answer is, it has arrived. */
  async #send(tokens: readonly string[]): Promise<boolean> {
    const { address, clock } = this.#needs;
    try {
      const query = new URLSearchParams();
      for (const token of tokens) query.append('t', token);
      query.append('dId', this.#device());
      query.append('sId', this.#session);
      await within(SENT_WITHIN_MS, clock, async (signal) => {
        const answer = await fetch(`${address}?${query}`, { redirect: 'manual', signal });
        await answer.body?.cancel();
      });
      return true;
    } catch {
      // No network: the next display tries again.
      return false;
    }
  }

  /** Made by the first report, and kept from then on. */
  #device(): string {
    const { device, putDevice } = this.#sql;
    const known = device.get(DEVICE_SETTING);
    if (known !== undefined) return JSON.parse(known);
    const made = randomUUID();
    putDevice.run(DEVICE_SETTING, JSON.stringify(made));
    return made;
  }
}
