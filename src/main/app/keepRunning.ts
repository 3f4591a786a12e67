import type { EventEmitter } from 'node:events';
import type { Log } from '../base/log.ts';

interface Running extends EventEmitter {
  stdout: EventEmitter;
  stderr: EventEmitter;
}

/** The screens go dark when the main process ends: whatever nobody caught is written down, and the service goes on. */
export function keepRunning(process: Running, log: Log): void {
  process.on('uncaughtException', (error) => log.error('Uncaught exception in main process', error));
  process.on('unhandledRejection', (reason) => log.error('Unhandled promise rejection in main process', reason));
  // Whoever started the program may close its console. Left uncaught, each failed line would be reported by the next one, for ever.
  for (const stream of [process.stdout, process.stderr]) stream.on('error', () => {});
}
