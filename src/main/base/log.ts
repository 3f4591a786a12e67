import { appendFileSync, mkdirSync, renameSync, statSync } from 'node:fs';
import { join } from 'node:path';
import type { Clock } from './clock.ts';

const MAX_BYTES = 5 * 1024 * 1024;

type Level = 'info' | 'warn' | 'error';

export interface LogNeeds {
  /** The data folder. */
  folder: string;
  clock: Clock;
  /** Shows each line as well. */
  console: Pick<Console, 'info' | 'error'>;
}

/** What an operator or a helper needs to know afterwards. */
export class Log {
  readonly file: string;
  /** The folder of the crash dumps. They never leave this computer. */
  readonly crashDumps: string;
  readonly #needs: LogNeeds;

  constructor(needs: LogNeeds) {
    const { folder } = needs;
    this.#needs = needs;
    this.file = join(folder, 'logs', 'main.log');
    this.crashDumps = join(folder, 'crashes');
    try {
      mkdirSync(join(folder, 'logs'), { recursive: true });
      const size = statSync(this.file, { throwIfNoEntry: false })?.size ?? 0;
      if (size > MAX_BYTES) renameSync(this.file, join(folder, 'logs', 'main.old.log'));
    } catch (error) {
      this.warn(`The log could not be put away: ${error}`);
    }
  }

  info(message: string): void {
    this.write('info', message);
  }

  warn(message: string): void {
    this.write('warn', message);
  }

  error(message: string, cause?: unknown): void {
    this.write('error', cause === undefined ? message : `${message}: ${inWords(cause)}`);
  }

  /** For work that nobody waits for. */
  inBackground(what: string, work: Promise<unknown>): void {
    work.catch((error) => this.error(`${what} failed`, error));
  }

  /** The line is on the disk when this returns: whatever ends the process next, it can be read. */
  write(level: Level, message: string): void {
    const { clock, console } = this.#needs;
    const line = `${new Date(clock.now()).toISOString()} ${level.toUpperCase().padEnd(5)} ${message}`;
    console[level === 'error' ? 'error' : 'info'](line);
    try {
      // Messages can name addresses of this run's pages, which other users of the computer must not know.
      appendFileSync(this.file, `${line}\n`, { mode: 0o600 });
    } catch {
      // A full disk must not stop the service; the line stands on the console.
    }
  }
}

const inWords = (cause: unknown) => (cause instanceof Error ? (cause.stack ?? cause.message) : String(cause));
