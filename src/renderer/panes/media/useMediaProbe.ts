import { useEffect, useRef } from 'react';
import type { MediaItem } from '../../../shared/library/media.ts';
import { askAgain } from '../../kit/media/mediaFacts.ts';
import { errorText } from '../../kit/studio.ts';
import { useQuery } from '../../kit/useQuery.ts';
import { retryThumbnails } from '../../live/thumbnails/thumbnailPictures.ts';
import { probeMedia } from './probeMedia.ts';

const NONE: MediaItem[] = [];

/** Only pages can decode pictures and films: this measures what has come into the library, one file after the other. */
export function useMediaProbe(): void {
  const files = useQuery('media', () => orv.media.list(), [], NONE);
  /** Each file is tried once while the studio is open, or once more when it was missing. */
  const tried = useRef(new Set<string>());
  const missing = useRef(new Set<string>());

  useEffect(() => {
    const arrived = files.filter((file) => !file.missing && missing.current.has(file.id));
    if (arrived.length > 0) {
      askAgain(arrived.map(({ id }) => id));
      for (const { id } of arrived) tried.current.delete(id);
      retryThumbnails();
    }
    missing.current = new Set(files.filter((file) => file.missing).map(({ id }) => id));

    let current = true;
    void (async () => {
      for (const file of files.filter(isUnmeasured)) {
        // Another list goes on with the rest.
        if (!current) return;
        if (tried.current.has(file.id)) continue;
        tried.current.add(file.id);
        await probe(file);
      }
    })();
    return () => {
      current = false;
    };
  }, [files]);
}

function isUnmeasured({ kind, missing, width, durationMs, thumbUrl }: MediaItem): boolean {
  if (missing) return false;
  if (kind === 'audio') return durationMs === null;
  return width === null || (kind === 'video' && thumbUrl === null);
}

async function probe(file: MediaItem): Promise<void> {
  try {
    await orv.media.probed(file.id, await probeMedia(file));
    retryThumbnails();
  } catch (problem) {
    orv.logError(`Could not read ${file.fileName}: ${errorText(problem)}`);
  }
}
