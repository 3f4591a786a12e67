import { spawn } from 'node:child_process';

/** Starts the program again as soon as this process has ended: the data folder and the displays are free only then. */
export function relaunchAtExit(environment: NodeJS.ProcessEnv): void {
  process.once('exit', () => {
    const [program, ...args] = [process.execPath, ...process.execArgv, ...process.argv.slice(1)];
    // In a group of its own, so that closing the terminal of the first start does not end it.
    spawn(program, args, { env: environment, detached: true, stdio: 'inherit' }).unref();
  });
}
