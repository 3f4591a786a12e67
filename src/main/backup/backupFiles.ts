import { join } from 'node:path';
import { BACKUP_REASONS, type BackupReason } from '../../shared/backup/backups.ts';

const ID = `\\d{8}-\\d{6}-\\d{3}-\\d{3}-(${BACKUP_REASONS.join('|')})`;
const UNFINISHED = new RegExp(`^(\\.${ID}\\.db\\.part(-journal|-wal|-shm)?|${ID}\\.db\\.gz\\.part|\\.${ID}\\.json\\.part)$`);

/** `20251223-184845-123-001-manual`, in UTC. `count` tells apart those of one millisecond. */
export function backupId(takenAt: number, count: number, reason: BackupReason): string {
  const stamp = new Date(takenAt).toISOString().replace(/[-:Z]/g, '').replace(/[T.]/g, '-');
  return `${stamp}-${String(count % 1000).padStart(3, '0')}-${reason}`;
}

/** The compressed library. */
export const packedFile = (folder: string, id: string): string => join(folder, `${id}.db.gz`);

/** The details beside it. */
export const detailsFile = (folder: string, id: string): string => join(folder, `${id}.json`);

/** A copy of the library that is not compressed so far. */
export const rawFile = (folder: string, id: string): string => join(folder, `.${id}.db.part`);

/** Whether a file is one that was being written, and nothing that somebody else keeps in that folder. */
export const isUnfinished = (name: string): boolean => UNFINISHED.test(name);
