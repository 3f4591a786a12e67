/*
 * Picks the browser program to start, or answers null when none is found.
 */
import { accessSync, constants } from 'node:fs';
import { delimiter, join } from 'node:path';

const NAMES = ['chromium', 'chromium-browser', 'google-chrome-stable', 'google-chrome', 'microsoft-edge', 'brave-browser'];
const PLACES: Partial<Record<NodeJS.Platform, string[]>> = {
  darwin: [
    '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
    '/Applications/Chromium.app/Contents/MacOS/Chromium',
    '/Applications/Microsoft Edge.app/Contents/MacOS/Microsoft Edge',
  ],
  win32: ['Google\\Chrome\\Application\\chrome.exe', 'Microsoft\\Edge\\Application\\msedge.exe'].flatMap((path) =>
    ['ProgramFiles', 'ProgramFiles(x86)', 'LOCALAPPDATA'].map((folder) => join(process.env[folder] ?? '', path)),
  ),
};

/** The machine's own browser: the one that `CHROMIUM` names, else the first that is found. */
export function findBrowser(environment: NodeJS.ProcessEnv, platform: NodeJS.Platform): string | null {
  // An unset PATH gives one empty folder, and the names are then looked for in the working
  // directory.
  const folders = (environment.PATH ?? '').split(delimiter);
  // Names count before folders: with `/a:/b` the order is `/a/chromium`, `/b/chromium`,
  // `/a/chromium-browser`. The platform's fixed places come last.
  const candidates = [...NAMES.flatMap((name) => folders.map((folder) => join(folder, name))), ...(PLACES[platform] ?? [])];
  // `CHROMIUM` is answered without a check that it runs; an empty one counts as unset.
  return environment.CHROMIUM || (candidates.find(runs) ?? null);
}

function runs(file: string): boolean {
  try {
    accessSync(file, constants.X_OK);
    return true;
  } catch {
    return false;
  }
}
