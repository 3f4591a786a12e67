import type { CleanupCalls } from '../../bridge/calls/cleanup.ts';
import type { Answers } from '../../bridge/calls.ts';
import { type CleanupNeeds, removeCleanup, scanCleanup } from '../library/media/cleanup.ts';
import { usedMediaIds } from '../library/media/usedMediaIds.ts';
import { givenTexts } from './given.ts';
import type { Parts } from './parts.ts';

const cleanupNeeds = ({ db, media, mediaTrash, presentations }: Parts): CleanupNeeds => ({
  media,
  usedIds: () => usedMediaIds(db, presentations),
  // This computer holds the library of one church only.
  keptPaths: () => [],
  discard: (path) => mediaTrash.discard(path),
});

export const cleanupAnswers = (parts: Parts): Answers<CleanupCalls> => ({
  'cleanup.scan': () => scanCleanup(cleanupNeeds(parts)),
  'cleanup.remove': async (paths, ids) => {
    const all = Number.POSITIVE_INFINITY;
    const done = await removeCleanup(cleanupNeeds(parts), givenTexts(paths, all), givenTexts(ids, all));
    parts.log.info(`Clean-up removed ${done.removed} files (${done.bytes} bytes)`);
    return done;
  },
});
