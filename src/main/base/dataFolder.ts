import { homedir } from 'node:os';
import { join, resolve } from 'node:path';

/** Where everything lies that the program keeps: as `ORVELLA_USER_DATA` says, else where the system has the settings of this user's programs. */
export function dataFolder(environment: NodeJS.ProcessEnv, platform = process.platform, home = homedir()): string {
  if (environment.ORVELLA_USER_DATA) return resolve(environment.ORVELLA_USER_DATA);
  return join(programSettings(environment, platform, home), 'Orvella');
}

function programSettings(environment: NodeJS.ProcessEnv, platform: NodeJS.Platform, home: string): string {
  if (platform === 'win32') return environment.APPDATA || join(home, 'AppData', 'Roaming');
  if (platform === 'darwin') return join(home, 'Library', 'Application Support');
  return environment.XDG_CONFIG_HOME || join(home, '.config');
}
