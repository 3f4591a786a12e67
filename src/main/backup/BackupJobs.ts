import { failure } from '../../i18n/said.ts';
import { type Asked, WorkerEnded } from '../base/WorkerThread.ts';
import type { BackupFolder } from './BackupFolder.ts';

/** How long a step of a job may take. */
export const SILENT_MS = 30_000;

/** Asks for what is done in the folder of backups: one job after the other, each in a process that ends with it. */
export class BackupJobs {
  /** A process that gives up on a folder which is silent for `SILENT_MS`. */
  readonly #start: () => Asked<BackupFolder>;
  #last: Promise<unknown> = Promise.resolve();

  constructor(start: () => Asked<BackupFolder>) {
    this.#start = start;
  }

  /** Fails in words for the operator. */
  readonly ask: Asked<BackupFolder>['ask'] = (method, ...args) => {
    const run = async () => {
      const folder = this.#start();
      try {
        return await folder.ask(method, ...args);
      } catch (error) {
        throw error instanceof WorkerEnded ? endInWords(error) : error;
      } finally {
        folder.stop();
      }
    };
    const job = this.#last.then(run, run);
    this.#last = job;
    return job;
  };
}

const endInWords = ({ code }: WorkerEnded): Error =>
  code === 'silent' ? failure('backupMain.folderSilent') : failure('backupMain.workerStopped', { code: String(code) });
