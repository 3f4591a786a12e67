import type { BackupEntry, BackupListing } from '../../shared/backup/backups.ts';

export interface BackupCalls {
  'backups.list'(): BackupListing;
  /** Answers once the copy has been read back whole. */
  'backups.backUp'(): BackupEntry;
  /** Answers when the backup is ready; the program then starts again with it. */
  'backups.restore'(id: string): void;
  'backups.remove'(id: string): void;
  /** In the system's file manager. */
  'backups.openFolder'(): void;
  /** The folder that is used from now on; null when the operator cancels. */
  'backups.chooseFolder'(): string | null;
  /** The media files that Clean up kept aside. */
  'backups.emptyTrash'(): void;
  /** The operator has read what became of the restore. */
  'backups.dismissReport'(): void;
}
