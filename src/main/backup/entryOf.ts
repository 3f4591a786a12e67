/*
 * Makes a list entry of a manifest: three fields stay behind, the problem joins.
 */
import type { BackupEntry, BackupManifest } from '../../shared/backup/backups.ts';

export function entryOf({ format, migrations, sha256, ...backup }: BackupManifest, problem: string | null): BackupEntry {
  return { ...backup, problem };
}
