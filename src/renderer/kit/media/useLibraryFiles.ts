import type { MediaItem } from '../../../shared/library/media.ts';
import type { MediaKind } from '../../../shared/library/mediaKinds.ts';
import { useQuery } from '../useQuery.ts';

/** The newest files of a kind, as the library has them now; also those whose file is missing. Empty until they are known. */
export const useLibraryFiles = (kind: MediaKind): MediaItem[] => useQuery('media', () => orv.media.list('', kind), [kind], []);
