import type { MediaItem } from '../../../shared/library/media.ts';
import type { MediaKind } from '../../../shared/library/mediaKinds.ts';
import { useQuery } from '../useQuery.ts';
import { useLibraryFiles } from './useLibraryFiles.ts';

/** The files of a kind that can be shown, the newest first. The one in use is among them, however old it is. */
export function usePresentFiles(kind: MediaKind, usedId: string | null = null): MediaItem[] {
  const newest = useLibraryFiles(kind);
  const used = useQuery('media', async () => (usedId === null ? [] : orv.media.get([usedId])), [usedId], []);
  const older = used.filter((file) => file.kind === kind && newest.length > 0 && !newest.some(({ id }) => id === file.id));
  return [...newest, ...older].filter(({ missing }) => !missing);
}
