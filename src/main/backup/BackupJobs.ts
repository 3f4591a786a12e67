import { failure } from '../../i18n/said.ts';
import type { Clock, Stop } from '../base/clock.ts';
import { type Asked, WorkerEnded } from '../base/WorkerThread.ts';
import type { BackupFolder } from './BackupFolder.ts';

/** How long a step of a job may take. */
export const SILENT_MS = 30_000;

/** More jobs often follow at once: the studio lists the backups whenever something has become of them. */
const IDLE_MS = 5000;

/** Asks for what is done in the folder of backups: one job after the other, by a process that ends when there are no more. */
export class BackupJobs {
  readonly #folder: Asked<BackupFolder>;
  readonly #clock: Clock;
  #last: Promise<unknown> = Promise.resolve();
  #waiting = 0;
  #asked = 0;
  /** The folder in which a job was given up last, and how many had been asked for by then. */
  #silent: { folder: unknown; asked: number } = { folder: null, asked: 0 };
  #stopIdling: Stop = () => {};

  /** `folder` gives up when it is silent for `SILENT_MS`. */
  constructor(folder: Asked<BackupFolder>, clock: Clock) {
    this.#folder = folder;
    this.#clock = clock;
  }

  /** Whoever still waits hears that it was stopped. */
  end(): void {
    this.#stopIdling();
    this.#folder.stop();
  }

  /** Fails in words for the operator. */
  readonly ask: Asked<BackupFolder>['ask'] = (method, ...args) => {
    const folder = folderOf(args);
    const number = ++this.#asked;
    const run = async () => {
      try {
        // The operator has waited for it long enough. Whatever writes is tried all the same: it may go well.
        const { folder: silent, asked } = this.#silent;
        if (method === 'list' && folder === silent && number <= asked) throw failure('backupMain.folderSilent');
        return await this.#folder.ask(method, ...args);
      } catch (error) {
        if (error instanceof WorkerEnded && error.code === 'silent') this.#silent = { folder, asked: this.#asked };
        throw error instanceof WorkerEnded ? endInWords(error) : error;
      } finally {
        this.#waiting--;
        if (this.#waiting === 0) this.#stopIdling = this.#clock.after(IDLE_MS, () => this.#folder.stop());
      }
    };
    this.#waiting++;
    this.#stopIdling();
    const job = this.#last.then(run, run);
    this.#last = job;
    return job;
  };
}

/** What a job is asked begins with the folder, or with a record that names it. */
const folderOf = ([first]: readonly unknown[]): unknown =>
  typeof first === 'object' && first !== null && 'folder' in first ? first.folder : first;

const endInWords = ({ code }: WorkerEnded): Error =>
  code === 'silent' ? failure('backupMain.folderSilent') : failure('backupMain.workerStopped', { code: String(code) });
