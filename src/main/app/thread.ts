import type { ChildProcess } from 'node:child_process';
import { join } from 'node:path';
import { Worker } from 'node:worker_threads';
import { mainT } from '../../i18n/said.ts';
import { forkChild, startChild } from '../base/startChild.ts';
import { WorkerThread } from '../base/WorkerThread.ts';
import type { Parts } from './parts.ts';

/** An object in a thread of its own; `name` is its entry in the folder of workers. The thread is told the language of its start. */
export const thread = <T>({ application }: Pick<Parts, 'application'>, name: string): WorkerThread<T> =>
  new WorkerThread(() => new Worker(entry(application, name), { workerData: { locale: mainT().locale } }));

/** The same in a process of its own, which is ended when it is silent for so long while it is asked. */
export const ownProcess = <T>(
  { application, clock, desktop }: Pick<Parts, 'application' | 'clock' | 'desktop'>,
  name: string,
  silentMs: number,
): WorkerThread<T> =>
  new WorkerThread(
    () => startChild({ script: entry(application, name), args: [mainT().locale], environment: desktop.childEnvironment() }),
    { clock, silentMs },
  );

/** A process that speaks a language of its own. */
export const forkWorker = (
  { application, desktop }: Pick<Parts, 'application' | 'desktop'>,
  name: string,
  args: readonly string[],
): ChildProcess => forkChild({ script: entry(application, name), args, environment: desktop.childEnvironment() });

const entry = (application: string, name: string): string => join(application, 'dist/main', `${name}.js`);
