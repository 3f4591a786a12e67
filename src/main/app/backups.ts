import { join } from 'node:path';
import type { BackupCalls } from '../../bridge/calls/backups.ts';
import type { Answers } from '../../bridge/calls.ts';
import type { BackupsState } from '../../bridge/state/backups.ts';
import type { Slices } from '../../bridge/state.ts';
import { mainT } from '../../i18n/said.ts';
import { BackupJobs, SILENT_MS } from '../backup/BackupJobs.ts';
import type { BackupManagerNeeds } from '../backup/BackupManager.ts';
import { folderWords } from './folderWords.ts';
import { givenText } from './given.ts';
import { libraryFolder } from './library.ts';
import type { Parts } from './parts.ts';
import { restoreBackup } from './restoreBackup.ts';
import { setSetting } from './settings.ts';
import { ownProcess } from './thread.ts';

/** A folder that does not answer by then is not where the dialog for another one begins. */
const FOLDER_SHOWS_WITHIN_MS = 2000;

/** The program's own. The operator may choose another one. */
export const ownBackupFolder = ({ folder }: Pick<Parts, 'folder'>): string => join(folder, 'backups');

/** The clock of backups and of the media that wait for them. Trials of a data folder of their own let days pass in it. */
export function backupTime({ clock, environment }: Pick<Parts, 'clock' | 'environment'>): number {
  const shiftMs = environment.ORVELLA_USER_DATA ? Number(environment.ORVELLA_TEST_BACKUP_CLOCK_MS) : 0;
  return clock.now() + (Number.isFinite(shiftMs) ? shiftMs : 0);
}

/** They need no open library. */
export const backupJobs = (parts: Pick<Parts, 'application' | 'clock' | 'desktop'>, silentMs = SILENT_MS): BackupJobs =>
  new BackupJobs(ownProcess(parts, 'backupFolder', silentMs), parts.clock);

export const backupsNeeds = (parts: Parts): BackupManagerNeeds => ({
  db: parts.db,
  settings: parts.settings,
  defaultFolder: ownBackupFolder(parts),
  libraryFolder: libraryFolder(parts),
  appVersion: parts.app.version,
  jobs: parts.backupJobs,
  trials: backupJobs(parts),
  trash: parts.mediaTrash,
  clock: parts.clock,
  now: () => backupTime(parts),
  ending: parts.ending,
  log: parts.log,
  onChange: () => parts.publish('backups'),
});

export function backupAnswers(parts: Parts): Answers<BackupCalls> {
  const { backups, desktop } = parts;
  return {
    'backups.list': () => backups.listing(),
    'backups.backUp': () => backups.backUp('manual'),
    'backups.restore': (id) => restoreBackup(parts, givenText(id)),
    'backups.remove': (id) => backups.remove(givenText(id)),
    'backups.openFolder': async () => {
      await backups.makeFolder();
      const problem = await desktop.openFolder(backups.folder());
      if (problem !== null) throw new Error(problem);
    },
    'backups.chooseFolder': () => chooseFolder(parts),
    'backups.emptyTrash': () => backups.emptyTrash(),
    'backups.dismissReport': () => backups.dismissReport(),
  };
}

async function chooseFolder(parts: Parts): Promise<string | null> {
  const { backups, clock, desktop } = parts;
  const start = await new Promise<string | null>((found) => {
    const stopWaiting = clock.after(FOLDER_SHOWS_WITHIN_MS, () => found(null));
    const make = backups.makeFolder().then(
      () => found(backups.folder()),
      () => found(null),
    );
    void make.then(stopWaiting);
  });
  const chosen = await desktop.chooseFolder({ title: mainT()('dialogsMain.backupFolder'), start, words: folderWords() });
  if (chosen === null) return null;
  setSetting(parts, 'backup.folder', await backups.cleanFolder(chosen));
  return backups.folder();
}

export const backupsState = ({ backups }: Parts): Slices<BackupsState> => ({ backups: () => backups.status() });
