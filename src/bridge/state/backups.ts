import type { BackupStatus } from '../../shared/backup/backups.ts';

export interface BackupsState {
  backups: BackupStatus;
}
