import { type ChildProcess, fork } from 'node:child_process';
import type { Running } from './WorkerThread.ts';

export interface ChildStart {
  /** Its built file. */
  script: string;
  args: readonly string[];
  /** Without the keys of outside services. */
  environment: NodeJS.ProcessEnv;
}

/** What it prints is dropped: the libraries that it may hold are talkative. */
export const forkChild = ({ script, args, environment }: ChildStart): ChildProcess =>
  fork(script, args, { env: environment, execArgv: [], serialization: 'advanced', stdio: ['ignore', 'ignore', 'ignore', 'ipc'] });

/**
 * A process of its own, for what can hang or crash outside JavaScript: a file operation that never returns would keep this one from ending.
 * It answers by `answerMain`.
 */
export function startChild(start: ChildStart): Running {
  const child = forkChild(start);
  return {
    // When it is gone already, its end is told by itself.
    postMessage: (question) => void child.send(question, () => {}),
    on: child.on.bind(child),
    terminate() {
      child.kill('SIGKILL');
      // One that hangs in the system outlives even this. Nobody waits for it.
      if (child.connected) child.disconnect();
      child.unref();
    },
  };
}
