import type { MediaItem } from './media.ts';

/** A file that no record of the library describes. */
export interface OrphanFile {
  path: string;
  /** With the folders that lead to it in the media folder. */
  fileName: string;
  sizeBytes: number;
}

/** What can be removed. Both with the largest first. */
export interface CleanupScan {
  orphans: OrphanFile[];
  unused: MediaItem[];
}

export interface Removed {
  /** Files and items. */
  removed: number;
  bytes: number;
}
