import { rm } from 'node:fs/promises';
import type { Database } from 'better-sqlite3';
import { mainT } from '../../i18n/said.ts';
import type { RestoreReport } from '../../shared/backup/backups.ts';
import type { RestoreMarker } from '../../shared/backup/restoreMarker.ts';
import { countRecords } from '../backup/checkSnapshot.ts';
import { findRestoredMedia } from '../backup/findRestoredMedia.ts';
import { keepThisComputer } from '../backup/keepThisComputer.ts';
import { removeDatabase } from '../backup/removeDatabase.ts';
import {
  keepRestored,
  type PendingRestore,
  previousLibrary,
  putBackLibrary,
  restoreFiles,
  swapInRestore,
} from '../backup/swapInRestore.ts';
import { reasonOf } from '../base/reasonOf.ts';
import { backupTime } from './backups.ts';
import { libraryFile, openLibrary } from './library.ts';
import type { Parts } from './parts.ts';

/** The library. A backup that is ready for it has taken its place, unless it cannot be opened. */
export function openOrRestore(parts: Pick<Parts, 'folder' | 'log'>): { db: Database; restore: PendingRestore | null } {
  const library = libraryFile(parts);
  const restore = swapInRestore(library);
  if (!restore?.marker || restore.marker.restored || restore.problem !== null) return { db: openLibrary(parts), restore };
  try {
    return { db: openRestored(parts, restore.marker), restore };
  } catch (error) {
    parts.log.error('Opening the restored library failed', error);
    // The database's own words: the others are for a library that stays damaged.
    const reason = error instanceof Error && error.cause ? error.cause : error;
    const undone = putBackLibrary(library, restore.marker, reason);
    return { db: openLibrary(parts), restore: undone };
  }
}

function openRestored(parts: Pick<Parts, 'folder' | 'log'>, marker: RestoreMarker): Database {
  const library = libraryFile(parts);
  const db = openLibrary(parts);
  try {
    const previous = previousLibrary(library, marker);
    if (previous !== null) keepOwn(db, previous, parts);
    keepRestored(library, marker);
    return db;
  } catch (error) {
    db.close();
    throw error;
  }
}

/** Without them the backup's own hold. */
function keepOwn(db: Database, previous: string, { log }: Pick<Parts, 'log'>): void {
  try {
    keepThisComputer(db, previous);
  } catch (error) {
    const reason = reasonOf(error);
    log.warn(`Keeping this computer's sign-ins and pairings after the restore: ${reason}`);
  }
}

/** Does the rest as soon as the operator sees the studio, and then says there what became of the restore. The daily backups begin after it. */
export function finishRestore(parts: Parts, restore: PendingRestore | null): void {
  const { backups, ending, log, studio } = parts;
  const { marker, replaced, staged } = restoreFiles(libraryFile(parts));
  const finish = async (pending: PendingRestore) => {
    const report = await reportOf(parts, pending);
    await removeDatabase(replaced);
    await removeDatabase(staged);
    await rm(marker);
    backups.setRestored(report);
  };
  const logged = (work: Promise<void>) => work.catch((error) => log.error('Finishing the restore failed', error));
  if (restore === null) {
    backups.start();
    // The program may have ended while it made one ready.
    parts.restoreFinished = logged(removeDatabase(staged));
    return;
  }
  parts.restoreFinished = new Promise((finished) => {
    studio?.on('shown', () => {
      const work = logged(finish(restore)).then(() => backups.start());
      const leave = ending.join('the restore', () => work);
      void work.then(leave).then(finished);
    });
  });
}

/** What it tells is looked for now: the media of the backup may lie elsewhere, or have been thrown away since. */
async function reportOf(parts: Parts, { marker, problem }: PendingRestore): Promise<RestoreReport> {
  const { db, log, media, mediaTrash } = parts;
  const counts = marker?.counts ?? { songs: 0, presentations: 0, media: 0, services: 0 };
  const { backupId = '', createdAt = '', safetyId = null } = marker ?? {};
  const report = { backupId, createdAt, restoredAt: new Date(backupTime(parts)).toISOString(), safetyId, counts };
  if (problem !== null) {
    log.warn(`The restore could not be finished: ${problem}`);
    const t = mainT();
    const error = marker ? t('backupMain.restoreUnfinished', { reason: problem }) : t('backupMain.restoreDetailsUnreadable');
    return { ...report, missingMedia: { count: 0, examples: [] }, recovered: 0, error };
  }
  const found = await mediaTrash.keepFor(() => findRestoredMedia({ media, trash: mediaTrash }));
  const restored = countRecords(db);
  const files = `${found.recovered} brought back from the media trash, ${found.missingMedia.count} missing`;
  log.info(`Restored backup ${backupId} (made ${createdAt}): ${restored.songs} songs, ${restored.media} media (${files})`);
  return { ...report, ...found, counts: restored, error: null };
}
