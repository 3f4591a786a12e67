import type { MediaItem } from '../../../shared/library/media.ts';
import type { MediaKind } from '../../../shared/library/mediaKinds.ts';
import { useQuery } from '../useQuery.ts';
import { useLibraryFiles } from './useLibraryFiles.ts';

/** The files of a kind that can be shown, the newest first. Those in use are among them, however old they are. */
export function usePresentFiles(kind: MediaKind, usedIds: readonly (string | null | undefined)[]): MediaItem[] {
  const newest = useLibraryFiles(kind);
  const ids = usedIds.filter((id) => typeof id === 'string');
  const used = useQuery('media', async () => (ids.length > 0 ? orv.media.get(ids) : []), [ids.join()], []);
  const older = used.filter((file) => file.kind === kind && newest.length > 0 && !newest.some(({ id }) => id === file.id));
  return [...newest, ...older].filter(({ missing }) => !missing);
}
