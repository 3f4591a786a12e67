import { access } from 'node:fs/promises';
import { join, sep } from 'node:path';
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
  const find = async (path: string, folder: string): Promise<Found | null> => {
    if (await exists(path)) return { path, from: 'backup' };
    // The other computer may separate folders in another way.
    const here = path.startsWith(media.folder + sep) ? path : join(folder, path.split(/[\\/]/).at(-1) ?? '');
    if (await exists(here)) return { path: here, from: 'folder' };
    // One that cannot be moved is as good as missing.
    const recovered = await trash.recover(here).catch(() => false);
    return recovered ? { path: here, from: 'trash' } : null;
  };

  const placed: FilePlace[] = [];
  const missing: string[] = [];
  let recovered = 0;
  for (const { id, file_name, path, thumbnail_path } of media.allRows()) {
    const file = await find(path, media.folder);
    const thumbnail = thumbnail_path === null ? null : await find(thumbnail_path, join(media.folder, 'thumbnails'));
    if (file === null) missing.push(file_name);
    if (file?.from === 'trash') recovered++;
    const asBefore = [file, thumbnail].every((found) => found === null || found.from === 'backup');
    if (!asBefore) placed.push({ id, path: file?.path ?? path, thumbnail: thumbnail?.path ?? thumbnail_path });
  }
  media.placeFiles(placed);
  return { recovered, missingMedia: { count: missing.length, examples: missing.slice(0, EXAMPLES) } };
}

interface Found {
  path: string;
  /** Where it was: in the place that the backup knows, or elsewhere. */
  from: 'backup' | 'folder' | 'trash';
}

const exists = (path: string): Promise<boolean> =>
  access(path).then(
    () => true,
    () => false,
  );
