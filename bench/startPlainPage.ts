import { type ChildProcess, spawn } from 'node:child_process';
import { mkdtempSync } from 'node:fs';
import { join } from 'node:path';
import { findBrowser } from '../src/desktop/findPrograms.mjs';

/** The same browser with one page and nothing of the program. It leaves its profile in the folder. */
export function startPlainPage(html: string, port: number, folder: string, environment: NodeJS.ProcessEnv): ChildProcess {
  const profile = mkdtempSync(join(folder, 'plain-'));
  const switches = [`--user-data-dir=${profile}`, `--remote-debugging-port=${port}`, '--no-first-run', '--no-sandbox', '--test-type'];
  return spawn(findBrowser() ?? '', [...switches, `--app=data:text/html,${encodeURIComponent(html)}`], { env: environment });
}
