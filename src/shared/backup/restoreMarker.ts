import { isRecord } from '../library/cleaning.ts';
import type { BackupCounts } from './backups.ts';
import { cleanCounts } from './cleanManifest.ts';

/** What the next start has to know of a restore that was made ready. It lies beside the library until the operator hears what became of it. */
export interface RestoreMarker {
  backupId: string;
  /** When that backup was made, as an ISO date. */
  createdAt: string;
  /** The backup of the library as it was; null when it was damaged, and none could be made. */
  safetyId: string | null;
  /** Of the backup. */
  counts: BackupCounts;
  /** The backup has become the library. What is left to do can be done again. */
  restored: boolean;
}

/** Null for what is none. */
export function cleanRestoreMarker(value: unknown): RestoreMarker | null {
  if (!isRecord(value) || typeof value.backupId !== 'string' || typeof value.createdAt !== 'string') return null;
  return {
    backupId: value.backupId,
    createdAt: value.createdAt,
    safetyId: typeof value.safetyId === 'string' ? value.safetyId : null,
    counts: cleanCounts(value.counts),
    restored: value.restored === true,
  };
}
