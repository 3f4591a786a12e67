import { useEffect, useRef } from 'react';
import type { MediaItem } from '../../../shared/library/media.ts';
import { askAgain } from '../../kit/media/mediaFacts.ts';
import { useQuery } from '../../kit/useQuery.ts';
import { retryThumbnails } from '../../live/thumbnails/thumbnailPictures.ts';
import { readAgain, readMedia } from './readMedia.ts';

const NONE: MediaItem[] = [];

/** Only pages can decode pictures and films: this measures what has come into the library, one file after the other. */
export function useMediaProbe(): void {
  const files = useQuery('media', () => orv.media.list(), [], NONE);
  const missing = useRef(new Set<string>());

  useEffect(() => {
    const arrived = files.filter((file) => !file.missing && missing.current.has(file.id));
    if (arrived.length > 0) {
      askAgain(arrived.map(({ id }) => id));
      for (const { id } of arrived) readAgain(id);
      retryThumbnails();
    }
    missing.current = new Set(files.filter((file) => file.missing).map(({ id }) => id));

    let current = true;
    void (async () => {
      for (const file of files.filter(isUnmeasured)) {
        // Another list goes on with the rest.
        if (!current) return;
        await readMedia(file);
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
  // Another computer may have measured it, which says nothing of this one.
  return width === null || thumbUrl === null;
}
