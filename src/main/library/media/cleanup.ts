import { readdir, stat } from 'node:fs/promises';
import { join, relative, resolve } from 'node:path';
import type { CleanupScan, OrphanFile, Removed } from '../../../shared/library/cleanup.ts';
import type { MediaRepo } from './MediaRepo.ts';

export interface CleanupNeeds {
  media: MediaRepo;
  /** The media that something in the library shows; asked at every scan. */
  usedIds(): ReadonlySet<string>;
  /** Files that belong to libraries of other churches, kept aside on this computer. */
  keptPaths(): readonly string[];
  /** Into the media trash. */
  discard(path: string): Promise<void>;
}

export async function scanCleanup({ media, usedIds, keptPaths }: CleanupNeeds): Promise<CleanupScan> {
  const files = await filesIn(media.folder);
  // Only now, so that a file which got its row meanwhile is known.
  const described = media.allRows().flatMap(({ id, path, thumbnail_path }) => [path, thumbnail_path ?? path, media.waveformFile(id)]);
  const known = new Set([...described, ...media.arriving, ...keptPaths()].map(comparable));
  const orphans = files.filter(({ path }) => !known.has(comparable(path)) && !path.endsWith('.part'));
  const used = usedIds();
  const unused = media.list('', null, -1).filter(({ id }) => !used.has(id));
  return { orphans: orphans.sort(largestFirst), unused: unused.sort(largestFirst) };
}

const largestFirst = (a: { sizeBytes: number }, b: { sizeBytes: number }): number => b.sizeBytes - a.sizeBytes;

/** Removes what was chosen and still belongs to nothing. It cannot be undone, but the files wait in the trash. */
export async function removeCleanup(needs: CleanupNeeds, paths: readonly string[], ids: readonly string[]): Promise<Removed> {
  const { media, usedIds, discard } = needs;
  const { orphans, unused } = await scanCleanup(needs);
  const files = orphans.filter(({ path }) => paths.includes(path));
  for (const { path } of files) await discard(path);

  // Meanwhile an item may have come into use.
  const used = usedIds();
  const items = unused.filter(({ id }) => ids.includes(id) && !used.has(id));
  const left = items.flatMap(({ id }) => [media.pathOf(id), media.thumbnailOf(id), media.waveformFile(id)]).filter((path) => path !== null);
  for (const { id } of items) media.remove(id);
  // A file that cannot be moved is found again as one that nothing describes.
  for (const path of left) await discard(path).catch(() => {});

  const removed = [...files, ...items];
  return { removed: removed.length, bytes: removed.reduce((sum, { sizeBytes }) => sum + sizeBytes, 0) };
}

/** As some systems see it, a path means the same in capitals. */
const comparable = (path: string): string => resolve(path).toLowerCase();

async function filesIn(folder: string): Promise<OrphanFile[]> {
  const read = async (inside: string): Promise<OrphanFile[]> => {
    const entries = await readdir(inside, { withFileTypes: true }).catch(() => []);
    const found = await Promise.all(
      entries.map(async (entry): Promise<OrphanFile[]> => {
        const path = join(inside, entry.name);
        if (entry.isDirectory()) return read(path);
        if (!entry.isFile()) return [];
        const { size } = await stat(path).catch(() => ({ size: 0 }));
        return [{ path, fileName: relative(folder, path), sizeBytes: size }];
      }),
    );
    return found.flat();
  };
  return read(folder);
}
