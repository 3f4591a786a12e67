import type { BackupCalls } from '../../bridge/calls/backups.ts';
import type { Answers } from '../../bridge/calls.ts';
import type { BackupsState } from '../../bridge/state/backups.ts';
import type { Slices } from '../../bridge/state.ts';
import { failure } from '../../i18n/said.ts';
import { absentCalls, refuse } from './absentCalls.ts';

export const backupAnswers: Answers<BackupCalls> = {
  'backups.backUp': () => refuse('palette.backUpNow'),
};

export const backupsState: Slices<BackupsState> = { backups: () => ({ lastAt: null }) };

export const absentBackupCalls = absentCalls(
  'backups.title',
  'backups',
  'list restore remove openFolder chooseFolder emptyTrash dismissReport',
);

/** Backups are kept in the program's own folder. */
export function backupFolder(value: unknown): null {
  if (value !== null) throw failure('backupMain.chooseFolder');
  return null;
}
