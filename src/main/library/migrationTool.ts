/*
 * Opens a library so that its outstanding migrations run, closes it again and reports the outcome
 * as a status and a text. The file is the one after --db, or else the usual one for the machine.
 */
import { join } from 'node:path';
import { dataFolder } from '../base/dataFolder.ts';
import { reasonOf } from '../base/reasonOf.ts';
import { openDatabase } from './openDatabase.ts';

export interface Machine {
  environment: NodeJS.ProcessEnv;
  platform: NodeJS.Platform;
  home: string;
}

/** Brings a library up to date from the command line. The text of a failure belongs on the error stream. */
export function migrationTool(args: readonly string[], machine: Machine): { status: 0 | 1 | 2; text: string } {
  const option = args.indexOf('--db');
  // Null means that no usual place is known; undefined means that --db came last with nothing
  // after it. The next two lines give these different statuses, so they must stay apart.
  const file = option === -1 ? usualLibrary(machine) : args[option + 1];
  if (file === null) return { status: 1, text: 'Cannot find the application data folder; pass --db <file>.' };
  if (!file) return { status: 2, text: 'Usage: npm run migrate -- [--db <file>]' };

  try {
    // Opening is what migrates; the connection itself is not needed afterwards.
    const { db, migrations } = openDatabase(file);
    db.close();
    const applied = migrations.applied.join(', ') || 'none (already up to date)';
    return { status: 0, text: `Database: ${file}\nApplied: ${applied}\nAlready applied: ${migrations.alreadyApplied.length}` };
  } catch (error) {
    return { status: 1, text: `Migration failed: ${reasonOf(error)}` };
  }
}

/** The one that the program opens. */
function usualLibrary({ environment, platform, home }: Machine): string | null {
  // Only on Windows can the place be unknown, and either variable settles it.
  if (platform === 'win32' && !environment.APPDATA && !environment.ORVELLA_USER_DATA) return null;
  return join(dataFolder(environment, platform, home), 'library', 'orvella.db');
}
