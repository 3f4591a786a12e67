import type { RestoreMarker } from '../../shared/backup/restoreMarker.ts';
import { writeAside } from '../base/writeAside.ts';
import type { BackupJobs } from './BackupJobs.ts';
import { removeDatabase } from './removeDatabase.ts';
import { asideFile, restoreFiles } from './swapInRestore.ts';

export interface StageRestoreNeeds {
  /** The file that the restored one replaces at the next start. */
  library: string;
  jobs: Pick<BackupJobs, 'ask'>;
  /** Makes a backup of the library as it is, before it is replaced by one of this date. Answers its id; null when there is nothing sound. */
  backUp(createdAt: string): Promise<string | null>;
}

/** Makes a backup ready to become the library. When it fails, nothing of it is left. */
export async function stageRestore({ library, jobs, backUp }: StageRestoreNeeds, folder: string, id: string): Promise<void> {
  const { marker, staged } = restoreFiles(library);
  const { createdAt, counts } = await jobs.ask('unpack', folder, id, staged);
  try {
    const safetyId = await backUp(createdAt);
    // One that an earlier restore left there could pass for the library.
    await removeDatabase(asideFile(library, safetyId));
    const content: RestoreMarker = { backupId: id, createdAt, safetyId, counts, restored: false };
    await writeAside(marker, JSON.stringify(content, null, 2));
  } catch (error) {
    await removeDatabase(staged);
    throw error;
  }
}
