import { access } from 'node:fs/promises';
import { join } from 'node:path';
import type { RestoreReport } from '../../shared/backup/backups.ts';
import type { FilePlace, MediaRepo } from '../library/media/MediaRepo.ts';
import type { MediaTrash } from './MediaTrash.ts';

/** How many names of missing files the operator is told. */
const EXAMPLES = 10;

export interface RestoredMediaNeeds {
  media: Pick<MediaRepo, 'allRows' | 'folder' | 'placeFiles'>;
  trash: Pick<MediaTrash, 'recover'>;
}

/**
 * Brings the media of a restored library together with their files: some were thrown away since the backup was made, and where it comes from
 * another computer, all of them lie in another folder.
 */
export async function findRestoredMedia({ media, trash }: RestoredMediaNeeds): Promise<Pick<RestoreReport, 'missingMedia' | 'recovered'>> {
  const placed: FilePlace[] = [];
  const missing: string[] = [];
  let recovered = 0;
  for (const { id, file_name, path, thumbnail_path } of media.allRows()) {
    const file = await findFile(path, media.folder, trash);
    const thumbnail = thumbnail_path === null ? null : await findFile(thumbnail_path, join(media.folder, 'thumbnails'), trash);
    if (!file) missing.push(file_name);
    if (file?.recovered) recovered++;
    if (file?.moved || thumbnail?.moved) placed.push({ id, path: file?.path ?? path, thumbnail: thumbnail?.path ?? thumbnail_path });
  }
  media.placeFiles(placed);
  return { recovered, missingMedia: { count: missing.length, examples: missing.slice(0, EXAMPLES) } };
}

interface Found {
  path: string;
  /** It was not where the backup has it, or not until now. */
  moved: boolean;
  recovered: boolean;
}

/** `folder` is where this computer keeps such a file. */
async function findFile(path: string, folder: string, trash: RestoredMediaNeeds['trash']): Promise<Found | null> {
  if (await exists(path)) return { path, moved: false, recovered: false };
  // The other computer may separate folders in another way.
  const here = join(folder, path.split(/[\\/]/).at(-1) ?? '');
  if (await exists(here)) return { path: here, moved: true, recovered: false };
  // One that cannot be moved is as good as missing.
  const recovered = await trash.recover(here).catch(() => false);
  return recovered ? { path: here, moved: true, recovered } : null;
}

const exists = (path: string): Promise<boolean> =>
  access(path).then(
    () => true,
    () => false,
  );
