/** How many backups of each kind may be kept, by the setting that says so. */
export const BACKUP_KEEP_LIMITS = {
  'backup.keepDaily': { min: 1, max: 365 },
  'backup.keepImports': { min: 1, max: 100 },
  'backup.keepManual': { min: 1, max: 200 },
} as const;
