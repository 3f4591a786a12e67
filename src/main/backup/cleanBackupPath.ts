import { isAbsolute, resolve, sep } from 'node:path';
import { failure } from '../../i18n/said.ts';

const MAX_PATH = 500;

export interface OwnFolders {
  /** The program's own folder of backups. */
  defaultFolder: string;
  libraryFolder: string;
}

/** The folder that the operator has chosen for backups; null is the program's own. Whether it can be written is not looked at. */
export function cleanBackupPath(value: unknown, { defaultFolder, libraryFolder }: OwnFolders): string | null {
  if (value === null || value === '') return null;
  if (typeof value !== 'string' || value.length > MAX_PATH || !isAbsolute(value)) throw failure('backupMain.chooseFolder');
  const path = resolve(value);
  if (isSame(path, defaultFolder)) return null;
  if (isSame(path, libraryFolder) || path.toLowerCase().startsWith(libraryFolder.toLowerCase() + sep)) {
    throw failure('backupMain.folderInsideLibrary');
  }
  return path;
}

/** Some systems take capital and small letters for the same. */
const isSame = (a: string, b: string): boolean => a.toLowerCase() === b.toLowerCase();
