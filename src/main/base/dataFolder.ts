import { join } from 'node:path';

/** Where everything of this user lies, unless he names another folder. */
export function dataFolder(environment: NodeJS.ProcessEnv, platform: NodeJS.Platform, home: string): string {
  if (environment.ORVELLA_USER_DATA) return environment.ORVELLA_USER_DATA;
  switch (platform) {
    case 'win32':
      return join(environment.APPDATA || join(home, 'AppData', 'Roaming'), 'Orvella');
    case 'darwin':
      return join(home, 'Library', 'Application Support', 'Orvella');
    default:
      return join(environment.XDG_CONFIG_HOME || join(home, '.config'), 'Orvella');
  }
}
