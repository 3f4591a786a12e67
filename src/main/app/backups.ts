import { join } from 'node:path';
import type { BackupCalls } from '../../bridge/calls/backups.ts';
import type { Answers } from '../../bridge/calls.ts';
import type { BackupsState } from '../../bridge/state/backups.ts';
import type { Slices } from '../../bridge/state.ts';
import { failure } from '../../i18n/said.ts';
import { refuse } from './absentCalls.ts';
import type { Parts } from './parts.ts';

export const backupAnswers = (_parts: Parts): Answers<BackupCalls> => ({
  'backups.list': () => refuse('backups.title'),
  'backups.backUp': () => refuse('palette.backUpNow'),
  'backups.restore': () => refuse('backups.title'),
  'backups.remove': () => refuse('backups.title'),
  'backups.openFolder': () => refuse('backups.title'),
  'backups.chooseFolder': () => refuse('backups.title'),
  'backups.emptyTrash': () => refuse('backups.title'),
  'backups.dismissReport': () => refuse('backups.title'),
});

export const backupsState = ({ folder }: Parts): Slices<BackupsState> => ({
  backups: () => ({ running: null, lastAt: null, lastError: null, folder: join(folder, 'backups'), restored: null }),
});

/** Backups are kept in the program's own folder. */
export function backupFolder(value: unknown): null {
  if (value !== null) throw failure('backupMain.chooseFolder');
  return null;
}
