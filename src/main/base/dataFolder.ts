import { accessSync, chmodSync, constants, mkdirSync } from 'node:fs';
import { homedir } from 'node:os';
import { join, resolve } from 'node:path';
import { reasonOf } from './reasonOf.ts';

/** Where everything lies that the program keeps: as `ORVELLA_USER_DATA` says, else where the system has the settings of this user's programs. */
export function dataFolder(environment: NodeJS.ProcessEnv, platform = process.platform, home = homedir()): string {
  if (environment.ORVELLA_USER_DATA) return resolve(environment.ORVELLA_USER_DATA);
  return join(programSettings(environment, platform, home), 'Orvella Desktop');
}

function programSettings(environment: NodeJS.ProcessEnv, platform: NodeJS.Platform, home: string): string {
  if (platform === 'win32') return environment.APPDATA || join(home, 'AppData', 'Roaming');
  if (platform === 'darwin') return join(home, 'Library', 'Application Support');
  return environment.XDG_CONFIG_HOME || join(home, '.config');
}

/** What the program keeps in it from its first start on. */
const FOLDERS = ['library', 'backups', 'logs', 'crashes', 'browser'];
const USABLE = constants.R_OK | constants.W_OK | constants.X_OK;

/**
 * Makes what is missing. Its folders are closed to the other users of the computer, also those that an earlier start left open; the data
 * folder itself only when it is made here, since the operator may have named one that he uses for more. Answers the system's reason when
 * nothing can be kept there, else null.
 */
export function openDataFolder(folder: string): string | null {
  try {
    mkdirSync(folder, { recursive: true, mode: 0o700 });
    accessSync(folder, USABLE);
    for (const own of FOLDERS.map((name) => join(folder, name))) {
      mkdirSync(own, { recursive: true });
      closeToOthers(own);
      accessSync(own, USABLE);
    }
    return null;
  } catch (error) {
    return reasonOf(error);
  }
}

function closeToOthers(path: string): void {
  try {
    chmodSync(path, 0o700);
  } catch {
    // Some drives know no rights.
  }
}
