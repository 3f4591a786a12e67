import type { MediaItem } from './media.ts';

/** A file that no record of the library describes. */
export interface OrphanFile {
  path: string;
  /** Within the media folder. */
  name: string;
  size: number;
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
