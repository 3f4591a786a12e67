/** Why a backup was made. Old ones are deleted in this order. */
export const BACKUP_REASONS = ['daily', 'manual', 'before-import', 'before-restore'] as const;
export type BackupReason = (typeof BACKUP_REASONS)[number];

/** What is counted in a library, as the studio lists it. */
export const COUNT_KINDS = ['songs', 'presentations', 'media', 'services'] as const;
export type BackupCounts = Record<(typeof COUNT_KINDS)[number], number>;

/** What a library says of itself once it has been read through. */
export interface SnapshotFacts {
  /** The versions that it has been brought to, in ascending order. */
  migrations: string[];
  /** The last of them. */
  schemaVersion: string;
  counts: BackupCounts;
  /** The one that was open; an empty key is this computer's own. */
  library: { key: string; name: string };
  /** Before it is compressed. */
  databaseBytes: number;
}

/** The details file beside a backup, in the order in which they are written. */
export interface BackupManifest {
  format: 1;
  /** Also the name of both files. */
  id: string;
  /** When the copy was taken, as an ISO date. */
  createdAt: string;
  reason: BackupReason;
  /** What it was made before, in the operator's language of that time. */
  detail: string | null;
  appVersion: string;
  schemaVersion: string;
  migrations: string[];
  counts: BackupCounts;
  /** Of the compressed file, as `sha256`. */
  sizeBytes: number;
  databaseBytes: number;
  sha256: string;
  library: SnapshotFacts['library'];
}

/** A backup in the list. One whose details cannot be read has an empty date, no counts and no library. */
export interface BackupEntry extends Omit<BackupManifest, 'format' | 'migrations' | 'sha256' | 'library'> {
  library: BackupManifest['library'] | null;
  /** Why it cannot be restored, for the operator. */
  problem: string | null;
}

export interface BackupListing {
  folder: string;
  /** The newest first. */
  backups: BackupEntry[];
  /** Of the open library. */
  current: BackupCounts;
  /** The media files that wait until no backup needs them. */
  trash: { files: number; bytes: number };
}

export interface BackupStatus {
  running: 'backup' | 'restore' | null;
  /** When the newest one was made, as an ISO date; null when there is none. */
  lastAt: string | null;
  /** Why the last one failed, for the operator. */
  lastError: string | null;
  folder: string;
  /** Until the operator has read it. */
  restored: RestoreReport | null;
}

/** What became of a restore, told at the start that followed it. */
export interface RestoreReport {
  /** Empty when the details of the restore were lost, as `createdAt`. */
  backupId: string;
  /** When that backup was made, as an ISO date. */
  createdAt: string;
  restoredAt: string;
  /** The backup of the library as it was before; null when there is none. */
  safetyId: string | null;
  counts: BackupCounts;
  /** Media files that are neither in their place nor in the trash. */
  missingMedia: { count: number; examples: string[] };
  /** Media files that came back from the trash. */
  recovered: number;
  /** Why the restore did not happen, for the operator. */
  error: string | null;
}
