import { failure, mainT } from '../../i18n/said.ts';
import { stageRestore } from '../backup/stageRestore.ts';
import { restartAfter } from './app.ts';
import { libraryFile } from './library.ts';
import type { Parts } from './parts.ts';

/** The call is answered before the studio goes. */
const RESTARTS_AFTER_MS = 400;

/** The program starts again with the backup. Until that is ready all goes on, and when it fails nothing has changed. */
export async function restoreBackup(parts: Parts, id: string): Promise<void> {
  const { backupJobs: jobs, backups, log, restoreFinished } = parts;
  refuseOnAir(parts);
  await restoreFinished;
  await backups.prepareRestore(async () => {
    const backUp = async (createdAt: string) => {
      const safetyId = await backups.backUpBeforeRestore(mainT()('backupMain.beforeRestoring', { date: createdAt }));
      // He may have gone live meanwhile.
      refuseOnAir(parts);
      log.info(`Restore of ${id} is ready; the library as it was is backup ${safetyId}`);
      return safetyId;
    };
    await stageRestore({ library: libraryFile(parts), jobs, backUp }, backups.folder(), id);
  });
  log.info('Restarting to finish the restore');
  restartAfter(parts, RESTARTS_AFTER_MS);
}

function refuseOnAir({ broadcaster }: Parts): void {
  if (broadcaster.busy) throw failure('errors.stopBeforeRestore');
}
