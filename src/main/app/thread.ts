import { join } from 'node:path';
import { Worker } from 'node:worker_threads';
import { mainT } from '../../i18n/said.ts';
import { WorkerThread } from '../base/WorkerThread.ts';
import type { Parts } from './parts.ts';

/** An object in a thread of its own; `name` is its entry in the folder of workers. The thread is told the language of its start. */
export const thread = <T>({ application }: Pick<Parts, 'application'>, name: string): WorkerThread<T> =>
  new WorkerThread(() => new Worker(join(application, 'dist/main', `${name}.js`), { workerData: { locale: mainT().locale } }));
