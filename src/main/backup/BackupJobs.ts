import { failure } from '../../i18n/said.ts';
import { type Asked, WorkerEnded } from '../base/WorkerThread.ts';
import type { BackupFolder } from './BackupFolder.ts';

/** How long a step of a job may take. */
export const SILENT_MS = 30_000;

/** Asks for what is done in the folder of backups: one job after the other, by a process that ends with the last of them. */
export class BackupJobs {
  readonly #folder: Asked<BackupFolder>;
  #last: Promise<unknown> = Promise.resolve();
  #waiting = 0;

  /** `folder` gives up when it is silent for `SILENT_MS`. */
  constructor(folder: Asked<BackupFolder>) {
    this.#folder = folder;
  }

  /** Fails in words for the operator. */
  readonly ask: Asked<BackupFolder>['ask'] = (method, ...args) => {
    const run = async () => {
      try {
        return await this.#folder.ask(method, ...args);
      } catch (error) {
        throw error instanceof WorkerEnded ? endInWords(error) : error;
      } finally {
        this.#waiting--;
        // Who waited for this job may ask for the next one.
        setImmediate(() => this.#waiting === 0 && this.#folder.stop());
      }
    };
    this.#waiting++;
    const job = this.#last.then(run, run);
    this.#last = job;
    return job;
  };
}

const endInWords = ({ code }: WorkerEnded): Error =>
  code === 'silent' ? failure('backupMain.folderSilent') : failure('backupMain.workerStopped', { code: String(code) });
