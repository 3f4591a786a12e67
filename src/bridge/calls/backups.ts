export interface BackupCalls {
  /** Answers what the copy holds, once it has been read back whole. */
  'backups.backUp'(): { counts: { songs: number; media: number } };
}
