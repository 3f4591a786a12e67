import type { CleanupScan, Removed } from '../../shared/library/cleanup.ts';

export interface CleanupCalls {
  'cleanup.scan'(): CleanupScan;
  /** Only what still belongs to nothing. It cannot be undone; the files wait in the trash. */
  'cleanup.remove'(paths: string[], ids: string[]): Removed;
}
