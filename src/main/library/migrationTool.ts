import { join } from 'node:path';
import { openDatabase } from './openDatabase.ts';

export interface Machine {
  environment: NodeJS.ProcessEnv;
  platform: NodeJS.Platform;
  home: string;
}

/** Brings a library up to date from the command line. The text of a failure belongs on the error stream. */
export function migrationTool(args: readonly string[], machine: Machine): { status: 0 | 1 | 2; text: string } {
  const option = args.indexOf('--db');
  const file = option === -1 ? usualLibrary(machine) : args[option + 1];
  if (file === null) return { status: 1, text: 'Cannot find the application data folder; pass --db <file>.' };
  if (!file) return { status: 2, text: 'Usage: npm run migrate -- [--db <file>]' };

  try {
    const { db, migrations } = openDatabase(file);
    db.close();
    const applied = migrations.applied.join(', ') || 'none (already up to date)';
    return { status: 0, text: `Database: ${file}\nApplied: ${applied}\nAlready applied: ${migrations.alreadyApplied.length}` };
  } catch (error) {
    return { status: 1, text: `Migration failed: ${error instanceof Error ? error.message : String(error)}` };
  }
}

function usualLibrary(machine: Machine): string | null {
  const folder = programSettings(machine);
  return folder ? join(folder, 'Orvella Desktop', 'library', 'orvella.db') : null;
}

function programSettings({ environment, platform, home }: Machine): string | undefined {
  if (platform === 'win32') return environment.APPDATA;
  if (platform === 'darwin') return join(home, 'Library', 'Application Support');
  return environment.XDG_CONFIG_HOME || join(home, '.config');
}
