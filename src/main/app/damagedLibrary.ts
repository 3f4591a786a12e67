import { readFileSync } from 'node:fs';
import { isAbsolute, join } from 'node:path';
import { mainT, sayError } from '../../i18n/said.ts';
import type { BackupEntry } from '../../shared/backup/backups.ts';
import { partOf } from '../../shared/library/cleaning.ts';
import { stageRestore } from '../backup/stageRestore.ts';
import { reasonOf } from '../base/reasonOf.ts';
import { writeAsideSync } from '../base/writeAside.ts';
import { isDamage } from '../library/libraryDamage.ts';
import { backupJobs, backupTime, ownBackupFolder } from './backups.ts';
import { DamagedLibrary, libraryFile } from './library.ts';
import type { Parts } from './parts.ts';

type Known = Pick<Parts, 'application' | 'clock' | 'desktop' | 'environment' | 'folder' | 'log'>;

/** The operator waits for it before he sees anything. */
const LISTS_WITHIN_MS = 10_000;

const folderFile = ({ folder }: Pick<Parts, 'folder'>): string => join(folder, 'backup-folder.json');

/** The chosen folder of backups stands in the library. When that is damaged, it must be known all the same. */
export function rememberBackupFolder(parts: Parts): void {
  const { log, settings } = parts;
  const remember = () => {
    try {
      writeAsideSync(folderFile(parts), JSON.stringify({ folder: settings.get('backup.folder') }));
    } catch (error) {
      log.warn(`The folder of backups is not kept beside the library: ${reasonOf(error)}`);
    }
  };
  remember();
  settings.watch((key) => key === 'backup.folder' && remember());
}

export const isDamagedLibrary = (error: unknown): boolean => error instanceof DamagedLibrary || isDamage(error);

/**
 * The program cannot start with its library: it offers the newest backup, and when that is damaged as well, the one before. False when there
 * is none to offer. It may start again then; it quits either way.
 */
export async function offerBackup(known: Known): Promise<boolean> {
  const { desktop, log } = known;
  const library = libraryFile(known);
  const t = mainT();
  let problem = t('dialogsMain.libraryIsDamaged', { file: library });
  for (const { folder, id, createdAt } of await findBackups(known)) {
    const date = new Date(createdAt).toLocaleString(t.locale, { dateStyle: 'full', timeStyle: 'short' });
    const answer = await desktop.ask({
      kind: 'error',
      title: 'Orvella',
      message: t('dialogsMain.couldNotStart'),
      detail: t('dialogsMain.couldNotStartDetail', { message: `${problem}\n\n${t('dialogsMain.backupOffer', { date })}`, log: log.file }),
      buttons: [t('backups.restoreAndRestart'), t('dialogsMain.studioCrashQuit')],
      preset: 0,
      dismissed: 1,
    });
    if (answer !== 0) return true;
    const jobs = backupJobs(known);
    try {
      await stageRestore({ library, jobs, backUp: async () => null }, folder, id);
      log.info(`Restarting with backup ${id} in place of the damaged library`);
      desktop.relaunch();
      return true;
    } catch (error) {
      log.error(`Restoring backup ${id} failed`, error);
      problem = sayError(error, t);
    } finally {
      jobs.end();
    }
  }
  return false;
}

interface Found extends Pick<BackupEntry, 'id' | 'createdAt'> {
  folder: string;
}

/** Those that can be restored, the newest first. */
async function findBackups(known: Known): Promise<Found[]> {
  const own = ownBackupFolder(known);
  const folders = new Set([own, chosenFolder(known) ?? own]);
  const found = await Promise.all([...folders].map((folder) => listFolder(known, folder)));
  const now = backupTime(known);
  // One that is dated ahead was made while the clock was wrong.
  const age = ({ createdAt }: Found) => (Date.parse(createdAt) > now ? Number.MAX_VALUE : now - Date.parse(createdAt));
  return found.flat().sort((a, b) => age(a) - age(b));
}

/** Each on its own: one may be on a drive that does not answer. */
async function listFolder(known: Known, folder: string): Promise<Found[]> {
  const jobs = backupJobs(known, LISTS_WITHIN_MS);
  try {
    const backups = await jobs.ask('list', folder);
    return backups.filter(({ problem }) => problem === null).map(({ id, createdAt }) => ({ folder, id, createdAt }));
  } catch (error) {
    known.log.error(`Listing the backups in ${folder} failed`, error);
    return [];
  } finally {
    jobs.end();
  }
}

function chosenFolder(known: Known): string | null {
  try {
    const { folder } = partOf(JSON.parse(readFileSync(folderFile(known), 'utf8')));
    return typeof folder === 'string' && isAbsolute(folder) ? folder : null;
  } catch {
    // None was ever chosen.
    return null;
  }
}
